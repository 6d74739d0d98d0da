#pragma once

#include "common/model/ListedAppSession.h"

#include <string>

namespace dreskel {

// What is kept between runs: the animal that the player races as, his stars, and how he did on each stage. A value is
// stored in the frame in which it changes.
namespace career {

enum Key {
    STAGE,  // the last one raced
    ANIMAL,
    STARS,
    RACES,  // this and the next three by stage
    LAPS,
    WINS,
    TOP_THREE,
    BEST_TIME,  // by stage and length, in tenths of a second; 0 before the first
};
const std::vector<common::ListedAppSession::Entry>& entries();

struct Length {
    const char* name;
    int laps;
};
constexpr Length LENGTHS[] = {{"Short", 3}, {"Medium", 5}, {"Longest", 10}};

// Lengths are indices in the table. Which ones are ticked is forgotten when the game ends.
void forgetTicks();
bool isTicked(int length);
void tick(int length, bool ticked);
int getLength();  // the shortest one that is ticked; without any, the longest
int getLaps();
void chooseStage(int stage);  // from 0

int getAnimal();  // an index in the table of animals
void chooseAnimal(int animal);

int getStars();
void addStar();

// Of the chosen stage.
void countRace();
void countLap();
void countResult(int place, float seconds);
std::string describe(int stage);  // five lines; the best time is that of the chosen length

}  // namespace career

}  // namespace dreskel
