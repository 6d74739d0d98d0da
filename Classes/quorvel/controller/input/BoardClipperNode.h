#pragma once

#include "engine/base/Containers.h"
#include "engine/math/Vec2.h"
#include "engine/scene/ClippingNode.h"
#include "engine/scene/Sprite.h"
#include "muvex/model/core/vars/AtomicRef.h"
#include "quorvel/view/effects/BlockGridLineIterator.h"

namespace quorvel {

class MainGameBoard;

// Shows its contents only over cells of the board that can be seen, along lines that are given anew each frame.
class BoardClipperNode : public engine::Ref {
public:
    ~BoardClipperNode() override;
    virtual bool init();
    virtual void setGameBoard(MainGameBoard* board);  // null takes it off the board
    virtual void addStencilNodesForLineOnBoard(const engine::Vec2& from, const engine::Vec2& to);  // cells
    virtual void clearStencilNodes();

    engine::ClippingNode* getClippingNode() const { return clippingNode_; }

private:
    muvex::AtomicRef<BlockGridLineIterator*> line_;
    muvex::AtomicRef<engine::ClippingNode*> clippingNode_;
    muvex::AtomicRef<engine::Node*> stencil_;
    engine::RefVector<engine::Sprite> stamps_;
};

}  // namespace quorvel
