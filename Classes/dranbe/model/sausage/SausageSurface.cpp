#include "dranbe/model/sausage/SausageSurface.h"

#include "dranbe/model/physics/Physics.h"
#include "engine/base/Random.h"
#include "engine/physics/Joints.h"

#include <utility>

namespace dranbe::model {

using namespace engine;

SausageSurface* SausageSurface::create(const Vec2& position, const Vec2& pivot, const Size& size) {
    auto* surface = autoreleased(new SausageSurface);
    surface->size_ = size;

    b2BodyDef definition = bodyAt(position, b2_dynamicBody);
    definition.gravityScale = 1;
    surface->body = b2::createBody(definition, surface);
    physics::addShape(surface->body, physics::box(b2::toMeters(Vec2(size) / 2)), {.density = 5, .friction = 0.05f});
    b2::FILTER.setContactType(surface->body, b2::SURFACE);

    surface->pivot_ = b2::toMeters(pivot);
    surface->arm_ = surface->body->GetPosition() - surface->pivot_;
    surface->hang();
    b2::steps()->addPreSolveListener(surface, [surface](float) { surface->comeToRest(); });
    return surface;
}

void SausageSurface::hang() {
    hinge_ = physics::createHinge(b2::ground(), body, pivot_);
    hinge_->EnableLimit(true);
    hinge_->SetLimits(-REACH - body->GetAngle(), REACH - body->GetAngle());
    hinge_->SetMotorSpeed(1.5f * b2_pi);
    hinge_->SetMaxMotorTorque(5000);
}

// On its hinge it would bounce, give way, and stop up to a degree lower each time. So it lies like a rock, but stays a
// moving body: a change of type would make its contacts anew, in another order.
void SausageSurface::comeToRest() {
    if (isLifted() || (hinge_ && body->GetAngle() > -REACH)) return;
    if (hinge_) {
        physics::destroyJoint(std::exchange(hinge_, nullptr));
        constexpr float ROCK = 1e6f;
        const b2MassData mass{ROCK, b2Vec2_zero, ROCK};
        body->SetMassData(&mass);
        body->SetGravityScale(0);
    }
    if (body->GetAngle() != -REACH) physics::setTransform(body, pivot_ + b2Mul(b2Rot(-REACH), arm_), -REACH);
    body->SetLinearVelocity(b2Vec2_zero);
    body->SetAngularVelocity(0);
}

void SausageSurface::startLift() {
    playSound("audio/wooshes/woosh" + std::to_string(uniformInt(1, 5)) + ".wav")->volume(0.3f);
    if (!hinge_) {
        body->ResetMassData();
        body->SetGravityScale(1);
        hang();
    }
    hinge_->EnableMotor(true);
}

void SausageSurface::stopLift() {
    if (hinge_) hinge_->EnableMotor(false);
}

}  // namespace dranbe::model
