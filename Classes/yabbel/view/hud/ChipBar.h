#pragma once

#include "engine/scene/Node.h"

#include <string>

namespace yabbel {

// A bar above the board that time empties and cleared blocks fill: each flies up to it as a chip. The node covers
// the board's layer.
class ChipBar : public engine::Node {
public:
    float getFill() const { return fill_; }                 // 0 to 1
    void addFill(float amount);                             // may be negative
    void throwChip(const engine::Vec2& from, float worth);  // it counts when it arrives
    void dropChips();                                       // those in flight never arrive
    // How it is filled, for so many seconds below the board.
    void showRules(const std::string& words, const engine::ColorRgb& ink, float boardBottom, float seconds);

protected:
    ChipBar(const engine::Size& layerSize, const engine::ColorRgb& color);

    // The picture is at its full width, anchored at its left end, which lies at `start` of this node.
    void setStrip(engine::Node* strip, const engine::Vec2& start, float fill);

    engine::Vec2 getStripEnd() const;

    const engine::ColorRgb color_;

private:
    engine::Node* strip_ = nullptr;  // below this node
    engine::Vec2 start_;
    float fullScale_ = 1;
    float fill_ = 0;
};

}  // namespace yabbel
