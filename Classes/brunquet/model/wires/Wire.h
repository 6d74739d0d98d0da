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
    void setAnchors(const engine::Vec2& anchor1, const engine::Vec2& anchor2);  // before it is hung up

    void addToWorld() override;
    void removeFromWorld() override;
    engine::Rect getWorldCoordinates() override { return area_; }  // of its anchors; once it hangs, of its links

    void cut(WireLink* link);    // the link and all balls fall; nothing happens when it has fallen already
    void disconnectObstacles();  // all balls fall
    WireObstacle* createObstacle(const WireLink& seat, float diameter);

    // The wire only forgets them.
    void removeLink(WireLink* link) { links_.eraseObject(link); }
    void removeObstacle(WireObstacle* ball) { obstacles_.eraseObject(ball); }

    engine::Vec2 getNormal() const { return (anchor2_ - anchor1_).normalized(); }  // along it, despite the name

    const engine::RefVector<WireLink>& getLinks() const { return links_; }  // from the first anchor on
    const engine::RefVector<WireObstacle>& getObstacles() const { return obstacles_; }

private:
    void generateLinks();
    void hangInHalfCircle();
    void generateObstacles();

    World* world_ = nullptr;
    engine::Vec2 anchor1_;
    engine::Vec2 anchor2_;
    engine::Rect area_;
    bool hungUp_ = false;
    engine::RefVector<WireLink> links_;
    engine::RefVector<WireObstacle> obstacles_;
};

}  // namespace brunquet::model
