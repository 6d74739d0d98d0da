#pragma once

#include "dranbe/model/obstacles/Obstacle.h"

#include <functional>

// Things that float on water or rise through it. The obstacles must have a body, and be of the level that is loaded.
namespace dranbe::model {

// Two bricks that nobody sees carry what floats: one slides along the water, the other hangs on it by a stiff spring.
struct Raft {
    Obstacle* slider;
    Obstacle* carrier;
};

struct Afloat {
    float density = 1;
    Vec2 hinge{0.5f, 0};  // a fraction of the floater, from its lower left corner
    float spring = 0.025f;
    float range = b2_pi / 2;  // of its rocking
    bool drifts = true;
};

void setAfloat(Obstacle* floater, const Raft& raft, const Afloat& afloat = {});

// Whenever it has left by the top of the screen it comes again from below, a little to the left of where it is now.
// What hangs on it comes along.
void riseAgainAndAgain(Obstacle* riser, float gravityScale, Obstacle* load = nullptr,
                       std::function<void()> onReturn = {});

}  // namespace dranbe::model
