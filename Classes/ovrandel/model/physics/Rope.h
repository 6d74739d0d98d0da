#pragma once

#include "common/app/PendingCalls.h"
#include "ovrandel/model/physics/RopePivot.h"

#include <deque>
#include <vector>

class b2Joint;
struct b2BodyDef;

namespace engine {
class Node;
}

namespace muvex {
class CollisionWorld;
}

namespace ovrandel::model::physics {

// The rope as a chain of small bodies. It hangs on a fixed knob and is drawn towards another, which the finger drags.
// When that one is too far away, links are fed out of a reserve.
class Rope : public engine::Ref {
public:
    // The world keeps it, and has to outlive every use of it. The finger is the layer's.
    static Rope* create(engine::Node* layer, muvex::CollisionWorld* world);

    // Not during a step.
    void addBody(const engine::Vec2& towards);                    // one more loose link
    void popBody();                                               // the first link stays
    virtual void createMouseJoint(const engine::Vec2& /*at*/) {}  // this rope's finger moves the knob instead
    void destroyMouseJoint();                                     // all of them; so does each change of the last link

    const RopePivot& getStartPivot() const { return startPivot_; }
    const std::vector<b2Body*>& getLinks() const { return links_; }  // from the start on
    std::size_t getReserveCount() const { return reserveLinks_.size(); }

protected:
    std::vector<b2Joint*> mouseJoints_;  // the world's

private:
    void init(engine::Node* layer, muvex::CollisionWorld* world);
    void createLinks();
    b2Body* createLink(const b2BodyDef& definition, float density, float friction);
    void join(b2Body* previous, b2Body* link);
    void pull();
    void feedOut();

    b2World* world_ = nullptr;
    RopePivot startPivot_;
    RopePivot endPivot_;
    std::vector<b2Body*> links_;
    std::deque<b2Body*> reserveLinks_;  // switched off, but joined to the chain
    float fullLength_ = 0;              // metres
    common::PendingCalls pending_;
};

}  // namespace ovrandel::model::physics
