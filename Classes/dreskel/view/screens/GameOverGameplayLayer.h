#pragma once

#include "dreskel/model/level/DRKGameLevel.h"
#include "engine/scene/Label.h"
#include "muvex/view/Layer.h"

namespace dreskel {

// The result of a race: the place on a medal, and points that count up. Its play button leads on to the next race,
// and presses itself when the ring around it is full. The cross leads to the menu.
class GameOverGameplayLayer : public muvex::GameplayLayer {
public:
    static GameOverGameplayLayer* create(const DRKGameLevel::Standing& standing);
    bool init() override;
    void update(float dt) override;

    void generateNextHint();  // in the line that tells the place
    void hideHint() { hintLabel_->setVisible(false); }
    void showNewRecord(int, bool) {}

private:
    explicit GameOverGameplayLayer(const DRKGameLevel::Standing& standing) : standing_(standing) {}

    void addButtons();
    void addCountdown(muvex::Button* play);
    void addMedal();
    void addRays(engine::Node* medal);
    void leave(bool again);

    DRKGameLevel::Standing standing_;
    engine::Label* hintLabel_ = nullptr;
    engine::Label* scoreLabel_ = nullptr;
    float shownScore_ = 0;
};

}  // namespace dreskel
