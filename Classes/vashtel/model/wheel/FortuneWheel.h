#pragma once

#include "engine/base/Containers.h"
#include "muvex/model/core/ScreenObject.h"
#include "vashtel/model/wheel/FortuneWheelReward.h"

#include <vector>

namespace vashtel {

// The ring of prizes round the planet that the ship has reached. A longer combo puts more on it, and the slice that
// faces the ship stands out.
class FortuneWheel : public muvex::ScreenObject {
public:
    static constexpr int popOutActionTag = 10;

    static FortuneWheel* create();
    bool init() override;

    void reset();                 // two fresh rewards, if there are that many to give
    void handleCombo(int combo);  // as many rewards as that
    void generateNextReward();    // at most one gift; never the theme in use, nor one twice
    void redrawSlices();
    const engine::RefVector<FortuneWheelReward>& getRewards() const { return rewards_; }

    void popOutSlice(float angle);                  // radians
    int getPoppedSlice() const { return popped_; }  // -1: none
    FortuneWheelReward* selectReward();             // of that slice; null without one

private:
    struct FortuneWheelSlice {
        Node* wedge;  // a child; the two signs are its children
        Node* questionMark;
        Node* coin;
        engine::RefPtr<FortuneWheelReward> reward;
    };

    FortuneWheelSlice createSlice(float angle);

    std::vector<FortuneWheelSlice> slices_;
    engine::RefVector<FortuneWheelReward> rewards_;
    int popped_ = -1;
};

}  // namespace vashtel
