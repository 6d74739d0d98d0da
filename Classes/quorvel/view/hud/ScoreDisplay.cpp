/*
 * Lets the shown score run after the real one, a step at each update.
 */
#include "quorvel/view/hud/ScoreDisplay.h"

namespace quorvel {

bool ScoreDisplay::init() {
    Sprite::init();
    label_ = engine::Label::createWithBitmapFont("fonts/fb.fnt", "0");
    label_->enableShadow();
    addChild(label_);
    return true;
}

void ScoreDisplay::onEnter() {
    ScreenObject::onEnter();
    hook().updatable();
}

void ScoreDisplay::reset() { score_ = shownScore_ = 0; }

void ScoreDisplay::update(float) {
    // From 0 towards 100 the first step is 5; steps shrink with the gap.
    if (shownScore_ != score_) shownScore_ += (score_ - shownScore_) / 20;
    label_->setString(std::to_string(static_cast<int>(shownScore_)));
}

}  // namespace quorvel
