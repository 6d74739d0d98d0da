#pragma once

#include "vashtel/view/Dress.h"

namespace vashtel {

class Ship;

// The end of a ship: for an instant all stands still and it is white, then a flash, a ring and sparks, a knock, and
// quiet.
class CrashEffect : public Node {
public:
    static void show(Ship* ship);

private:
    void strike(Ship* ship);
    void burst();
    void addSparks();
    void addRing();
};

// White over the whole screen, fading.
void flash(Node* screen, int z, float opacity, float seconds);

}  // namespace vashtel
