/*
 * Runs the three boosts a player can switch on during a level: a magnet on a spike, a freezing
 * snow and a swarm of bubbles. activateBoost asks canActivateBoost, calls the hook for the type
 * and then records and announces the boost. The hooks only set things up: they pick a free spike
 * and leave callbacks tied to a particle effect or a bubble, and these do the work frame by frame
 * or step by step. Freeze and bubble both work by setting the sausage frozen, because
 * pullFrozenSausage draws a frozen sausage towards the target.
 */
#include "dranbe/model/Boost.h"
#include "dranbe/model/Display.h"
#include "dranbe/model/Model.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/level/LevelHelper.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/obstacles/Obstacle.h"
#include "dranbe/model/obstacles/SausageSpike.h"
#include "dranbe/model/physics/Physics.h"
#include "dranbe/model/sausage/Sausage.h"
#include "engine/base/Random.h"
#include "engine/physics/Physics.h"
#include "engine/scene/ParticleEmitter.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/view/effects/Particle.h"

namespace dranbe::model {

using namespace engine;
using namespace muvex;

namespace {

constexpr int MAGNET_COLORS[] = {0xF9B2A2, 0xF3F1A4, 0xAED8A3, 0xB4E4FA, 0xF7B8D4};
constexpr int BOOST_Z_ORDER = 70;
constexpr const char* SNOW_NAME = "freezeEffectSnowParticle";

// Both ends of the fade share one colour and the start has alpha 0, so a particle appears
// gradually instead of popping in.
void fadeInTo(Particle* particles, int color) {
    particles->getEmitter()->settings().startColor = ColorRgbaF(rgb(color), 0);
    particles->getEmitter()->settings().endColor = ColorRgbaF(rgb(color));
}

// From now on nothing stops it. Pressed against something, it would never come to rest.
void letThrough(const Sausage* sausage) {
    for (b2Body* body : sausage->getBodies())
        b2::FILTER.removeContactWith(body, {b2::SURFACE, b2::SPIKY, b2::BLUNT, b2::FIXED});
}

// True while it has hold of the sausage.
bool attract(Sausage* sausage, const SausageSpike* target) {
    bool pulled = false;
    // Each body of the sausage is measured on its own, and one within 150 points of the spike is
    // enough for a hold. Normalize returns the distance and leaves a unit vector in `way`, so the
    // force depends on the radius and not on how near the body is.
    for (b2Body* body : sausage->getBodies()) {
        b2Vec2 way = target->body->GetPosition() - body->GetPosition();
        if (!sausage->isFlung() || b2::fromMeters(way.Normalize()) >= 150) continue;
        body->SetGravityScale(0);
        body->SetLinearDamping(5);
        body->ApplyForceToCenter(sausage->getRadius() * way, true);
        pulled = true;
    }
    // With no body in reach the sausage gets its weight back, or bodies caught earlier would go on
    // floating.
    if (!pulled) sausage->setGravityScale(1);
    return pulled;
}

}  // namespace

bool Level::canActivateBoost(BoostType type) const {
    // Freeze is decided by its own switch alone. Magnet and bubble need a free spike, and also a
    // released sausage that is not stuck yet, unless the level wants every spike taken.
    if (!allowBoost_ || boostActive_ || status_ != LevelStatus::Playing) return false;
    if (type == BoostType::Freeze) return allowFreezeBoost_;
    return findFreeSpike() && (requireAllSpikes_ || !isReleasedSausageStuck());
}

bool Level::activateBoost(BoostType type) {
    if (!canActivateBoost(type)) return false;
    // The hook runs before boostType_ and boostActive_ change, so an override that reads them
    // still sees the values from before this boost.
    switch (type) {
        case BoostType::Magnet:
            doActivateMagnetBoost();
            break;
        case BoostType::Freeze:
            doActivateFreezeBoost();
            break;
        case BoostType::Bubble:
            doActivateBubbleBoost();
            break;
    }
    boostType_ = type;
    boostActive_ = true;
    Boost* boost = Model::current()->getBoost(type);
    EventDispatcher::dispatchEvent(Boost::EVENT_BOOST_ACTIVATED, boost);
    if (boost->getUsedCount() == 0) {
        display()->createBoostAwardScene(type);
    } else {
        display()->cancelNotification();
        display()->showAchievement("boost-activated", 2);
    }
    playSound("audio/unlock.mp3");
    return true;
}

// Where each spike has to be taken, a boost goes on to the next.
SausageSpike* Level::findTarget(SausageSpike* first) const { return requireAllSpikes_ ? findFreeSpike() : first; }

void Level::doActivateMagnetBoost() {
    SausageSpike* first = findFreeSpike();
    if (!first) return;

    const Vec2 start = b2::fromMeters(first->body->GetPosition());
    Node* spiral = spritehelper::newsprite("spiral.png")->color(hintColor)->stw(35)->get();
    actionhelper::newaction()->forever()->rotateby(1, 180)->end()->run(spiral);
    addEffect(spiral, BOOST_Z_ORDER, start);
    Particle* particles = createParticles("particles/magnet.plist");
    fadeInTo(particles, hintColor);
    addEffect(particles, BOOST_Z_ORDER, start);

    // `pulledFor` lives inside the callback and carries over from frame to frame. It adds up only
    // frames with a hold, so separate short pulls count together until the pin holds a sausage
    // again.
    everyFrame(particles, [this, first, spiral, particles, pulledFor = 0.0f](float seconds) mutable {
        const SausageSpike* target = findTarget(first);
        if (target && target->body) {  // a story may take the spike away once it is hit
            for (Node* node : std::initializer_list<Node*>{spiral, particles})
                node->setPosition(b2::fromMeters(target->body->GetPosition()));
        }
        Sausage* sausage = pin->getReleasedSausage();
        if (pin->getSausage()) pulledFor = 0;  // it is the next one's turn
        if (!sausage) return;
        const bool isFree = target && !target->taken;
        if (isFree && !sausage->isStuck()) {
            if (attract(sausage, target)) pulledFor += seconds;
            // After more than a second of pull, about 60 frames at 60 per second, the sausage is
            // taken to be blocked and may pass through what is in its way.
            if (pulledFor > 1) letThrough(sausage);
            return;
        }
        // Reached when the spike is taken or missing, or the sausage is stuck. The pull has
        // switched gravity off, so it has to be restored here.
        sausage->setGravityScale(1);
        if (isFree && requireAllSpikes_) return;  // for the next sausage
        // The effects are only silenced. The particles own this callback and the colour timer, so
        // removing them would end both.
        particles->setEmissionRate(0);
        spiral->setVisible(false);
    });
    every(0.6f, particles, [spiral, particles] {
        const int color = pickOne(MAGNET_COLORS);
        fadeInTo(particles, color);
        actionhelper::newaction()->tintto(0.25f, rgb(color))->run(spiral);
    });
}

void Level::doActivateFreezeBoost() {
    SausageSpike* target = findFreeSpike();
    if (!target) return;
    Particle* snow = createParticles("particles/snow.plist");
    // The snow stays invisible until showSnowEffect finds it by SNOW_NAME and raises the rate.
    snow->setEmissionRate(0);
    Obstacle* effect = addEffect(snow, 10);
    effect->setName(SNOW_NAME);
    pullFrozenSausage(effect, target);
    every(0.5f, snow, [this] {
        if (!currentSausage || !currentSausage->isFlung() || currentSausage->isFrozen()) return;
        // A sausage that was frozen once and has thawed without sticking is let through obstacles
        // before it freezes again, so the second try cannot be blocked in the same way.
        if (currentSausage->wasFrozen()) letThrough(currentSausage);
        display()->freezeSausage(currentSausage);
    });
}

void Level::pullFrozenSausage(Ref* owner, SausageSpike* first) {
    b2::steps()->addPreSolveListener(owner, [this, first](float) {
        const Sausage* sausage = pin->getReleasedSausage();
        if (!sausage || !sausage->isFrozen() || (requireAllSpikes_ && sausage->isStuck())) return;
        const SausageSpike* target = findTarget(first);
        if (!target || !target->body) return;
        for (b2Body* body : sausage->getBodies()) {
            // The vector is not normalized, so the pull grows with distance and has no limit of
            // reach: 4 m away it is four times as strong as at 1 m. The magnet's pull works the
            // other way, constant but only nearby.
            body->ApplyForceToCenter(0.05f * sausage->getRadius() * (target->body->GetPosition() - body->GetPosition()),
                                     true);
        }
    });
}

void Level::showSnowEffect() {
    auto* snow = dynamic_cast<Particle*>(levelHelper.getObstacleNode(SNOW_NAME));
    if (!snow) return;
    const auto tint = [this](int color) {
        // A level with a background colour of its own is left alone. Past this check bgColor
        // equals the default, so the later tint(bgColor) brings back exactly what was there.
        if (bgColor != defaultBgColor) return;
        for (Node* node : {display()->getBackground(), levelHelper.getObstacleNode("backdrop")}) {
            if (node) actionhelper::newaction()->tintto(0.25f, rgb(color))->run(node);
        }
    };
    tint(0xD0D7EF);
    snow->setEmissionRate(100);
    runLater(3, [this, snow, tint] {
        snow->setEmissionRate(0);
        tint(bgColor);
    });
}

void Level::doActivateBubbleBoost() {
    SausageSpike* target = findFreeSpike();
    if (!target) return;
    // Only the first of the ten bubbles owns the pull. A listener for each would multiply the
    // force by ten.
    pullFrozenSausage(createBubble(), target);
    for (int more = 0; more < 9; ++more) createBubble();
}

Obstacle* Level::createBubble() {
    const Size screen = nodehelper::vs;
    // The side is 10 to 20 percent of the screen width: 100 to 200 points on a screen 1000 wide.
    const float side = 0.2f * screen.width * uniformFloat(0.5f, 1);
    const Vec2 offset{screen.width * uniformFloat(-0.1f, 0.4f), uniformFloat(-200, 0)};
    const Rect rect(Vec2(screen) / 2 + offset - Vec2(side, side) / 2, {side, side});
    Obstacle* bubble = createObstacle({.directory = "boost",
                                       .name = "bubble",
                                       .zOrder = parser.sausageZOrder + 1,
                                       .rect = rect,
                                       .roundPhysics = true});
    b2Body* body = bubble->body;
    if (!body) return bubble;

    physics::setType(body, b2_dynamicBody);
    body->SetFixedRotation(true);
    body->SetLinearDamping(1);
    // A negative scale turns gravity round, so the bubble rises, each at a slightly different
    // speed.
    body->SetGravityScale(-uniformFloat(0.2f, 0.3f));
    body->GetFixtureList()->SetDensity(0.01f);
    // Box2D applies a changed density only when the mass is computed again.
    body->ResetMassData();
    b2::FILTER.setContactType(body, b2::BUBBLE);
    b2::FILTER.setContactOnlyWith(body, {b2::BUBBLE, b2::SAUSAGE});

    const float top = b2::toMeters(screen.height / 2 + side), startX = body->GetPosition().x;
    b2::steps()->addPreSolveListener(bubble, [=](float) {
        // A bubble that has left the top by half its side comes back below the bottom edge. One
        // with a joint is carrying a sausage and must not jump.
        if (body->GetPosition().y <= top || body->GetJointList()) return;
        body->SetLinearVelocity(b2Vec2_zero);
        // The shift counts from the first x and not from the current one, so repeated rounds don't
        // drift: from 400 on a screen 1000 wide it returns between 250 and 400.
        physics::setTransform(body, {startX + b2::toMeters(screen.width * uniformFloat(-0.15f, 0)), -top}, 0);
    });
    b2::contacts()->registerBeginContactListener(bubble, [this, bubble](Ref* other) {
        auto* sausage = dynamic_cast<Sausage*>(other);
        // catchInBubble freezes the sausage at once, so a second bubble touching it in the same
        // step fails the isFrozen test and cannot catch it too.
        if (sausage && !sausage->isFrozen() && !sausage->held && !sausage->isStuck()) catchInBubble(bubble, sausage);
    });
    return bubble;
}

// Called during a step, so the joint has to wait for the next frame. The sausage may be gone by then.
void Level::catchInBubble(Obstacle* bubble, Sausage* caught) {
    const RefPtr sausage = caught;
    const b2Body* first = sausage->getBodies().front();
    // Read before the lines below overwrite them, because the burst has to put them back.
    const float gravity = first->GetGravityScale(), damping = first->GetLinearDamping();
    sausage->setFrozen(true);
    sausage->setGravityScale(0);
    sausage->setLinearDamping(5);

    runLater(0, [=] {
        if (sausage->getBodies().empty()) return;
        for (b2Body* body : sausage->getBodies()) b2::FILTER.removeContactWith(body, {b2::BUBBLE});
        b2::FILTER.removeContactWith(bubble->body, {b2::BUBBLE});
        // The anchors keep their default of zero, so the sausage's middle body is held at the
        // centre of the bubble.
        b2RevoluteJointDef hold;
        hold.bodyA = bubble->body;
        hold.bodyB = sausage->getBodies()[Sausage::BODIES / 2];
        b2::createJoint(hold);

        Node* node = nodeOf(bubble);
        const float width = 1.5f * Sausage::getLengthForTargetRadius(sausage->getRadius());
        actionhelper::newaction()->scaleto(0.5f, nodehelper::getscaleforwidth(node, width))->easebackout()->run(node);
        const auto burstInTime = [=](float progress) {
            // The bubble bursts when its time is up, or earlier if the sausage thaws, sticks or
            // loses its bodies.
            if (progress < 1 && sausage->isFrozen() && !sausage->isStuck() && !sausage->getBodies().empty()) return;
            // Thawing also ends the pull of pullFrozenSausage.
            sausage->setFrozen(false);
            sausage->setGravityScale(gravity);
            sausage->setLinearDamping(damping);
            if (sausage->isStuck()) meetNothing(bubble);  // it stays there, and would hold the next one
            // This also drops the action that calls this function, so the burst happens once.
            node->stopAllActions();
            actionhelper::newaction()->scaleto(0.25f, 0)->easebackout()->run(node);
        };
        actionhelper::newaction()->updatefunc(5, burstInTime)->run(node);
    });
}

}  // namespace dranbe::model
