#pragma once

#include "vashtel/model/obstacles/ObstacleType.h"
#include "vashtel/view/help/HelpCard.h"

namespace vashtel {

// Warns of one kind of obstacle. Shuffling spikes and guns get the card of the mode that they belong to.
class ObstacleCard : public HelpCard {
public:
    static HelpCard* create(ObstacleType type);

private:
    static constexpr float FIELD_RADIUS = 55;

    void drawCircle() override;
    void draw() override;
    Node* addPiece(const char* picture, float width, int z);

    void drawCollider();
    void drawStaticSpikes();
    void drawTurningBar();
    void drawSpikeWave();
    void drawShiftingSpike();
    void drawSpikeBall();
    void drawMonster();

    ObstacleType type_ = ObstacleType::Collider;
};

}  // namespace vashtel
