#pragma once

#include "common/view/effects/EmojiEffect.h"

namespace vashtel {

using common::EmojiType;

// Faces that float up from the lower edge: glad of a win at the slot machine, or sorry for a loss.
class EmojiEffect {
public:
    static void show(EmojiType type, float seconds);  // new faces come for that long; it then removes itself
};

}  // namespace vashtel
