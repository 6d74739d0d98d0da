#pragma once

#include "common/physics/OwnedBody.h"
#include "muvex/model/core/grid/ActiveGrid.h"

#include <vector>

namespace sklenta::model {

class Level;
using Points = std::vector<engine::Vec2>;

// A stretch of road, or of the narrow band beside it whose outer side is a wall.
class Polygon : public engine::Ref, public muvex::grid::active::Object {
public:
    static constexpr int NO_SIDES = -1;

    // The outline's points before the split index are its left side, the others its right side.
    static Polygon* create(Points points, bool excrusion, int splitIndex);

    const Points& getPoints() const { return points_; }
    bool isExcrusion() const { return excrusion_; }  // the road's edge, seen from the front

    // Walls are built when a car first comes near, and only switched from then on.
    void setActive(bool active) override;
    b2Body* getLeftWall() const { return leftWall_; }

    Level* level = nullptr;
    bool hasLeftWall = false;
    bool hasRightWall = false;

private:
    void createLeftWall();
    void createRightWall();
    void createWall(common::OwnedBody& wall, const Points& side);

    Points points_;
    int splitIndex_ = NO_SIDES;
    bool excrusion_ = false;
    common::OwnedBody leftWall_;
    common::OwnedBody rightWall_;
};

}  // namespace sklenta::model
