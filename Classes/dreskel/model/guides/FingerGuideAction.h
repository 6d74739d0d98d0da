#pragma once

#include "dreskel/model/Display.h"
#include "dreskel/model/guides/GuideAction.h"

namespace dreskel {

// A guide that knows at any time whether a finger should be down. The player's shows a hand as long as it should;
// rivals keep it to themselves.
class FingerGuideAction : public GuideAction {
public:
    bool saysHold() const { return saysHold_; }
    void showTo(Display* display) {  // which outlives the race
        display_ = display;
        display_->showHand(saysHold_);
    }

    // While the racer isn't pushed there is nothing to let go of, so the advice to hold stands.
    bool isGuideActive() const override { return getPlayer()->propel && saysHold_; }
    void setGuideActive(bool active) override {
        saysHold_ = active;
        if (display_) display_->showHand(active);
    }

private:
    Display* display_ = nullptr;
    bool saysHold_ = true;
};

}  // namespace dreskel
