#pragma once

#include "dranbe/model/obstacles/Obstacle.h"

#include <vector>

namespace dranbe::model {

// How the notes leave an instrument. Times are seconds.
struct NoteBurst {
    float longestWait = 1;
    float flight = 1.5f;
    float fade = 0.5f;
    float drop = 0.25f;        // they start below its middle, by this share of its height
    float scatter = 0;         // and up to so many points to either side
    bool seenWaiting = false;  // a note stands there until it flies
};

// Whenever the instrument is touched, one of the notes sounds and flies up from it, unless that one is already out.
void burstNotesOnTouch(Obstacle* instrument, std::vector<Obstacle*> notes, const NoteBurst& burst = {});

}  // namespace dranbe::model
