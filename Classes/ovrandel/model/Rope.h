#pragma once

#include "engine/scene/Sprite.h"
#include "ovrandel/model/RopePivot.h"

#include <vector>

namespace ovrandel::model {

// The rope's fixed start or one of its bends, with the straight piece that leads on from it.
struct RopePoint {
    engine::Vec2 position;
    engine::Vec2 backPosition;         // where the piece begins: a little early, so that a bend has no gap
    const RopePivot* pivot = nullptr;  // none at the start
    engine::RefPtr<engine::Sprite> segment = nullptr;
};

// A taut rope from a fixed start to a free end. It bends around the pegs that get in its way, and comes off them when
// the end goes back. No physics, only geometry.
class Rope : public engine::Ref {
public:
    static constexpr float THICKNESS = 5;

    static Rope* create(engine::Node* layer, const engine::Vec2& start);  // and shows it
    void addPivot(RopePivot* pivot) { pivots_.pushBack(pivot); }

    void setEndPosition(const engine::Vec2& end);  // undoes one bend at most, and adds one at most
    const std::vector<RopePoint>& getPoints() const { return points_; }

private:
    void setStartPosition(const engine::Vec2& start);
    bool tryRemoveLastPoint();
    bool tryAddNewPoint();
    void createSprite();  // for the last point
    void updateView();

    engine::RefPtr<engine::Node> layer_;
    engine::RefVector<RopePivot> pivots_;
    std::vector<RopePoint> points_;
    engine::Vec2 endPosition_;
    engine::Size segmentSize_;  // of the picture
};

}  // namespace ovrandel::model
