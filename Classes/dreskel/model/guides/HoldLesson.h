#pragma once

#include "dreskel/model/Display.h"
#include "engine/base/Ref.h"

namespace dreskel {

class FingerGuideAction;
class Reins;

// Teaches the player to hold, and to let go. A hand tells him what his guide says, until he does it. Who has held five
// times when told needs it no more, in this race and all others, unless he is lost in a valley.
class HoldLesson : public engine::Ref {
public:
    HoldLesson(Display* display, const FingerGuideAction* guide, const Reins* reins);

    void update(float dt);  // in play

private:
    void watchFinger(float dt);
    bool hasFollowed() const;
    Display::Hand findHand() const;

    Display* display_;
    const FingerGuideAction* guide_;
    const Reins* reins_;  // all three outlive the race
    int followed_ = 0;
    bool toldToHold_ = true;
    bool hasBegun_ = false;  // with the first finger
    bool isStart_ = true;    // and as long as that one is needed it has no hand beside it
    bool isAnswered_ = true;
    bool hasLetGo_ = false;  // since he followed last
    float sinceTold_ = 0;    // seconds
    float held_ = 0;
};

}  // namespace dreskel
