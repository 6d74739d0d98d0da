#pragma once

#include "common/scene/LevelFile.h"
#include "common/view/PressingHand.h"

namespace lumotrine {

// A hand that shows a beginner what to do. It taps again and again, and each tap leaves the word behind.
class Finger {
public:
    void init(engine::Node* hud, common::LevelFile::Image* drawn);  // without a picture it never shows
    void setVisible(bool visible);

private:
    engine::Node* hud_ = nullptr;
    engine::RefPtr<common::LevelFile::Image> drawn_;
    common::PressingHand* shown_ = nullptr;  // on the display
};

}  // namespace lumotrine
