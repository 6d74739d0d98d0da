#pragma once

#include "engine/scene/Label.h"
#include "fennoway/view/screens/Screen.h"

namespace fennoway {

// What lies round the board: the trim at both edges, and the row of clock, score, help and pause.
class GameplayScreen : public Screen {
public:
    struct Actions {
        std::function<void()> pause;
        std::function<void()> help;
    };

    static GameplayScreen* create(const Actions& actions);  // for the grid layer to take as a child

    engine::Rect getPlayArea() const;
    engine::Label* getTimeLabel() const { return timeLabel_; }    // unseen without its icon
    engine::Label* getScoreLabel() const { return scoreLabel_; }  // null without its icon

private:
    void addIconButton(const std::string& icon, float outwards, const std::function<void()>& onClick);
    engine::Label* addLabelBeside(const std::string& icon, const std::string& name, const std::string& text);

    engine::Label* timeLabel_ = nullptr;  // children
    engine::Label* scoreLabel_ = nullptr;
};

}  // namespace fennoway
