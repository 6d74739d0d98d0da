/*
 * Hangs obstacles on rotating joints, with or without a motor. A partner is named just before the
 * joint is made, and a joint without one gets none here.
 */
#include "dranbe/model/machinery/Hinges.h"

#include "dranbe/model/machinery/Props.h"

namespace dranbe::model {

// With a share of 0.25, an obstacle 100 points high gives the point 25 points above its middle, in
// metres.
b2Vec2 aboveMiddle(const Obstacle* obstacle, float share) {
    return obstacle->body->GetPosition() + b2Vec2(0, share * b2::toMeters(obstacle->getSize().height));
}

void pinTo(Obstacle* part, Obstacle* carrier, float range) {
    loadedHelper().setNextJointOtherBody(carrier);
    loadedHelper().createRotatingJoint(part, 0, 0, b2Vec2_zero, range);
}

void hangUp(Obstacle* obstacle, float share, float range) {
    loadedHelper().createRotatingJoint(obstacle, 0, 0, aboveMiddle(obstacle, share), range);
}

void turnLikeAWheel(Obstacle* obstacle, float degreesASecond) {
    b2::FILTER.setContactType(obstacle->body, b2::SPIKY);
    meetOnlySausages(obstacle);
    // It must be dynamic for the motor to turn it.
    LevelHelper::makeDynamic(obstacle, 1, 100);
    loadedHelper().createRotatingJoint(obstacle, degreesASecond, 5000, b2Vec2_zero, -1);
}

}  // namespace dranbe::model
