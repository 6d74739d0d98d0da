/*
 * Turns Box2D's contact callbacks into calls to whoever owns the bodies. BeginContact and
 * PostSolve each pass their own map of listeners to dispatch, which stores the contact's point and
 * normal and then calls tell for either body in turn. There the body's owner is looked up and its
 * callback runs with the other body's owner. The contact and body fields are set just around those
 * calls, so that a callback can ask the getters for more.
 */
#include "common/physics/ContactListener.h"

#include "engine/physics/Physics.h"
#include "muvex/model/collision/CollisionWorld.h"
#include "muvex/utils/Assertion.h"

namespace common {

ContactListener* ContactListener::create(muvex::CollisionWorld* world, const Settings& settings) {
    return engine::autoreleased(new ContactListener(world, settings));
}

ContactListener::ContactListener(muvex::CollisionWorld* world, const Settings& settings)
    : world_(world), settings_(settings) {
    // A b2World has room for one contact listener, so this one takes the place of whichever was
    // set before.
    if (muvex::Assertion::make(world->getWorld())) world->getWorld()->SetContactListener(this);
}

ContactListener::~ContactListener() {
    b2World* world = world_->getWorld();
    // Another listener may have been set since; clearing the world without this test would silence
    // that one.
    if (world && world->GetContactManager().m_contactListener == this) world->SetContactListener(nullptr);
    // Owners that go now may unregister from their destructors.
    const Listeners last[] = {std::exchange(onBegin_, {}), std::exchange(onSolved_, {})};
}

void ContactListener::registerBeginContactListener(engine::Ref* owner, Callback callback) {
    // A new Listener each time, not a change to the old one: when a callback replaces itself, tell
    // still holds the old object and it can run to its end.
    onBegin_[owner] = std::make_shared<Listener>(Listener{owner, std::move(callback)});
}

void ContactListener::registerListener(engine::Ref* owner, Callback callback) {
    onSolved_[owner] = std::make_shared<Listener>(Listener{owner, std::move(callback)});
}

void ContactListener::unregisterListener(const engine::Ref* owner) {
    // extract hands the entry over instead of erasing it, so its owner can still be passed on; for
    // an owner without an entry the handle is empty.
    for (Listeners* listeners : {&onBegin_, &onSolved_}) {
        // Its bodies may have more contacts in this step.
        if (const auto entry = listeners->extract(owner)) engine::keepForFrame(entry.mapped()->owner);
    }
}

b2Body* ContactListener::getThisBody() const {
    muvex::Assertion::make(thisBody_);
    return thisBody_;
}

b2Body* ContactListener::getOtherBody() const {
    muvex::Assertion::make(otherBody_);
    return otherBody_;
}

engine::RefPtr<engine::Ref> ContactListener::createUserData(b2Body* body) {
    auto token = engine::RefPtr<engine::Ref>::adopt(new engine::Ref);
    engine::physics::setOwner(body, token);
    return token;
}

void ContactListener::BeginContact(b2Contact* contact) { dispatch(contact, onBegin_); }

void ContactListener::PostSolve(b2Contact* contact, const b2ContactImpulse*) { dispatch(contact, onSolved_); }

void ContactListener::dispatch(b2Contact* contact, const Listeners& listeners) {
    b2WorldManifold manifold;
    manifold.points[0] = manifold.normal = {0, 0};  // a sensor's contact fills in neither
    contact->GetWorldManifold(&manifold);
    // A contact between polygons can have two points; the first one stands for both.
    point_ = manifold.points[0];
    normal_ = manifold.normal;

    b2Body* a = contact->GetFixtureA()->GetBody();
    b2Body* b = contact->GetFixtureB()->GetBody();
    contact_ = contact;
    tell(listeners, a, b);
    // This looks its listener up after the first callback has run, so an owner which that callback
    // unregistered isn't told. The normal isn't turned round: for fixture B's body it points
    // towards getThisBody().
    tell(listeners, b, a);
    contact_ = nullptr;
}

void ContactListener::tell(const Listeners& listeners, b2Body* body, b2Body* other) {
    const auto found = listeners.find(engine::physics::owner(body));
    if (found == listeners.end()) return;
    engine::Ref* otherOwner = engine::physics::owner(other);
    if (!otherOwner && !settings_.hearsOfOwnerless) return;

    const std::shared_ptr<Listener> listener = found->second;  // the callback may replace or unregister itself
    thisBody_ = body;
    otherBody_ = other;
    listener->callback(otherOwner);
    thisBody_ = otherBody_ = nullptr;
}

}  // namespace common
