#pragma once

#include "common/view/effects/EffectManager.h"

// What bursts on the road, for a moment each.
namespace sklenta::view {

struct Burst {
    common::EffectManager::Name name;
    float width;  // units
    engine::ColorRgb color;
};

inline constexpr Burst GLINT{common::EffectManager::Name::Line, 64, {255, 250, 205}};           // of a taken coin
inline constexpr Burst BUMP{common::EffectManager::Name::SmashCenter, 60, {255, 255, 255}};     // where cars touch
inline constexpr Burst BRAVO{common::EffectManager::Name::CircleBurst2, 80, {255, 255, 255}};   // at a bend cut well
inline constexpr Burst DUST{common::EffectManager::Name::Cloud, 40, {255, 236, 190}};           // behind wheels
inline constexpr Burst CHEER{common::EffectManager::Name::CircleBurst2, 110, {255, 255, 255}};  // beside the line
inline constexpr Burst COUGH{common::EffectManager::Name::Cloud, 80, {120, 60, 40}};            // of a motor

}  // namespace sklenta::view
