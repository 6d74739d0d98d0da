#pragma once

#include "dreskel/model/guides/GuideAction.h"

namespace dreskel {

// A guide that shows a finger while the racer should hold. Rivals keep theirs to themselves.
class FingerGuideAction : public GuideAction {
public:
    void start() override;

    bool isGuideActive() const override { return getPlayer()->propel && finger_->isVisible(); }
    void setGuideActive(bool active) override { finger_->setVisible(active); }

private:
    muvex::AtomicRef<muvex::ScreenObject*> finger_ = muvex::ScreenObject::create();
};

}  // namespace dreskel
