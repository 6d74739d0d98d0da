#pragma once

#include "dranbe/model/level/LevelHelper.h"
#include "dranbe/model/level/LevelParser.h"
#include "dranbe/model/obstacles/Obstacle.h"
#include "dranbe/model/sausage/Sausage.h"

// Things that travel along a rail, that are tossed up or that fall. The obstacles must have a body, and be of the
// level that is loaded.
namespace dranbe::model {

// --- On a level rail. Speeds are metres a second, to the right. Without a rail nothing happens. ---

void putOnRail(Obstacle* obstacle, LevelHelper::Range points);
// The rider stands on a spring on the brick, and sways when that turns round. Both meet only sausages.
void balanceOn(Obstacle* brick, Obstacle* rider, float spring);

// From end to end, to the left first. While the hand holds the next sausage it comes back to where it set off, so that
// after a miss the same throw meets it at the same place.
void pingPong(Obstacle* brick, float speed = 2);
// It leaves by one end and comes in at the other, with its rider if it has one.
void wrapAround(Obstacle* obstacle, float speed, Obstacle* rider = nullptr);
void setDriven(Obstacle* obstacle, bool driven);  // switches the rail's motor

// --- Through the air ---

struct Toss {
    b2Vec2 fall{0, -3.5f};  // from where it hangs at first to where it is thrown up again
    float turns = 0;        // whole ones from toss to toss, to the left
    float lean = 0;         // radians to the left on its way up, and to the right on its way down
};

void makeTossable(Obstacle* obstacle, float density);  // it floats until it is let go
// It falls and is thrown up again to where it was, for ever and always alike; with a sausage in short hops. It meets
// only sausages.
void relaunch(Obstacle* obstacle, const Toss& toss);

// As it lies there, over everything between, to come down on that place (metres) after so long.
void throwTo(const Sausage& sausage, const b2Vec2& place, float seconds);
void makeSpringy(Obstacle* mat, float speed);  // a sausage that lands on it leaves it so fast, in metres a second

void makeLoose(Obstacle* box, float density);  // it rests on what is below it, until it is knocked off

// It drifts down, and so do fifteen copies from the level's file, one every two seconds.
void dropCopies(Obstacle* first, const parser::LevelParser& file, float density, bool fadeIn = false);

}  // namespace dranbe::model
