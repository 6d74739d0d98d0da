#pragma once

#include "engine/scene/RenderTexture.h"
#include "quorvel/model/board/block/GridJoinable.h"

namespace quorvel {

// The picture of a block without the block: cells that hints draw over the board. Set its place, then call init() and
// add the render texture to a parent.
class SimpleGridJoinable : public engine::Ref, public GridJoinable {
public:
    static SimpleGridJoinable* create();  // without init()
    virtual bool init();

    void setGridPosition(const engine::Vec2& cell) { cell_ = cell; }
    const engine::Vec2& getGridPosition() const override { return cell_; }
    void redraw(bool refreshJoints) override;  // the plain block again, without joints
    engine::RenderTexture* getRenderTexture() const { return texture_; }

private:
    engine::RefPtr<engine::RenderTexture> texture_;
    engine::Vec2 cell_;
};

}  // namespace quorvel
