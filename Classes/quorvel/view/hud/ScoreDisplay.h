#pragma once

#include "engine/scene/Label.h"
#include "muvex/model/core/ScreenObject.h"

namespace quorvel {

// The score of the game under way. What is shown runs after the real one.
class ScoreDisplay : public muvex::ScreenObject {
public:
    bool init() override;
    void onEnter() override;

    void reset();
    void setScore(int score) { score_ = static_cast<float>(score); }
    void ringFormed(int rings) { score_ += 500 * static_cast<float>(rings); }
    void movedDown() { score_ += 1; }
    void blockStopped() { score_ += 100; }
    void update(float dt) override;

    const std::string& getText() const { return label_->getString(); }

private:
    float score_ = 0;
    float shownScore_ = 0;
    engine::Label* label_ = nullptr;  // a child
};

}  // namespace quorvel
