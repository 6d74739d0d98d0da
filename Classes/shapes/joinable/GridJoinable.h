#pragma once

#include "engine/math/Vec2.h"
#include "shapes/joinable/BooleanMask.h"
#include "shapes/joinable/GridJoinableJoiningContext.h"

#include <functional>

namespace shapes {

// A block that knows which of its eight neighbours belong to the same body. It bridges the gap to each joined edge
// neighbour, and fills a corner's notch once all three neighbours round that corner are joined. What these joints
// look like is up to its creation functions. Offsets dx and dy run from -1 to 1, with y up.
class GridJoinable {
public:
    using Context = GridJoinableJoiningContext;
    // The angle turns a picture of the right side, or of the lower right corner, into place: degrees clockwise.
    using CornerFunction = std::function<void(int dx, int dy, float angle, Context* context)>;
    using SideFunction =
        std::function<void(int dx, int dy, float angle, const engine::Vec2& direction, Context* context)>;

    virtual ~GridJoinable() = default;

    // False, and nothing happens, unless both are there and neighbours.
    static bool tryJoin(GridJoinable* a, GridJoinable* b, Context* context);
    static bool tryUnjoin(GridJoinable* a, GridJoinable* b);  // the joints stay on the screen until redraw()
    static bool isJoinable(const GridJoinable* a, const GridJoinable* b, bool sidesOnly);

    void setCreationFunction(CornerFunction corner, SideFunction side);
    virtual const engine::Vec2& getGridPosition() const = 0;
    virtual void redraw(Context* context) = 0;

    // This block's half of a join.
    void createSideJoint(int dx, int dy, Context* context);
    void destroySideJoint(int dx, int dy) { setJointFlag(dx, dy, false); }

    // Draw every joint that the joins call for.
    void refreshSides(Context* context);
    void refreshCorners(Context* context);

    // These draw nothing.
    static int getJointKey(int dx, int dy);
    bool getJointFlag(int dx, int dy) const { return joinMask_.get(getJointKey(dx, dy)); }
    bool setJointFlag(int dx, int dy, bool value) { return joinMask_.set(getJointKey(dx, dy), value); }
    const BooleanMask& getJoinMask() const { return joinMask_; }
    void setJoinMask(const BooleanMask& mask) { joinMask_ = mask; }
    void clearJoinMask() { joinMask_.clear(); }

private:
    struct Joint;
    void drawSide(const Joint& side, Context* context);
    void drawCornerIfClosed(const Joint& corner, Context* context);

    static const Joint SIDES[4];
    static const Joint CORNERS[4];

    CornerFunction cornerJointFunction_;
    SideFunction sideJointFunction_;
    BooleanMask joinMask_;
};

}  // namespace shapes
