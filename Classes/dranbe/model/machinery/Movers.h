#pragma once

#include "dranbe/model/level/LevelHelper.h"
#include "dranbe/model/level/LevelParser.h"
#include "dranbe/model/obstacles/Obstacle.h"

#include <functional>

// Things that travel along a rail, that are tossed up or that fall. The obstacles must have a body, and be of the
// level that is loaded.
namespace dranbe::model {

// --- On a level rail. Speeds are metres a second, to the right. Without a rail nothing happens. ---

void putOnRail(Obstacle* obstacle, LevelHelper::Range points);
// The rider stands on a spring on the brick, and sways when that turns round. Both meet only sausages.
void balanceOn(Obstacle* brick, Obstacle* rider, float spring);

void pingPong(Obstacle* brick);  // from end to end, to the left first
// It leaves by one end and comes in at the other, with its rider if it has one.
void wrapAround(Obstacle* obstacle, float speed, Obstacle* rider = nullptr);
void setDriven(Obstacle* obstacle, bool driven);  // switches the rail's motor

// --- Through the air ---

struct Toss {
    float gravityScale = 0.6f;
    float spread = 0.2f;     // to either side of its start, as a share of the screen's width
    float turn = b2_pi / 6;  // radians, with each toss
    float spin = 1.5f;       // angular impulse in every step of its flight
    std::function<void(const b2Vec2& shift)> onTossed{};
};

void makeTossable(Obstacle* obstacle, float density);  // it floats until it is let go
// It falls out of the screen and is shot up from below, again and again.
void relaunch(Obstacle* obstacle, const Toss& toss = {});

void makeLoose(Obstacle* box, float density);  // it rests on what is below it, until it is knocked off

// It drifts down, and so do fifteen copies from the level's file, one every two seconds.
void dropCopies(Obstacle* first, const parser::LevelParser& file, float density, bool fadeIn = false);

}  // namespace dranbe::model
