#pragma once

#include "vashtel/model/GameMode.h"
#include "vashtel/view/help/HelpCard.h"
#include "vashtel/view/widgets/Panel.h"

#include <vector>

namespace vashtel {

// The help of one way to play, a card at a time. "Next" on the last card closes it.
class HelpLayer : public Panel {
public:
    using Cards = std::vector<std::function<HelpCard*()>>;

    static Cards getFunctionsForGameMode(GameMode mode);
    static HelpLayer* create(const Cards& cards);
    void open();

private:
    static void addObstacleFunctions(Cards& cards);  // one for each obstacle that the player has met
    Node* addTurnButton(const char* name, int direction);
    void drawCurrentIndex();

    Cards cardFactories_;
    std::size_t index_ = 0;
    Node* previousButton_ = nullptr;  // a child; null with a single card
};

}  // namespace vashtel
