#include "kavotrine/model/Wire.h"

#include "wires/model/Display.h"

namespace kavotrine {

void Wire::generateBirds(wires::LevelSession* session) {
    layOutSlots(session, [&](int linkIndex, int size) { seatBird(session, linkIndex, size); });
}

void Wire::onTear() { wires::display().incrementScore(1); }

}  // namespace kavotrine
