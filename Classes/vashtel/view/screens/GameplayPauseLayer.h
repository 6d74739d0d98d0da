#pragma once

#include "vashtel/view/screens/VSHGameplayLayer.h"

namespace vashtel {

// "Paused": play on and, once the lesson is done, start again or go to the menu.
class GameplayPauseLayer : public VSHGameplayLayer {
public:
    static GameplayPauseLayer* create();
    bool init() override;

private:
    void addChoice(const dress::RoundButton& look, const Vec2& offset, void (*choice)());

    std::vector<Node*> buttons_;  // children, in the order in which they come and go
};

}  // namespace vashtel
