#pragma once

#include "vashtel/view/help/HelpCard.h"

namespace vashtel {

// The cards that explain the ways to play. Each only draws.

class GeneralHelpCard : public HelpCard {
    void draw() override;
};

class GravityCard : public HelpCard {
    void draw() override;
};

class ChaserHelpCard : public HelpCard {
    void draw() override;
};

class ChaserLimitedEnergyCard : public HelpCard {
    void draw() override;
};

class ShuffleCard : public HelpCard {
    void draw() override;
};

class TimelapseCard : public HelpCard {
    void draw() override;
};

class RaceCard : public HelpCard {
    void draw() override;
};

}  // namespace vashtel
