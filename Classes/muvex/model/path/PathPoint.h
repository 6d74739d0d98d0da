#pragma once

#include "engine/base/Ref.h"
#include "engine/math/Vec2.h"

#include <vector>

namespace muvex {

class PathPointAware;

// One piece of a path: at first a straight line, later a curve. Its first vertex is where the
// traveller is.
class PathPoint : public engine::Ref {
public:
    static PathPoint* create(int sequence);
    ~PathPoint() override;

    virtual void init(int sequence) { sequence_ = sequence; }
    virtual int getSequence() { return sequence_; }  // counted from 0 along the path

    float advance(float distance);  // returns what is left when the piece ends
    float advancePoint();           // to the next vertex; returns the way, 0 at the end of the piece
    engine::Vec2 getMidpoint() const { return start + (end - start) * 0.5f; }

    // Things that stand on this piece and are told when the path drops it. They are not held.
    virtual void addObject(PathPointAware* object);
    virtual void removeObject(PathPointAware* object, bool notify);
    virtual void removeObjects();

    std::vector<engine::Vec2> vertices;
    engine::Vec2 start;
    engine::Vec2 end;
    engine::Vec2 anchor;  // where the present segment began

private:
    std::vector<PathPointAware*> objects_;
    int sequence_ = 0;
};

}  // namespace muvex
