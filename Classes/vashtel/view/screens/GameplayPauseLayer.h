#pragma once

#include "vashtel/view/screens/VSHGameplayLayer.h"

namespace vashtel {

// "Paused": play on and, once the lesson is done, start again or go to the menu.
class GameplayPauseLayer : public VSHGameplayLayer {
public:
    static GameplayPauseLayer* create();
    bool init() override;

    void transitonIn();
    void transitionOut();  // and does what was chosen; without a choice, play goes on

private:
    enum class Choice { Resume, Restart, Home };

    void addChoice(const dress::RoundButton& look, const Vec2& offset, Choice choice);
    void setDisplaysHidden(bool hidden) const;
    void followChoice() const;

    Choice choice_ = Choice::Resume;
    bool inLesson_ = false;
    bool comesBack_ = false;      // once it has gone
    Node* backdrop_ = nullptr;    // a child
    std::vector<Node*> buttons_;  // children, in the order in which they come and go
};

}  // namespace vashtel
