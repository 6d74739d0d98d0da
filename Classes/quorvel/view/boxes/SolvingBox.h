#pragma once
#include "muvex/model/core/vars/Cancellable.h"

namespace quorvel {

// Stands over the board while a hint is looked for and played.
class SolvingBox {
public:
    static void show(muvex::Cancellable* search);
};

}  // namespace quorvel
