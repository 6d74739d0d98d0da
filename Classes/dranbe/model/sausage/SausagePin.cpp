#include "dranbe/model/sausage/SausagePin.h"

#include "dranbe/model/Display.h"
#include "dranbe/model/Model.h"
#include "engine/physics/Physics.h"
#include "muvex/utils/Assertion.h"

#include <algorithm>
#include <utility>

namespace dranbe::model {

using namespace engine;
using namespace muvex;

namespace {
const b2Vec2 pinchPoint(0, 0.25f);  // of a sausage's first body
}

void SausagePin::init(const Settings& settings) {
    Assertion::make(!body);
    settings_ = settings;
    b2BodyDef definition = bodyAt(settings.hiddenPosition, b2_dynamicBody);
    definition.fixedRotation = true;
    body = b2::createBody(definition, this);
    physics::addShape(body, physics::circle(0.05f), {.density = 50});
    b2::FILTER.setContactType(body, b2::FIXED);
    b2::FILTER.setContactOnlyWith(body, {});
    createPrismaticJoint();
    mouseJoint_ = b2::createMouseJoint(b2::ground(), body, 10);
}

void SausagePin::createPrismaticJoint() {
    b2PrismaticJointDef rail;
    rail.bodyA = body;
    rail.bodyB = b2::ground();
    rail.localAnchorB = b2::toMeters(settings_.position);
    rail.localAxisA = b2::toMeters(settings_.position - settings_.hiddenPosition);
    rail.enableLimit = true;
    rail.upperTranslation = rail.localAxisA.Normalize();
    railJoint_ = b2::createJoint(rail);
}

void SausagePin::show() {
    spawnSausage();
    mouseJoint_->SetTarget(b2::toMeters(settings_.position));
    showStep_ = b2::steps()->getStepCount();
    sausage_->setHighLinearDamping();
}

void SausagePin::hide() { mouseJoint_->SetTarget(b2::toMeters(settings_.hiddenPosition)); }

bool SausagePin::isHidden() const {
    const auto isThere = [this](const b2Vec2& point) {
        const Vec2 way = b2::fromMeters(point) - settings_.hiddenPosition;
        return std::abs(way.x) <= 2 && std::abs(way.y) <= 2;
    };
    return isThere(mouseJoint_->GetTarget()) && isThere(body->GetPosition());
}

bool SausagePin::bringsDoubles() const {
    return settings_.allowDoubleLinked && Model::current()->isDoubleSausageEnabled() &&
           Model::current()->isDoubleSausageActive();
}

void SausagePin::spawnSausage() {
    Assertion::make(!sausage_);
    // Below the hand itself: after a quick miss it hasn't yet reached the place that it is going to.
    const b2Vec2 top = body->GetPosition() - b2Vec2(0, 0.3f);
    sausage_ = Sausage::create(top, settings_.sausageSize.width / 2, bringsDoubles());
    sausage_->pinIndex = spawnCount_++;
    sausage_->held = true;
    sausage_->zOrder = settings_.zOrder;
    sausageJoint_ = b2::createHinge(body, sausage_->getBodies().front(), top, 0);
    display()->addSausageToView(sausage_);
}

bool SausagePin::releaseSausage() {
    if (!sausage_) return false;
    released_ = sausage_;
    if (b2::steps()->getStepCount() <= showStep_ + b2::stepsIn(1)) return false;

    for (b2Body* piece : sausage_->getBodies()) {
        const b2Vec2 speed = piece->GetLinearVelocity();
        piece->SetLinearVelocity({std::clamp(speed.x, 0.0f, 1.0f), speed.y});
    }
    sausage_->setNormalLinearDamping();
    sausage_->held = false;
    physics::destroyJoint(std::exchange(sausageJoint_, nullptr));
    sausage_ = nullptr;
    hide();
    return true;
}

void SausagePin::changeSausagePosition(Sausage* sausage) {
    Assertion::make(!sausage_);
    const b2Vec2 target = sausage->getBodies().front()->GetWorldPoint(pinchPoint);
    settings_.position = b2::fromMeters(target);
    settings_.hiddenPosition.y = settings_.position.y;
    mouseJoint_->SetMaxForce(250);
    physics::setSpring(mouseJoint_, 5, 2);
    physics::setTransform(body, b2::toMeters(settings_.hiddenPosition), 0);
    mouseJoint_->SetTarget(target);
    if (railJoint_) physics::destroyJoint(std::exchange(railJoint_, nullptr));

    // What the sausage is stuck on may carry it about, and the spring draws the hand along this far behind.
    constexpr float LAG = 2 / (5 * b2_pi);
    b2::steps()->addPreSolveListener(this, [this, top = sausage->getBodies().front()](float) {
        const b2Vec2 place = top->GetWorldPoint(pinchPoint);
        mouseJoint_->SetTarget(place + LAG * top->GetLinearVelocityFromWorldPoint(place));
    });
}

void SausagePin::attachToSausage(Sausage* sausage) {
    Assertion::make(!sausage_);
    b2::steps()->removePreSolveListener(this);
    b2RevoluteJointDef pinch;
    pinch.bodyA = body;
    pinch.bodyB = sausage->getBodies().front();
    pinch.localAnchorB = pinchPoint;
    sausageJoint_ = b2::createJoint(pinch);
    sausage_ = sausage;
}

}  // namespace dranbe::model
