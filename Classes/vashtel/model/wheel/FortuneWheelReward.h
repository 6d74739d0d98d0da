#pragma once

#include "engine/base/Ref.h"
#include "engine/base/RefPtr.h"
#include "vashtel/model/themes/Palette.h"

namespace vashtel {

// What a slice of the wheel stands for.
class FortuneWheelReward : public engine::Ref {
public:
    enum class Kind { Theme, Gift, Coins };

    static FortuneWheelReward* create(Kind kind, int themeIndex, Palette* palette) {
        auto* reward = engine::autoreleased(new FortuneWheelReward);
        reward->kind = kind;
        reward->themeIndex = themeIndex;
        reward->palette = palette;
        return reward;
    }

    Kind kind = Kind::Gift;
    int themeIndex = -1;  // of a theme, and of a gift once it is won
    engine::RefPtr<Palette> palette;
};

}  // namespace vashtel
