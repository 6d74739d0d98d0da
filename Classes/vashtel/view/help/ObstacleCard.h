#pragma once

#include "vashtel/model/obstacles/ObstacleType.h"
#include "vashtel/view/help/HelpCard.h"

namespace vashtel {

// Warns of one kind of obstacle. Those that no mission has get a planet and no words.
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

    ObstacleType type_ = ObstacleType::Collider;
};

}  // namespace vashtel
