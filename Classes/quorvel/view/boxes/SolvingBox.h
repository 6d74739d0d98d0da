#pragma once
#include "muvex/model/core/vars/Cancellable.h"

#include <functional>

namespace quorvel {

// Stands over the board while a hint is looked for and played.
class SolvingBox {
public:
    static void show(muvex::Cancellable* search);
    // Uses a hint, with this box up until the outcome is there. That is told before the box goes.
    static void showForHint(std::function<void(bool solved)> onDone = nullptr);
};

}  // namespace quorvel
