#pragma once

#include "engine/math/Color.h"

#include <string>

namespace vashtel {

// Somebody who can fly the ship.
class CharacterDefinition {
public:
    std::string name;
    int price = 0;  // coins
    int index = 0;  // of its picture and its stored flag
    engine::ColorRgb color;
    float speed = 30;                    // the ship's base speed, metres a second
    float extraSpeedFactor = 10;         // times the easy-advance bar's progress
    float easyAdvanceFillRate = 0.25f;   // of that bar, a second, while the power is on
    float easyAdvanceDrainRate = 0.25f;  // and while it is off
    bool bought = false;

    std::string getImagePath() const;
    bool canBuy() const;
    void tryBuy();
    void refreshBought();
};

}  // namespace vashtel
