#pragma once

#include "engine/scene/RenderTexture.h"
#include "engine/scene/SpriteBatch.h"
#include "quorvel/model/board/block/GridJoinable.h"

namespace quorvel {

// Draws one block and the joints to its neighbours.
class DisplayBlockNode : public engine::Node {
public:
    virtual void setGridJoinable(GridJoinable* joinable) { joinable_ = joinable; }
    virtual engine::Node* getOptimizedNode() = 0;  // what is put on stage
    virtual void resetDisplay() = 0;               // the plain block again, without joints

protected:
    GridJoinable* joinable_ = nullptr;  // whose node this is
};

// From the sheet of block pictures: one batch for the block and its joints.
class SpriteBatchDisplayBlockNode : public DisplayBlockNode {
public:
    static constexpr float SCALE = 1.02f;  // cells overlap a little, which hides the seams

    static SpriteBatchDisplayBlockNode* create(bool use64Art);  // without init()
    bool init() override;

    engine::Node* getOptimizedNode() override { return this; }
    void resetDisplay() override;
    engine::SpriteBatch* getTopSpriteBatchNode() const { return batch_; }

private:
    explicit SpriteBatchDisplayBlockNode(bool use64Art) : use64Art_(use64Art) {}

    const bool use64Art_;  // the small pictures as they are, else the large ones at half size
    engine::RefPtr<engine::SpriteBatch> batch_;
};

// Baked into a texture of its own, for blocks that are shown large or long. This node only carries the colour.
class RenderTextureDisplayBlockNode : public DisplayBlockNode {
public:
    static RenderTextureDisplayBlockNode* create();  // without init()
    bool init() override;

    void setColor(const engine::ColorRgb& color) override;
    engine::Node* getOptimizedNode() override { return texture_; }
    void resetDisplay() override;
    virtual engine::RenderTexture* createRenderTexture();

private:
    engine::RefPtr<engine::RenderTexture> texture_;
};

// A block without joints and without colour, in place of whatever the texture shows.
void drawPlainBlock(engine::RenderTexture* texture);

}  // namespace quorvel
