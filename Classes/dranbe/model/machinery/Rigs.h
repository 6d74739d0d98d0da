#pragma once

#include "dranbe/model/level/LevelHelper.h"
#include "dranbe/model/obstacles/Obstacle.h"

#include <optional>

// Things that are held, that wobble or that blink. The obstacles must have a body, and be of the level that is loaded.
namespace dranbe::model {

// How a hand that tries to keep still drifts about.
struct Drift {
    b2Vec2 area{1, 1};  // metres
    LevelHelper::Range impulse{20, 40};
    std::optional<float> damping = 2;  // none: as the body was made
};

struct Wobble {
    float diameter = 1;  // of its weight, as a share of its height
    float density = 1;
    float spring = 1;
};

void makeSteadyProp(Obstacle* prop, const Drift& drift = {});

// The hand meets nothing, the stick only sausages. `grip` is a fraction of the stick, from its lower left corner.
void holdStick(Obstacle* hand, Obstacle* stick, const Vec2& grip, const Drift& drift = {});

// The hinge alone, for a hand that is set up otherwise. The stick weighs as a disc half as wide as `handHeight` points.
void hingeInHand(Obstacle* hand, Obstacle* stick, const Vec2& grip, float handHeight, float density = 1,
                 float spring = 1);

// It stands on a spring at the middle of its lower edge. Drawn too tall for that spring, it keels over.
void makeWobbler(Obstacle* obstacle, const Wobble& wobble);

void letBob(Obstacle* obstacle);  // weightless, on a soft spring around its place

// For ever, through so many random places. `reach` is in points from where it is now.
void tremble(Node* node, int places, float secondsEach, const Rect& reach);

void blink(Node* eye);   // shrinks to a point every two seconds
void squint(Node* eye);  // the same, to a slit

}  // namespace dranbe::model
