#pragma once

#include "dreskel/model/islands/IslandTile.h"
#include "engine/base/Containers.h"
#include "muvex/model/entities/CollisionEntity.h"
#include "muvexparser/model/parser/ParserUtil.h"

namespace dreskel {

// A floating piece of ground: tiles to look at, and a closed chain to slide on.
class Island : public muvex::CollisionEntity, public muvex::parser::TiledWorldObject {
public:
    static int collisionCategory;

    static Island* create();
    static Island* owning(const b2Body* body);  // null when the body is something else's

    void addTile(muvex::ScreenObject* tile) override;
    void initCollisionChain(const std::vector<engine::Vec2>& points) override;

    const engine::Rect& getTiledBoundingBox() const { return tiledBoundingBox_; }

    // Indices go round the chain, also backwards. There has to be a chain.
    int getPointCount() const { return static_cast<int>(chainPoints_.size()); }
    engine::Vec2 getPointAtIndex(int index) const;
    void getNormalAtIndex(int index, engine::Vec2& out) const;  // despite the name: the way the chain runs there
    engine::Vec2 getOffsetPointAtIndex(int index, float distance) const;  // outside, when the chain runs clockwise

private:
    engine::RefVector<IslandTile> tiles_;
    std::vector<engine::Vec2> chainPoints_;
    engine::Rect tiledBoundingBox_;
};

}  // namespace dreskel
