#pragma once

#include "engine/base/Ref.h"
#include "quorvel/model/board/BoardTypes.h"

namespace quorvel {

// A stage on the drawing board: the shape that is to be built, and the pieces that it falls into.
class EditorStage : public engine::Ref {
public:
    virtual void add(int x, int y, bool skip);
    virtual bool erase(int x, int y);  // false when it wasn't there
    virtual bool contains(int x, int y) const;
    const Points& getPoints() const { return points_; }
    void clearPoints();  // and the pieces
    void offset(const engine::Vec2& by);

    // Both draw from the engine's generator: after the same seed they give the same.
    virtual void generateShape(int size);                            // cells that hang together, from (0, 0) up
    virtual bool generateSmallerShapes(int maxPiece, int minPiece);  // cells; false when some had to be smaller
    virtual const std::vector<Points>& getShapes() const { return shapes_; }

    // Where the pieces lie on the board. The first one is the player's.
    virtual void clearSpawnedShapes() { spawnedShapes_.clear(); }
    virtual void addSpawnedShape(Points cells) { spawnedShapes_.push_back(std::move(cells)); }
    const std::vector<Points>& getSpawnedShapes() const { return spawnedShapes_; }
    virtual Points getBsPlacementPoints() const { return spawnedShapes_.empty() ? Points() : spawnedShapes_[0]; }
    virtual void setBlockSetPlacementOffset(int offset) { placementOffset_ = offset; }
    int getBlockSetPlacementOffset() const { return placementOffset_; }

    virtual void resetFields() { color = BlockColor::Green; }

    BlockColor color = BlockColor::Green;

private:
    Points points_;
    int placementOffset_ = 0;
    std::vector<Points> spawnedShapes_;
    std::vector<Points> shapes_;
};

}  // namespace quorvel
