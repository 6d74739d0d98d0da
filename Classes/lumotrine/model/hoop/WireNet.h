#pragma once

#include "lumotrine/model/hoop/Net.h"
#include "muvex/model/entities/CollisionEntity.h"

namespace lumotrine {

class Wire;

// The hoop: a rim in two halves, before and behind the ball, and its net. It pulls in a ball that comes close to its
// middle, and tells the model of the dunk.
class WireNet : public muvex::CollisionEntity {
public:
    static constexpr float WIDTH = 55;
    static constexpr float PULL_RADIUS = 13;

    static inline int CollisionType = 0;
    static inline uint16_t CollisionFilter = 0;

    static WireNet* create();

    void attachTo(Wire* wire, b2Body* link);
    bool isDunked() const { return dunked_; }
    const Net& getNet() const { return net_; }

    void burn();  // and its wire
    void removePlayerCollisionFromWireLinks() { net_.removePlayerCollisionFromWireLinks(); }
    void detachFromWire();  // it fades and leaves
    void removeFromPath();

    void update(float dt) override;

private:
    void watchTheBall();

    Wire* wire_ = nullptr;  // while it hangs
    Net net_;
    engine::RefPtr<muvex::ScreenObject> rimBack_;
    bool dunked_ = false;
};

}  // namespace lumotrine
