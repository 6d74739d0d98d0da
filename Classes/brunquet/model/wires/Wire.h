#pragma once

#include "brunquet/model/wires/WirePiece.h"
#include "engine/base/Containers.h"
#include "muvex/model/core/world/WorldGrid.h"

namespace brunquet::model {

// A chain between two cells, with balls riding on it. It is hung up when it first comes into the window, and is gone
// for good once it has left it.
class Wire : public engine::Ref, public muvex::WorldGridObject {
public:
    static Wire* create(World& world, const engine::Vec2& anchor1, const engine::Vec2& anchor2);

    void addToWorld() override;
    void removeFromWorld() override;
    engine::Rect getWorldCoordinates() override;

    void cut(WireLink* link);  // the link and all balls fall; nothing happens when it has fallen already

    const engine::RefVector<WireLink>& getLinks() const { return links_; }  // from the first anchor on
    const engine::RefVector<WireObstacle>& getObstacles() const { return obstacles_; }

private:
    void generateLinks();
    void hangInHalfCircle();
    void generateObstacles();
    void disconnectObstacles();

    World* world_ = nullptr;
    engine::Vec2 anchor1_;
    engine::Vec2 anchor2_;
    bool hungUp_ = false;
    engine::RefVector<WireLink> links_;
    engine::RefVector<WireObstacle> obstacles_;
};

}  // namespace brunquet::model
