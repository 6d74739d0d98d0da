#pragma once

#include "wistomere/model/Display.h"

namespace wistomere {

// Shows how much of the story has been told, near the bottom of the screen.
class ProgressBar : public Display::Progress {
public:
    static ProgressBar* create();

    void setProgress(float share) override { fill_->setScaleX(share); }
    void setShown(bool shown) override;

private:
    Node* fill_ = nullptr;
};

}  // namespace wistomere
