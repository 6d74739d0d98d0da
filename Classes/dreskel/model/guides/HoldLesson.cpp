#include "dreskel/model/guides/HoldLesson.h"

#include "dreskel/model/career/Career.h"
#include "dreskel/model/guides/FingerGuideAction.h"
#include "dreskel/model/players/Reins.h"

#include <utility>

namespace dreskel {

namespace {

constexpr float IN_TIME = 0.4f;  // seconds from the hand to the finger
constexpr float STAYS = 0.25f;   // seconds: longer than a tap
constexpr int LEARNT_AFTER = 5;
constexpr float GREETED_FOR = 0.7f;  // seconds that the hand stays beside a finger that has come
constexpr float BUMP = 0.06f;        // seconds: shorter advice is only that

}  // namespace

HoldLesson::HoldLesson(Display* display, const FingerGuideAction* guide, const Reins* reins)
    : display_(display), guide_(guide), reins_(reins) {}

void HoldLesson::update(float dt) {
    hasBegun_ |= reins_->isHeld();
    if (!hasBegun_) return;
    watchFinger(dt);
    if (hasFollowed()) {
        isAnswered_ = true;
        hasLetGo_ = false;
        if (!career::knowsToHold()) display_->praiseHand();
        if (++followed_ == LEARNT_AFTER) career::learnToHold();
    }
    display_->showHand(findHand());
}

Display::Hand HoldLesson::findHand() const {
    using enum Display::Hand;
    const bool heldJustNow = held_ < GREETED_FOR;  // or not at all
    if (reins_->isLost()) return heldJustNow ? Hold : None;
    if (isStart_ || career::knowsToHold()) return None;
    if (toldToHold_) return heldJustNow ? Hold : None;
    return reins_->isHeld() && !reins_->isInTurn() && sinceTold_ > BUMP ? LetGo : None;
}

void HoldLesson::watchFinger(float dt) {
    const bool before = std::exchange(toldToHold_, guide_->saysHold());
    if (toldToHold_ != before) {
        sinceTold_ = 0;
        isAnswered_ = isStart_ = false;
    }
    sinceTold_ += dt;
    held_ = reins_->isHeld() ? held_ + dt : 0;
    if (reins_->isHeld()) return;
    hasLetGo_ = true;
    isStart_ = false;
}

// Who never lets go, or only taps, hasn't.
bool HoldLesson::hasFollowed() const {
    return toldToHold_ && !isAnswered_ && hasLetGo_ && held_ >= STAYS && sinceTold_ - held_ <= IN_TIME;
}

}  // namespace dreskel
