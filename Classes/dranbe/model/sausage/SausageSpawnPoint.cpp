#include "dranbe/model/sausage/SausageSpawnPoint.h"

#include "dranbe/model/Display.h"
#include "dranbe/model/sausage/Sausage.h"
#include "engine/base/Random.h"

namespace dranbe::model {

SausageSpawnPoint* SausageSpawnPoint::create(const b2Vec2& position, float angleRadians, float sausageRadius) {
    auto* point = engine::autoreleased(new SausageSpawnPoint);
    point->position_ = position;
    point->angle_ = angleRadians;
    point->sausageRadius_ = sausageRadius;
    return point;
}

Sausage* SausageSpawnPoint::spawn() {
    const float angle = angle_ + engine::uniformFloat(-0.05f, 0.05f) * b2_pi;
    const b2Vec2 direction(std::cos(angle), std::sin(angle));
    Sausage* sausage = Sausage::create(position_ - b2::toMeters(60.0f) * direction, sausageRadius_);
    sausage->setSpawnPoint(this);
    sausage->getBodies()[engine::uniformInt(4, 7)]->ApplyForceToCenter((25 + 15 * direction.y) * direction, true);
    display()->addSausageToView(sausage);
    return sausage;
}

}  // namespace dranbe::model
