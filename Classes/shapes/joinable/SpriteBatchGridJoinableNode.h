#pragma once

#include "shapes/joinable/GridJoinableNode.h"

#include <array>

namespace engine {
class SpriteBatch;
}

namespace shapes {

// The block that every shape is made of: a body and its joints, frames of the sheet "spritesheet/block0". Its colour
// tints these and not what a game adds to it, such as a suit; its opacity reaches everything. The node is two cells
// wide, with the picture in its middle.
class SpriteBatchGridJoinableNode : public GridJoinableNode {
public:
    static SpriteBatchGridJoinableNode* create(const BlockStyle& style = {});

    engine::Node* getOptimizedNode() override { return this; }
    engine::SpriteBatch* getTopSpriteBatchNode() const { return batchNode_; }
    void resetDisplay() override;
    void onDisplayedColorChanged() override;

    // Marks for checking the joins by eye. i is 0 on the left and 1 on the right, j 0 below and 1 above.
    void refreshCornerSprites();
    void setCornerSpriteVisible(int i, int j, bool visible);

private:
    explicit SpriteBatchGridJoinableNode(const BlockStyle& style) : style_(style) {}
    bool init() override;

    BlockStyle style_;
    engine::SpriteBatch* batchNode_ = nullptr;  // a child
    std::array<engine::RefPtr<engine::Node>, 4> cornerMarks_;
};

}  // namespace shapes
