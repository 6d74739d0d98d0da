#pragma once

#include "lumotrine/model/hoop/NetLink.h"
#include "lumotrine/model/hoop/NetPattern.h"

#include <optional>

namespace lumotrine {

// The mesh below a rim. It sways with the hoop, and for a moment after the first touch its sides push the ball down
// through it.
class Net {
public:
    static constexpr float PUSH_SECONDS = 0.75f;

    static inline int CollisionType = 0;
    static inline uint16_t CollisionFilter = 0;

    void init(const NetPattern& pattern, b2Body* rim, float rimWidth);
    const std::vector<engine::RefPtr<NetLink>>& getLinks() const { return links_; }

    void advance(float dt);
    void onPlayerCollision();

    void burn();
    void fadeout();
    void removePlayerCollisionFromWireLinks();
    void removeFromPath();

private:
    std::vector<engine::RefPtr<NetLink>> links_;
    std::optional<float> sinceFirstTouch_;  // seconds
};

}  // namespace lumotrine
