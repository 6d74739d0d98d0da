/*
 * Acts out one obstacle on a planet a little smaller than that of the other cards. create() stores
 * the type, and draw() uses it as an index into a table of title, hint and drawing method. Those
 * methods place pieces on the planet and set them moving, some with the very actions of the
 * obstacles in the game.
 */
#include "vashtel/view/help/ObstacleCard.h"

#include "vashtel/model/obstacles/ObstacleManager.h"
#include "vashtel/model/obstacles/ShiftingSpikeObstacle.h"
#include "vashtel/model/obstacles/StaticSpikesObstacle.h"
#include "vashtel/view/help/ShiftingSpikeData.h"

namespace vashtel {

HelpCard* ObstacleCard::create(ObstacleType type) {
    auto* card = engine::autoreleased(new ObstacleCard);
    card->type_ = type;
    return card;
}

void ObstacleCard::drawCircle() { drawPlanet(FIELD_RADIUS, dress::palette().obstacleColor); }

void ObstacleCard::draw() {
    struct Warning {
        const char* title;
        const char* hint;
        void (ObstacleCard::*draw)();
    };
    constexpr const char* TIMING = "Hint: time it right to advance";
    // The rows must stand in the order of ObstacleType, for the type's number picks the row. A new
    // type in the middle of the enumeration needs its row at the same place.
    constexpr Warning WARNINGS[] = {
        {"Watch out for the spikes", TIMING, &ObstacleCard::drawCollider},
        {"Watch out for the spike in the center", TIMING, &ObstacleCard::drawStaticSpikes},
        {"Watch out for the rotating spikes", "Hint: you can push the squares at the ends",
         &ObstacleCard::drawTurningBar},
        {"Watch out for the spikes around the borders", TIMING, &ObstacleCard::drawSpikeWave},
        {"Watch out for the rotating spike", TIMING, &ObstacleCard::drawShiftingSpike},
        {"Watch out for the moving spike ball", "Hint: time it right", &ObstacleCard::drawSpikeBall},
    };
    const auto index = static_cast<std::size_t>(type_);
    // A type beyond the table ends here, after drawOnCard() has drawn the planet.
    if (index >= std::size(WARNINGS)) return;
    (this->*WARNINGS[index].draw)();
    addTitle(WARNINGS[index].title, WARNINGS[index].hint);
}

Node* ObstacleCard::addPiece(const char* picture, float width, int z) {
    return spritehelper::newsprite(picture)
        ->color(dress::palette().highlightColor)
        ->stw(width)
        ->zorder(z)
        ->add(drawing_)
        ->get();
}

void ObstacleCard::drawCollider() {
    // 132 wide, so it reaches 66 from the middle, 11 beyond the planet's edge. Depth 0 leaves it
    // under the core.
    Node* spikes = addPiece("colliderTutorialSpikySemiCircle.png", 2 * FIELD_RADIUS * 1.2f, 0);
    spikes->setColor(ObstacleManager::generateObstacleColor());
    spin(spikes, 3);
}

void ObstacleCard::drawStaticSpikes() {
    Node* spikes = addPiece("candy/spike.png", 56, 0);  // larger than the core, which lies on it
    spikes->runAction(StaticSpikesObstacle::getSpikeAction(spikes->getScale()));
}

void ObstacleCard::drawTurningBar() {
    constexpr float SQUARE = 15, REACH = FIELD_RADIUS - SQUARE;
    spin(addPiece("obstacles/chocolate_line.png", 2 * REACH, 10), 4);
    // Anchors in widths of the square, measured from the planet's middle. 40 / 15 + 1 = 3.67 puts
    // one square from -55 to -40, and -2.67 puts the other from 40 to 55, so they touch the ends
    // of the bar, which is 80 long. All three turn in 4 s and stay together.
    for (const float anchor : {REACH / SQUARE + 1, -REACH / SQUARE}) {
        spin(nodehelper::set(addPiece("obstacles/chocolate_box.png", SQUARE, 10))->anchor({anchor, 0.5f})->get(), 4);
    }
}

void ObstacleCard::drawSpikeWave() { ShiftingSpikeData::create(drawing_, FIELD_RADIUS)->tryAddSpike(); }

void ObstacleCard::drawShiftingSpike() {
    Node* bar = addPiece("obstacles/chocolate_line.png", 50, 0);
    // Fixes the inner end to the planet's middle. The core hides the first 20 of the 50.
    bar->setAnchorPoint({0, 0.5f});
    bar->runAction(ShiftingSpikeObstacle::getSpikeAction(true));
}

void ObstacleCard::drawSpikeBall() {
    Node* ball = nodehelper::set(addPiece("candy/spike.png", 25, 10))->x(50)->get();
    auto* round = actionhelper::newaction()->forever()->sequence();
    for (const Vec2& corner : {Vec2(30, -30), Vec2(-25, -35), Vec2(-30, 35), Vec2(40, 25)}) {
        // Goals are absolute, so rounds don't drift: the first starts from x = 50, later ones from
        // the last corner. Four stops of 1.5 s make 6 s.
        round->moveto(0.5f, corner)->easesineout()->delay(1);
    }
    round->end()->end()->run(ball);
}

}  // namespace vashtel
