/*
 * Builds a chain of hinged discs and follows it through two listeners. Before each step it looks
 * whether the chain has come to rest or, once stuck, whether the spike's line has turned. When a
 * contact begins, a surface marks it as moving, while a spike schedules the attachment, which
 * joins the disc that was hit to the spike by a slide. Rest is kept as a step number, which
 * `isSleeping` compares with the current one.
 */
#include "dranbe/model/sausage/Sausage.h"

#include "dranbe/model/physics/Physics.h"
#include "engine/base/Random.h"
#include "engine/physics/Joints.h"
#include "muvex/model/events/EventScheduler.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/MathUtils.h"
#include "muvex/utils/jni.h"

#include <algorithm>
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
    // Normalize returns the former length and leaves a unit axis, so a line of 1.5 metres lets the
    // anchor slide from 0 to 1.5.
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
    b2::steps()->addPreSolveListener(sausage, [sausage](float) { sausage->stepPhysics(); });
    b2::contacts()->registerBeginContactListener(sausage, [sausage](Ref* other) { sausage->beginContact(other); });
    return sausage;
}

void Sausage::createPhysics(const b2Vec2& top) {
    const float radius = b2::toMeters(radius_);
    for (int i = 0; i < BODIES; ++i) {
        // Single, the last centre lies 0.4 * 11 = 4.4 radii below the first, and with a radius at
        // both ends the length is 6.4. Double, disc 5 lies at 2 radii and disc 6 at 2.4 + 1.6 = 4,
        // so the halves just touch.
        const float gap = double_ && i >= BODIES / 2 ? 1.6f : 0;
        b2BodyDef definition;
        definition.type = b2_dynamicBody;
        definition.position = {top.x, top.y - (0.4f * i + gap) * radius};
        definition.linearDamping = 0.5f;
        definition.angularDamping = 1;
        definition.bullet = true;
        b2Body* body = b2::createBody(definition, this);
        physics::addShape(body, physics::circle(radius), {.density = double_ ? 0.065f : 0.1f, .friction = 1});
        b2::FILTER.setContactType(body, b2::SAUSAGE);
        b2::FILTER.setContactOnlyWith(body, {b2::FIXED, b2::SURFACE, b2::SPIKY, b2::BLUNT, b2::BUBBLE});
        for (int spike = b2::FIRST_SPIKE; spike <= b2::LAST_SPIKE; ++spike) b2::FILTER.addContactWith(body, {spike});

        if (i > 0) {
            // The whole range, half to either side: the joint between the halves of a double bends
            // by 54 degrees each way, the others by 9 or 10.5.
            const float degrees = !double_ ? 18 : i == BODIES / 2 ? 108 : 21;
            b2Body* above = bodies_.back();
            b2::createHinge(above, body, 0.5f * (above->GetPosition() + body->GetPosition()),
                            MathUtils::toRad(degrees));
        }
        bodies_.push_back(body);
    }
}

void Sausage::destroy() {
    b2::contacts()->unregisterListener(this);
    // The listeners hold a bare pointer to the sausage, and `stepPhysics` indexes the bodies, so
    // it mustn't run once they are gone.
    b2::steps()->removePreSolveListener(this);
    for (b2Body* body : std::exchange(bodies_, {})) physics::destroyBody(body);
}

void Sausage::stepPhysics() {
    ++stepsSinceSurface_;
    if (stuck_) return turnWithSpike();
    if (held) return;

    const bool moving = std::ranges::any_of(bodies_, [this](const b2Body* body) {
        return std::abs(body->GetLinearVelocity().x) > restSpeedThreshold ||
               std::abs(body->GetLinearVelocity().y) > restSpeedThreshold;
    });
    const b2Vec2& place = bodies_[BODIES / 2]->GetPosition();
    const bool hasLeft = b2Distance(place, restPlace_) > b2::toMeters(radius_);
    if (moving && hasLeft) restStep_ = 0;
    if (!moving && hasLeft && touchesSurface()) moving_ = true;  // it slides slowly, and can still be flung
    // Rest begins only in the step in which `moving_` turns from true to false. A frozen sausage
    // uses up that change without a rest being noted.
    if (!std::exchange(moving_, moving) || moving || frozen_) return;

    // A pat that leaves it where it lies doesn't begin its rest anew, or whoever taps on would keep it there.
    if (patted_ && restStep_ > 0 && !hasLeft) return;
    restStep_ = b2::steps()->getStepCount();
    restPlace_ = place;
    patted_ = false;
}

bool Sausage::touchesSurface() const {
    return std::ranges::any_of(bodies_, [](const b2Body* body) {
        for (const b2ContactEdge* edge = body->GetContactList(); edge; edge = edge->next) {
            if (edge->contact->IsTouching() && b2::FILTER.getContactType(edge->other) == b2::SURFACE) return true;
        }
        return false;
    });
}

void Sausage::beginContact(Ref* other) {
    if (b2::FILTER.getContactType(b2::contacts()->getOtherBody()) == b2::SURFACE) {
        stepsSinceSurface_ = 0;
        patted_ = moving_ = true;  // moving, or one that lies still might never come to rest
        if (surfaceContacts_++ % 20 == 0) jni::vibrateFeedback(uniformInt(0, 5) == 1);
        return;
    }
    const RefPtr spike = dynamic_cast<SausageSpike*>(other);
    if (!spike) return;
    b2Body* body = b2::contacts()->getThisBody();
    const Vec2 line = spike->getSpikeLine();
    // The sausage has to move along the line, from the tip inwards: with the line (0, 10), a
    // velocity of (0, -3) gives -30 and is ignored.
    if (!frozen_ && b2::fromMeters(body->GetLinearVelocity()).dot(line) <= 0) return;
    // Joints can't be created while the world is stepping, so this waits. The spike is kept alive
    // until then; the disc is a bare pointer, to be looked up before it is used.
    EventScheduler::scheduleFunction([this, spike, body, line] { attachToSpike(spike, body, line); }, 0, this);
}

void Sausage::attachToSpike(SausageSpike* spike, b2Body* sausageBody, const Vec2& spikeLine) {
    // Either may have been destroyed since they touched.
    const int hit = static_cast<int>(std::ranges::find(bodies_, sausageBody) - bodies_.begin());
    // An index equal to the number of discs means that the disc wasn't found; after `destroy` both
    // are 0.
    if (spike->taken || !spike->body || hit == std::ssize(bodies_)) return;
    // Otherwise a second spike may take hold. `spike_` then points to the newer one, and only its
    // slide is turned.
    if (stuck_ && takesOneSpike) return;

    attachPoint_ = b2::fromMeters(sausageBody->GetPosition());
    stuck_ = spike->taken = true;
    sausageBody->SetFixedRotation(true);
    for (b2Body* body : bodies_) {
        b2::FILTER.removeContactWith(body, {b2::SPIKY, b2::FIXED, spike->getType()});
        body->SetLinearDamping(10);
        body->SetAngularDamping(10);
    }
    // Discs near the hit stop meeting spikes of any type, the others only those of this type. A
    // hit on disc 5 covers discs 3 to 6.
    for (int i = std::max(0, hit - 2); i < std::min(BODIES - 1, hit + 2); ++i) {
        for (int type = b2::FIRST_SPIKE; type <= b2::LAST_SPIKE; ++type)
            b2::FILTER.removeContactWith(bodies_[i], {type});
    }

    // Up to a frame has passed since they touched, in which a fast spike leaves the sausage far behind.
    b2Vec2 anchor = sausageBody->GetLocalPoint(spike->body->GetPosition());
    // The anchor is pulled back to the disc's edge: at a radius of 0.5 metres, one 2 metres away
    // is multiplied by 0.25.
    anchor *= std::min(1.0f, b2::toMeters(radius_) / anchor.Length());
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
    // The axis has length 1 and the limit is the line's length, so this compares the cosine of the
    // angle between them with 0.999, about 2.6 degrees.
    if (b2Dot(slide->GetLocalAxisA(), b2::toMeters(line)) > 0.999f * slide->GetUpperLimit()) return;

    b2Body* body = edge->other;
    const b2Vec2 anchor = 0.9f * slide->GetLocalAnchorB();  // the turning works it further on
    // The edge and the slide go with the joint, so body and anchor are read before.
    physics::destroyJoint(slide);
    slideOn(spike_->body, body, anchor, line);
}

bool Sausage::isSleeping() const {
    if (forcedSleep_) return true;
    if (held || stuck_ || frozen_) return false;
    if (std::ranges::none_of(bodies_, &b2Body::IsAwake)) return true;
    // A `restStep_` of 0 means no rest, and has to be excluded, or it would count as a rest since
    // the first step.
    return !moving_ && restStep_ > 0 && restStep_ + b2::stepsIn(2) < b2::steps()->getStepCount();
}

void Sausage::setFrozen(bool frozen) {
    frozen_ = frozen;
    wasFrozen_ |= frozen;
    restStep_ = 0;
    if (frozen) return;
    moving_ = true;  // or it could never come to rest again
    // Discs that all sleep would make `isSleeping` true at once, without the two seconds.
    for (b2Body* body : bodies_) body->SetAwake(true);
}

void Sausage::setLinearDamping(float damping) {
    for (b2Body* body : bodies_) body->SetLinearDamping(damping);
}

void Sausage::setGravityScale(float scale) {
    for (b2Body* body : bodies_) body->SetGravityScale(scale);
}

}  // namespace dranbe::model
