#pragma once

namespace vashtel {

// StaticSpikes to OrbitingSpikeBall are unlocked in this order; the highest number so far is stored.
enum class ObstacleType {
    Collider,
    StaticSpikes,
    Electricity,
    RotatingSpikes,
    ShiftingSpike,
    OrbitingSpikeBall,
    Monster,
    ShuffleSpikes,
    Gun
};

}  // namespace vashtel
