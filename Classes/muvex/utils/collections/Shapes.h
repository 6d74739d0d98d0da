#pragma once

#include "engine/base/Ref.h"
#include "engine/math/Rect.h"

namespace muvex {

// Walks along the border of a rectangle, side by side: lights that run around a board.
// Positions are relative to the anchor, a fraction of the size; (0.5, 0.5) is the centre.
class RectShapeTranversal : public engine::Ref {
public:
    enum class Direction { Bottom = 0, Top = 1, Left = 2, Right = 3 };

    // Starts at the top left and stays on a side at its very end, turning with the next step.
    RectShapeTranversal(const engine::Size& size, const engine::Vec2& anchor, bool counterClockwise);
    explicit RectShapeTranversal(bool stayAtSideEnd);  // `reset` gives it a size

    virtual void reset();
    virtual void reset(const engine::Size& size, const engine::Vec2& anchor, bool counterClockwise);

    virtual void advance(float distance);
    virtual engine::Vec2 getPosition() const { return position_; }
    virtual float getLength(float inset) const;  // of the whole way round

    // Goes to the border point nearest to this one; the position follows with the next `advance`.
    virtual void setClosestPoint(engine::Vec2 point);
    virtual int getClosestSide(engine::Vec2 point) const;  // 0 left, 1 right, 2 top, 3 bottom

    virtual engine::Vec2 getCurrentDirectionNormal() const { return getDirectionNormal(direction_); }
    // In the clockwise walk this points from the current side into the rectangle.
    virtual engine::Vec2 getNextDirectionNormal() const { return getDirectionNormal(getNextDirection(direction_)); }
    virtual engine::Vec2 getDirectionNormal(Direction direction) const;
    virtual Direction getNextDirection(Direction direction) const;
    engine::Vec2 getCorner(Direction direction) const;  // where the side begins

private:
    engine::Vec2 anchor_;
    engine::Size size_;
    bool stayAtSideEnd_ = true;
    float distance_ = 0;  // along the current side
    Direction direction_ = Direction::Top;
    engine::Vec2 position_;
    engine::Vec2 sideStart_;
    bool counterClockwise_ = false;
};

}  // namespace muvex
