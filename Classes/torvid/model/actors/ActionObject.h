#pragma once

#include "torvid/model/actors/Skeleton.h"

namespace torvid::model {

// The actors' timelines know of each other only through these.
namespace state {
inline constexpr const char* STAND = "stand";
inline constexpr const char* WALK = "walk";
inline constexpr const char* APPROACHING_COUNTER = "approachingCounter";
inline constexpr const char* ORDER_REQUESTED = "orderRequested";
inline constexpr const char* ORDER_RECEIVED = "orderReceived";  // the bartender pours
inline constexpr const char* ORDER_READY = "orderReady";        // the beer is on the counter
inline constexpr const char* ORDER_FULFILLED = "orderFullfilled";
}  // namespace state

// An actor: a guest or the bartender.
struct ActionObject : engine::Ref {
    static ActionObject* create(Skeleton* skeleton) {
        auto* actor = engine::autoreleased(new ActionObject);
        actor->skeleton = skeleton;
        return actor;
    }

    engine::SkeletonNode* getNode() const { return skeleton->getNode(); }

    float speed = 1;  // of his timeline
    std::string state;
    engine::RefPtr<ActionObject> previous;  // the guest ahead, until this one has his beer
    engine::RefPtr<Skeleton> skeleton;
};

}  // namespace torvid::model
