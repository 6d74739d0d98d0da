#pragma once

#include "muvex/view/GameplayScene.h"
#include "muvex/view/widgets/CountingScoreBar.h"
#include "wires/view/banners/Banners.h"

namespace wires {

// Holds the view, the score and whatever screen lies over them. A game adds its pause button and the rest of its
// display in init().
class GameplayScene : public muvex::GameplayScene {
public:
    // For the controller.
    std::function<void()> onEntered;
    std::function<void()> onPauseButton;

    void bootstrap() override;
    void onEnter() override;

    muvex::CountingScoreBar* getScoreBar() const { return scoreBar_; }
    void setScoreVisible(bool visible);
    virtual void setGameplayUiVisible(bool visible) { setScoreVisible(visible); }
    Banners& getBanners() { return banners_; }

    void settleScore();  // it ends its bounce at once

    // What is on the scene now takes no touches until it is unpaused; what comes later does.
    void pauseGameplay();
    void unpauseGameplay();

private:
    Banners banners_{this};
    engine::RefPtr<muvex::CountingScoreBar> scoreBar_;
    engine::Node* scoreLabel_ = nullptr;  // a child
    bool paused_ = false;
};

}  // namespace wires
