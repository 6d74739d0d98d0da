#pragma once

#include "common/joinable/BooleanMask.h"
#include "common/joinable/GridJoinableJoiningContext.h"
#include "engine/math/Vec2.h"

#include <array>
#include <functional>

namespace common {

// Counts the joined ones among the three neighbours round one corner of a block.
struct GridJoinableCornerMask {
    // One more, or one less. True when that closes the corner, or opens it.
    bool set(bool joined) { return joined ? ++count == 3 : count-- == 3; }
    bool get() const { return count == 3; }
    void clear() { count = 0; }
    bool isBeside(int dx, int dy) const { return (dx == 0 || dx == x - 1) && (dy == 0 || dy == y - 1); }

    int x;  // 0 or 2, among the nine cells round the block
    int y;
    int count = 0;
};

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

    // False, and nothing happens, unless both are there and neighbours.
    static bool tryJoin(GridJoinable* a, GridJoinable* b, Context* context);
    static bool tryUnjoin(GridJoinable* a, GridJoinable* b);  // the joints stay on the screen until a redraw
    static bool isJoinable(const GridJoinable* a, const GridJoinable* b, bool sidesOnly);

    void setCreationFunction(CornerFunction corner, SideFunction side);
    virtual const engine::Vec2& getGridPosition() const = 0;

    // This block's half of a join.
    virtual void createSideJoint(int dx, int dy, Context* context);
    virtual void destroySideJoint(int dx, int dy);

    // Draw every joint that the joins call for.
    void refreshSides(Context* context);
    void refreshCorners(Context* context);

    // These draw nothing, and only clearJoinMask() changes what the corners have counted.
    static int getJointKey(int dx, int dy);
    bool getJointFlag(int dx, int dy) const { return joinMask_.get(getJointKey(dx, dy)); }
    bool setJointFlag(int dx, int dy, bool value) { return joinMask_.set(getJointKey(dx, dy), value); }
    virtual const BooleanMask& getJoinMask() const { return joinMask_; }
    virtual void setJoinMask(const BooleanMask& mask) { joinMask_ = mask; }
    virtual void clearJoinMask();

protected:
    ~GridJoinable() = default;

    virtual void _createSideJoint(int dx, int dy, Context* context);
    virtual void _createCornerJoint(int dx, int dy, Context* context);

private:
    std::array<GridJoinableCornerMask, 4> cornerMasks_{{{0, 0}, {2, 0}, {2, 2}, {0, 2}}};
    CornerFunction cornerJointFunction_;
    SideFunction sideJointFunction_;
    BooleanMask joinMask_;
};

}  // namespace common
