#pragma once

#include "muvex/model/core/vars/AtomicRef.h"
#include "vashtel/model/wheel/FortuneWheelReward.h"
#include "vashtel/view/Dress.h"

namespace vashtel {

// "Level 3 complete", with the theme that the wheel has given. Left alone it starts the next level.
class LevelAdvanceLayer : public engine::Layer {
public:
    static LevelAdvanceLayer* create(FortuneWheelReward* reward);  // which may be null
    void rollIn();                                                 // over the scene
    void presentPrize();                                           // it jumps out, and then sits down in its place
    virtual bool onBackButton() { return isTouchEnabled(); }

private:
    void build();
    void addReward();
    void drawReward(Node* area);
    void settlePrize(Node* prize);
    void addButtons(float y, float width);
    void playOn();

    muvex::AtomicRef<FortuneWheelReward*> reward_;
    Node* titleLabel_ = nullptr;  // children
    Node* panel_ = nullptr;
    Node* countdown_ = nullptr;
    Node* heading_ = nullptr;  // these two are hidden until then; null without a reward
    Node* swatch_ = nullptr;
    const Palette* shown_ = nullptr;
    bool leaving_ = false;
};

}  // namespace vashtel
