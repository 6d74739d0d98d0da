#pragma once

#include "yabbel/view/hud/ChipBar.h"

namespace yabbel {

// The way from this level's number to the next one's. It begins empty.
class LevelBar : public ChipBar {
public:
    static constexpr float FULL = 0.95f;  // or nearly: from there on each match wins

    static LevelBar* create(const engine::Size& layerSize, const engine::ColorRgb& color, int levelIndex);

    void drain(float amount);  // one sees it trickle away; once full, it waits for the match that wins
    void complete();           // the next level's chip takes the colour, and the bar is full

private:
    using ChipBar::ChipBar;
    void build(int levelIndex);
    engine::Node* addNumberChip(int number, int side, const engine::ColorRgb& color);

    engine::Node* track_ = nullptr;  // children
    engine::Node* nextChip_ = nullptr;
    float drained_ = 0;  // since the last crumb
};

}  // namespace yabbel
