#pragma once

#include "brunquet/model/World.h"
#include "common/physics/OwnedBody.h"
#include "muvex/model/core/world/WorldGrid.h"

namespace brunquet::model {

// One straight stretch of the border between open cells and blocks.
class Wall : public engine::Ref, public muvex::WorldGridObject {
public:
    // The start is the lower or left end; the normal points from the open side into the blocks.
    static Wall* create(World& world, const engine::Vec2& start, const engine::Vec2& end,
                        const muvex::IntPoint& normal);

    void addToWorld() override;
    void removeFromWorld() override { body_.destroy(); }
    engine::Rect getWorldCoordinates() override;

    engine::Vec2 start;
    engine::Vec2 end;
    muvex::IntPoint normal;

private:
    World* world_ = nullptr;
    common::OwnedBody body_;
};

}  // namespace brunquet::model
