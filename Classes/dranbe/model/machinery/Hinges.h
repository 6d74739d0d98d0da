#pragma once

#include "dranbe/model/obstacles/Obstacle.h"

// Things that turn on a pin. The obstacles must have a body, and be of the level that is loaded. A range is radians:
// 0 locks the hinge, and below 0 it turns freely.
namespace dranbe::model {

b2Vec2 aboveMiddle(const Obstacle* obstacle, float share);  // metres; a share of 0.5 is its upper edge

void pinTo(Obstacle* part, Obstacle* carrier, float range = -1);  // by its middle
void hangUp(Obstacle* obstacle, float share, float range);        // on a nail so far above its middle
void turnLikeAWheel(Obstacle* obstacle, float degreesASecond);  // clockwise; it carries spikes and meets only sausages

}  // namespace dranbe::model
