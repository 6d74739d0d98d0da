#pragma once

#include "engine/base/Containers.h"
#include "engine/math/Color.h"
#include "engine/scene/Node.h"
#include "quorvel/model/board/BoardTypes.h"
#include "quorvel/model/color/ColorPaletteManager.h"

namespace quorvel {

class SimpleGridJoinable;

// A little board in a message, on which blocks act out a rule. Its cells count from the lower left, and it turns about
// its middle.
class BoardIllustration : public engine::Node {
public:
    static constexpr float CELL = 18;  // the edge of a cell, in units

    static BoardIllustration* create(int side, const Points& holes = {});  // side in cells; holes are left out

    SimpleGridJoinable* addBlock(const engine::Vec2& cell, const engine::ColorRgb& color);
    void place(SimpleGridJoinable* block, const engine::Vec2& cell);
    engine::Vec2 getPlace(const engine::Vec2& cell) const;

    // The block runs round for ever, counter-clockwise from a lower left corner, so many steps along each side. The
    // board turns with it, so that the side where it runs always is at the top, as in play.
    void runRound(SimpleGridJoinable* block, int width, int height);

    // The colour of the piece that the player steers.
    static engine::ColorRgb getPieceColor();
    // A line or two of the level's texts, in the middle and as wide as a message's.
    static void addText(engine::Node* content, const std::string& key, int fontSize, float y,
                        int color = ColorPaletteManager::backgroundDarkColor);  // 0xRRGGBB

private:
    bool init(int side, const Points& holes);

    float middle_ = 0;  // in cells
    engine::RefVector<SimpleGridJoinable> blocks_;
};

}  // namespace quorvel
