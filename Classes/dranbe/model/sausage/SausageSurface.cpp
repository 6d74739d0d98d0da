#include "dranbe/model/sausage/SausageSurface.h"

#include "dranbe/model/physics/Physics.h"
#include "engine/base/Random.h"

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

    surface->hinge_ = b2::createHinge(b2::ground(), surface->body, b2::toMeters(pivot), 0.15f * b2_pi);
    surface->hinge_->SetMotorSpeed(1.5f * b2_pi);
    surface->hinge_->SetMaxMotorTorque(5000);
    return surface;
}

void SausageSurface::startLift() {
    playSound("audio/wooshes/woosh" + std::to_string(uniformInt(1, 5)) + ".wav")->volume(0.3f);
    hinge_->EnableMotor(true);
}

}  // namespace dranbe::model
