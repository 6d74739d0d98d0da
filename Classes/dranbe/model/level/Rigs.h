#pragma once

#include "dranbe/model/level/LevelHelper.h"
#include "dranbe/model/things/Obstacle.h"

// Things that are held, that wobble or that blink. The obstacles must have a body, and be of the level that is loaded.
namespace dranbe::model {

// How a hand that tries to keep still drifts about.
struct Drift {
    b2Vec2 area{1, 1};  // metres
    LevelHelper::Range impulse{20, 40};
};

struct Wobble {
    float diameter = 1;  // of its weight, as a share of its height
    float density = 1;
    float spring = 1;
};

void makeSteadyProp(Obstacle* prop, const Drift& drift = {});

// The hand meets nothing. `grip` is a fraction of the stick, from its lower left corner.
void holdStick(Obstacle* hand, Obstacle* stick, const Vec2& grip, const Drift& drift = {});

// It stands on a spring at the middle of its lower edge. Drawn too tall for that spring, it keels over.
void makeWobbler(Obstacle* obstacle, const Wobble& wobble);

void blink(Node* eye);

}  // namespace dranbe::model
