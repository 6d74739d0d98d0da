#pragma once

#include "engine/math/Vec2.h"

#include <array>
#include <cstdint>
#include <functional>

namespace engine {
class RenderTexture;
class SpriteBatch;
}  // namespace engine

namespace quorvel {

class GridJoinableJoiningContext;

// Which of the nine cells around and including one have been joined with it: one bit each.
class BooleanMask {
public:
    static int createKey();  // a fresh bit; there are 30

    bool set(int key, bool on);  // bits only ever come; true when this one is new
    bool get(int key) const { return (value_ & key) == key; }
    int getMaskValue() const { return value_; }

private:
    int value_ = 0;
};

// A square picture that grows together with its neighbours into one shape: a piece towards each joined side, and one
// into each corner whose three neighbours are all joined. Pieces are drawn once and never taken back.
class GridJoinable {
public:
    // Steps (dx, dy) go to the neighbour, each −1 to 1; angles in degrees clockwise.
    using CreateCorner = std::function<void(int dx, int dy, float angle, GridJoinableJoiningContext* context)>;
    using CreateSide = std::function<void(int dx, int dy, float angle, const engine::Vec2& direction,
                                          GridJoinableJoiningContext* context)>;

    // Joins two that are neighbours, also diagonal ones. False when they aren't.
    static bool tryJoin(GridJoinable* a, GridJoinable* b, GridJoinableJoiningContext* context);
    static bool isJoinable(const GridJoinable* a, const GridJoinable* b, bool sidesOnly);

    virtual engine::Vec2 getGridPosition() const = 0;  // whole cells
    virtual void redraw(bool refreshJoints) = 0;

    virtual void createSideJoint(int dx, int dy, GridJoinableJoiningContext* context);

    // A copied mask keeps joints towards those neighbours from being drawn again.
    virtual void setJoinMask(const BooleanMask& mask);
    virtual const BooleanMask& getJoinMask() const { return joined_; }
    bool getJointFlag(int x, int y) const { return joined_.get(getJointKey(x, y)); }  // x, y: 0 to 2, itself at (1, 1)
    bool setJointFlag(int x, int y, bool on) { return joined_.set(getJointKey(x, y), on); }
    static int getJointKey(int x, int y);

    // How the pieces are drawn. Both are needed before the first join.
    void setCreationFunction(CreateCorner corner, CreateSide side);
    static CreateCorner getCreateCornerJointFunction(engine::SpriteBatch* batch, bool use64Art);
    static CreateSide getCreateSideJointFunction(engine::SpriteBatch* batch, bool use64Art);
    static CreateCorner getCreateCornerJointFunction(engine::RenderTexture* texture);
    static CreateSide getCreateSideJointFunction(engine::RenderTexture* texture);

protected:
    ~GridJoinable() = default;

    virtual void _createSideJoint(int dx, int dy, GridJoinableJoiningContext* context);
    virtual void _createCornerJoint(int dx, int dy, GridJoinableJoiningContext* context);

private:
    BooleanMask joined_;
    std::array<std::uint8_t, 4> cornerCounts_{};  // joined neighbours that touch each corner
    CreateCorner createCorner_;
    CreateSide createSide_;
};

}  // namespace quorvel
