#pragma once

#include "engine/base/RefPtr.h"

#include <box2d/b2_math.h>
#include <box2d/b2_world_callbacks.h>

#include <functional>
#include <map>
#include <memory>

namespace muvex {
class CollisionWorld;
}

namespace common {

// Tells the things of a game what their bodies have touched. A body's thing is its engine::physics::owner.
//
// Callbacks run during the step, when no body or joint may be made, moved or destroyed: schedule that.
class ContactListener : public engine::Ref, public b2ContactListener {
public:
    using Callback = std::function<void(engine::Ref* other)>;

    struct Settings {
        bool hearsOfOwnerless = true;  // a body without an owner is reported too, as null
    };

    // Listens to a world that has had its `init`, for as long as the listener lives.
    static ContactListener* create(muvex::CollisionWorld* world, const Settings& settings);
    ~ContactListener() override;

    // One callback of each kind for an owner: a new one replaces the old. The owner is kept alive until it unregisters.
    void registerBeginContactListener(engine::Ref* owner, Callback callback);  // once, when they begin to touch
    void registerListener(engine::Ref* owner, Callback callback);              // in every step in which they push
    void unregisterListener(const engine::Ref* owner);                         // both; may be called from a callback

    // During a callback; else null.
    b2Body* getThisBody() const;
    b2Body* getOtherBody() const;
    b2Contact* getContact() const { return contact_; }

    // Of the latest contact; zero when that was with a sensor.
    const b2Vec2& getContactPoint() const { return point_; }    // metres
    const b2Vec2& getContactNormal() const { return normal_; }  // from the contact's fixture A to B

    // Gives a body that belongs to nothing a token as its owner, to register with. Hold it as long as the body.
    [[nodiscard]] static engine::RefPtr<engine::Ref> createUserData(b2Body* body);

    void BeginContact(b2Contact* contact) override;
    void PostSolve(b2Contact* contact, const b2ContactImpulse* impulse) override;

private:
    struct Listener {
        engine::RefPtr<engine::Ref> owner;
        Callback callback;
    };
    using Listeners = std::map<const engine::Ref*, std::shared_ptr<Listener>>;

    ContactListener(muvex::CollisionWorld* world, const Settings& settings);
    void dispatch(b2Contact* contact, const Listeners& listeners);
    void tell(const Listeners& listeners, b2Body* body, b2Body* other);

    engine::RefPtr<muvex::CollisionWorld> world_;
    Settings settings_;
    Listeners onBegin_;
    Listeners onSolved_;
    b2Contact* contact_ = nullptr;
    b2Body* thisBody_ = nullptr;
    b2Body* otherBody_ = nullptr;
    b2Vec2 point_{0, 0};
    b2Vec2 normal_{0, 0};
};

}  // namespace common
