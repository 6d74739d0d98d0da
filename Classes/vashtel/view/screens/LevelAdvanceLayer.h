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
    float prizeDrop(float halfHeight) const;  // how far below the middle of the screen it clears the heading
    void presentPrize();                      // it jumps out, and then sits down in its place
    virtual bool onBackButton() { return isTouchEnabled(); }

private:
    void build();
    void addReward();
    void drawReward(Node* area);
    void settlePrize(Node* prize);
    void unveilPrize();
    void hurry();  // a tap beside the buttons shows the prize at once
    void addButtons(float y, float width);
    void playOn();

    muvex::AtomicRef<FortuneWheelReward*> reward_;
    Node* titleLabel_ = nullptr;  // children
    Node* panel_ = nullptr;
    Node* countdown_ = nullptr;
    Node* heading_ = nullptr;  // hidden until the prize is in its place, as is the next; null without a reward
    Node* swatch_ = nullptr;
    const Palette* shown_ = nullptr;
    float headingEnd_ = 0;  // its height on the screen, once the panel has come to rest
    bool unveiled_ = false;
    bool leaving_ = false;
};

}  // namespace vashtel
