#pragma once

#include "common/view/effects/EffectManager.h"

namespace lumotrine {

// A white burst that lies flat in the air, where the ball has hopped or dunked.
struct Puff {
    common::EffectDefinition::Name effect;
    float width;
    float opacity;
    float seconds;
    float sink = 0;  // units
};

void showPuff(const Puff& puff, const engine::Vec2& at);  // nothing while the pictures aren't there

}  // namespace lumotrine
