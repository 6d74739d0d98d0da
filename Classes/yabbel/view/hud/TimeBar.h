#pragma once

#include "engine/scene/Label.h"
#include "yabbel/view/Palette.h"
#include "yabbel/view/hud/ChipBar.h"

namespace yabbel {

// The endless mode's time, which begins full, with the score above it.
class TimeBar : public ChipBar {
public:
    static TimeBar* create(const engine::Size& layerSize, const Palette& palette);

    void showRules(float boardBottom);  // for a few seconds, below the board
    void showScore(int score);
    void drain(float amount);  // the last fifth can be heard

private:
    TimeBar(const engine::Size& layerSize, const Palette& palette)
        : ChipBar(layerSize, palette.shape), ink_(inkOn(palette.background)) {}
    void build();

    const engine::ColorRgb ink_;
    engine::Label* score_ = nullptr;  // children
    engine::Node* body_ = nullptr;
    bool beats_ = false;
};

}  // namespace yabbel
