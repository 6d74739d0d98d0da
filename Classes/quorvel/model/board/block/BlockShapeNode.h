#pragma once

#include "engine/scene/Node.h"
#include "quorvel/model/board/block/DisplayBlock.h"

namespace quorvel {

// A shape of joined blocks outside the board: on messages, on the completion screen. Wide shapes stand upright.
class BlockShapeNode : public engine::Node {
public:
    static BlockShapeNode* create(const Points& points, BlockColor color, bool renderTexture, bool use64Art);
    virtual bool init(const Points& points, BlockColor color, bool renderTexture, bool use64Art);
    using engine::Node::init;

    const engine::RefVector<DisplayBlock>& getBlocks() const { return blocks_; }  // in the order of the points
    virtual Points getPoints() const;

    // The shape grows; what was there stays where it is on the screen.
    virtual void addPoints(const Points& points);
    virtual void addPoint(const engine::Vec2& point);  // neither placed nor joined yet
    virtual engine::Size calculateSize() const;

private:
    void addBlock(const engine::Vec2& cell, BlockColor color);
    BlockList blockList() const;
    void joinAll();

    engine::RefVector<DisplayBlock> blocks_;
    bool renderTexture_ = false;
    bool use64Art_ = false;
};

}  // namespace quorvel
