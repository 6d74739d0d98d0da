#pragma once

#include "dreskel/model/guides/GuideAction.h"

namespace dreskel {

// A guide that knows at any time whether a finger should be down. Rivals keep it to themselves.
class FingerGuideAction : public GuideAction {
public:
    bool saysHold() const { return saysHold_; }

    // While the racer isn't pushed there is nothing to let go of, so the advice to hold stands.
    bool isGuideActive() const override { return getPlayer()->propel && saysHold_; }
    void setGuideActive(bool active) override { saysHold_ = active; }

private:
    bool saysHold_ = true;
};

}  // namespace dreskel
