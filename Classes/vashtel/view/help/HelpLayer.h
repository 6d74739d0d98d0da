#pragma once

#include "vashtel/model/GameMode.h"
#include "vashtel/model/obstacles/ObstacleType.h"
#include "vashtel/view/help/HelpCard.h"
#include "vashtel/view/screens/Panel.h"

#include <vector>

namespace vashtel {

// The help of one way to play, a card at a time. "Next" on the last card closes it.
class HelpLayer : public Panel {
public:
    using Cards = std::vector<std::function<HelpCard*()>>;

    static HelpCard* createMissionCard();
    static HelpCard* createGravityCard();
    static HelpCard* createChaserCard();
    static HelpCard* createChaserLimitedEnergyCard();
    static HelpCard* createShuffleCard();
    static HelpCard* createTimelapseCard();
    static HelpCard* createRaceCard();
    static HelpCard* createObstacle(ObstacleType type);
    static Cards getFunctionsForGameMode(GameMode mode);
    static void addObstacleFunctions(Cards& cards);  // one for each obstacle that the player has met

    static HelpLayer* create(const Cards& cards);
    void open();
    void addCard();           // the panel that the cards are drawn on
    void drawCurrentIndex();  // past the last card it closes the help
    void clearCard();

private:
    Node* addTurnButton(const char* name, int direction);

    Cards cardFactories_;
    std::size_t index_ = 0;
    Node* previousButton_ = nullptr;  // a child; null with a single card
};

}  // namespace vashtel
