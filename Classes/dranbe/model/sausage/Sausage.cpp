#include "dranbe/model/sausage/Sausage.h"

#include "dranbe/model/physics/Physics.h"
#include "engine/base/Random.h"
#include "engine/physics/Joints.h"
#include "muvex/model/events/EventScheduler.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/MathUtils.h"
#include "muvex/utils/jni.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace dranbe::model {

using namespace engine;
using namespace muvex;

namespace {

// The anchor, a point of the sausage's body, can go from the tip to the end of the line.
void slideOn(b2Body* spike, b2Body* sausageBody, const b2Vec2& anchor, const Vec2& line) {
    b2PrismaticJointDef slide;
    slide.bodyA = spike;
    slide.bodyB = sausageBody;
    slide.localAnchorB = anchor;
    slide.localAxisA = b2::toMeters(line);
    slide.enableLimit = true;
    slide.upperTranslation = slide.localAxisA.Normalize();
    b2::createJoint(slide);
}

}  // namespace

Sausage* Sausage::create(const b2Vec2& top, float radius, bool isDouble) {
    Assertion::make(radius > 0);
    auto* sausage = autoreleased(new Sausage);
    sausage->radius_ = radius;
    sausage->double_ = isDouble;
    sausage->createPhysics(top);
    b2::steps()->addPreSolveListener(sausage, [sausage](float dt) { sausage->stepPhysics(dt); });
    b2::contacts()->registerBeginContactListener(sausage, [sausage](Ref* other) { sausage->beginContact(other); });
    return sausage;
}

void Sausage::createPhysics(const b2Vec2& top) {
    const float radius = b2::toMeters(radius_);
    for (int i = 0; i < BODIES; ++i) {
        b2BodyDef definition;
        definition.type = b2_dynamicBody;
        definition.position = top - b2Vec2(0, depthOf(i));
        definition.linearDamping = 0.5f;
        definition.angularDamping = 1;
        definition.bullet = true;
        b2Body* body = b2::createBody(definition, this);
        physics::addShape(body, physics::circle(radius), {.density = double_ ? 0.065f : 0.1f, .friction = 1});
        b2::FILTER.setContactType(body, b2::SAUSAGE);
        b2::FILTER.setContactOnlyWith(body, {b2::FIXED, b2::SURFACE, b2::SPIKY, b2::BLUNT, b2::BUBBLE});
        for (int spike = b2::FIRST_SPIKE; spike <= b2::LAST_SPIKE; ++spike) b2::FILTER.addContactWith(body, {spike});
        bodies_.push_back(body);
    }
    linkBodies();
}

void Sausage::linkBodies() {
    for (b2Joint* link : std::exchange(links_, {})) physics::destroyJoint(link);
    for (int i = 1; i < BODIES; ++i) {
        const float degrees = !double_ ? 18 : i == BODIES / 2 ? 108 : 21;
        const b2Vec2 between = 0.5f * (bodies_[i - 1]->GetPosition() + bodies_[i]->GetPosition());
        links_.push_back(b2::createHinge(bodies_[i - 1], bodies_[i], between, MathUtils::toRad(degrees)));
    }
}

float Sausage::depthOf(int body) const {
    const float gap = double_ && body >= BODIES / 2 ? 1.6f : 0;
    return (0.4f * body + gap) * b2::toMeters(radius_);
}

void Sausage::letGo(const b2Vec2& top) {
    constexpr float FLICK = 0.8f;  // metres a second, at its lower end: it falls on its side, never on its end
    const b2Vec2 bottom = top - b2Vec2(0, depthOf(BODIES - 1));
    const bool hangs = b2Distance(bodies_.back()->GetPosition(), bottom) < 0.15f;  // and isn't held aside by the wind
    for (int i = 0; i < BODIES; ++i) {
        if (hangs) physics::setTransform(bodies_[i], top - b2Vec2(0, depthOf(i)), 0);
        bodies_[i]->SetLinearVelocity({FLICK * i / (BODIES - 1), 0});
        bodies_[i]->SetAngularVelocity(0);
    }
    if (hangs) linkBodies();  // the old links remember how they were pulled
    setNormalLinearDamping();
    held = false;
}

void Sausage::destroy() {
    b2::contacts()->unregisterListener(this);
    b2::steps()->removePreSolveListener(this);
    links_.clear();
    stepsAside_ = 0;
    for (b2Body* body : std::exchange(bodies_, {})) physics::destroyBody(body);
}

bool Sausage::hangsStraight() const {
    const b2Vec2 top = bodies_.front()->GetPosition(), bottom = bodies_.back()->GetPosition();
    return b2Distance(bottom, top - b2Vec2(0, depthOf(BODIES - 1))) < 0.03f;
}

// It trails behind the hand, which doesn't let it swing: once there, it soon hangs straight.
void Sausage::steady(float dt) {
    constexpr float PULL = 40;  // a second
    const b2Vec2 top = bodies_.front()->GetPosition(), hand = bodies_.front()->GetLinearVelocity();
    if (hand.Length() > 1) trailing_ = true;
    const bool straightens = trailing_ && hand.Length() < 0.1f;
    for (int i = 0; i < BODIES; ++i) {
        const b2Vec2 way = top - b2Vec2(0, depthOf(i)) - bodies_[i]->GetPosition();
        const b2Vec2 swing = bodies_[i]->GetLinearVelocity() - hand;
        bodies_[i]->SetLinearVelocity(hand + (straightens ? PULL * way : std::exp(-20 * dt) * swing));
    }
    if (straightens) trailing_ = !hangsStraight();
}

void Sausage::stepPhysics(float dt) {
    ++stepsSinceSurface_;
    if (stuck_) return turnWithSpike();
    stepsAlone_ = held || frozen_ ? 0 : stepsAlone_ + 1;
    if (held) return steady(dt);
    feelGround();
    ++stepsInPlace_;
    if (const b2Vec2& place = bodies_.front()->GetPosition(); b2Distance(place, lastPlace_) > 0.15f) {
        lastPlace_ = place;
        stepsInPlace_ = 0;
    }

    const bool moving = std::ranges::any_of(bodies_, [this](const b2Body* body) {
        return std::abs(body->GetLinearVelocity().x) > restSpeedThreshold ||
               std::abs(body->GetLinearVelocity().y) > restSpeedThreshold;
    });
    if (std::exchange(moving_, moving) && !moving && !frozen_) restStep_ = b2::steps()->getStepCount();
}

void Sausage::beginContact(Ref* other) {
    if (b2::FILTER.getContactType(b2::contacts()->getOtherBody()) == b2::SURFACE) {
        stepsSinceSurface_ = stepsAlone_ = 0;
        restStep_ = 0;
        if (surfaceContacts_++ % 20 == 0) jni::vibrateFeedback(uniformInt(0, 5) == 1);
        return;
    }
    const RefPtr spike = dynamic_cast<SausageSpike*>(other);
    if (!spike) return;
    b2Body* body = b2::contacts()->getThisBody();
    const Vec2 line = spike->getSpikeLine();
    const b2Vec2 speed = body->GetLinearVelocity(), ofTip = spike->body->GetLinearVelocity(), into = b2::toMeters(line);
    const bool pierced = b2Dot(speed, into) > 0 || b2Dot(speed - ofTip, into) > 0;  // whichever runs into the other
    if (!frozen_ && !pierced) return;
    EventScheduler::scheduleFunction([this, spike, body, line] { attachToSpike(spike, body, line); }, 0, this);
}

void Sausage::attachToSpike(SausageSpike* spike, b2Body* sausageBody, const Vec2& spikeLine) {
    // Either may have been destroyed since they touched.
    const int hit = static_cast<int>(std::ranges::find(bodies_, sausageBody) - bodies_.begin());
    if (spike->taken || !spike->body || hit == std::ssize(bodies_)) return;

    attachPoint_ = b2::fromMeters(sausageBody->GetPosition());
    stuck_ = spike->taken = true;
    stepsAside_ = 0;
    sausageBody->SetFixedRotation(true);
    for (b2Body* body : bodies_) {
        b2::FILTER.removeContactWith(body, {b2::SPIKY, b2::FIXED, spike->getType()});
        body->SetLinearDamping(10);
        body->SetAngularDamping(10);
    }
    for (int i = std::max(0, hit - 2); i < std::min(BODIES - 1, hit + 2); ++i) {
        for (int type = b2::FIRST_SPIKE; type <= b2::LAST_SPIKE; ++type)
            b2::FILTER.removeContactWith(bodies_[i], {type});
    }

    // Up to a frame has passed since they touched, in which a fast spike leaves the sausage far behind.
    b2Vec2 anchor = sausageBody->GetLocalPoint(spike->body->GetPosition());
    anchor *= std::min(1.0f, 0.3f * b2::toMeters(radius_) / anchor.Length());  // well inside
    slideOn(spike->body, sausageBody, anchor, spikeLine);
    spike_ = spike;
}

// A spike's body never turns, so the slide is laid anew whenever its carrier has turned a little.
void Sausage::turnWithSpike() {
    const b2JointEdge* edge =
        physics::findJoint(spike_->body, [this](const b2JointEdge& one) { return physics::owner(one.other) == this; });
    if (!edge) return;
    auto* slide = static_cast<b2PrismaticJoint*>(edge->joint);
    const Vec2 line = spike_->getSpikeLine();
    if (b2Dot(slide->GetLocalAxisA(), b2::toMeters(line)) > 0.999f * slide->GetUpperLimit()) return;

    b2Body* body = edge->other;
    const b2Vec2 anchor = 0.9f * slide->GetLocalAnchorB();  // the turning works it further on
    physics::destroyJoint(slide);
    slideOn(spike_->body, body, anchor, line);
}

bool Sausage::isSleeping() const {
    if (forcedSleep_) return true;
    if (held || stuck_ || frozen_) return false;
    if (std::ranges::none_of(bodies_, &b2Body::IsAwake)) return true;
    return !moving_ && restStep_ > 0 && restStep_ + b2::stepsIn(2) < b2::steps()->getStepCount();
}

bool Sausage::isAstray() const {
    const int patience = b2::stepsIn(4.5f);
    if (held || stuck_ || frozen_) return false;
    return stepsAside_ >= b2::stepsIn(2) || stepsInPlace_ >= patience || (stepsAlone_ >= patience && !onSurface_);
}

// Looks at what carries it.
void Sausage::feelGround() {
    constexpr float STILL = 0.6f;  // metres a second
    bool aside = false;
    onSurface_ = false;
    for (const b2Body* body : bodies_) {
        for (const b2ContactEdge* edge = body->GetContactList(); edge; edge = edge->next) {
            if (!edge->contact->IsTouching()) continue;
            const b2Vec2 carried = edge->other->GetLinearVelocityFromWorldPoint(body->GetPosition());
            aside |= b2Distance(body->GetLinearVelocity(), carried) < STILL;
            onSurface_ |= b2::FILTER.getContactType(edge->other) == b2::SURFACE;
        }
    }
    stepsAside_ = aside && !onSurface_ && !frozen_ ? stepsAside_ + 1 : 0;
}

void Sausage::setFrozen(bool frozen) {
    frozen_ = frozen;
    wasFrozen_ |= frozen;
    restStep_ = 0;
    if (frozen) return;
    for (b2Body* body : bodies_) body->SetAwake(true);
}

void Sausage::setLinearDamping(float damping) {
    for (b2Body* body : bodies_) body->SetLinearDamping(damping);
}

void Sausage::setGravityScale(float scale) {
    for (b2Body* body : bodies_) body->SetGravityScale(scale);
}

}  // namespace dranbe::model
