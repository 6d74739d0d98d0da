#pragma once

#include "engine/base/Ref.h"
#include "engine/math/Vec2.h"
#include "muvex/model/core/vars/Range.h"

#include <vector>

namespace muvex {

class Path;

// A round thing beside the path.
class PathCircleObject {
public:
    virtual ~PathCircleObject() = default;
    virtual float getRadius() = 0;
    virtual engine::Vec2 getPosition() = 0;
};

// Places circles along a path at random gaps and offsets, without overlap. When advance() says true,
// make the circle at lastPosition with lastRadius and add it.
class PathCircleObjectGenerator : public engine::Ref {
public:
    explicit PathCircleObjectGenerator(Path* path) : path_(path) {}

    void setParameters(const Range<float>& radius, const Range<float>& gap, const Range<float>& offset);
    void setNext();
    bool advance(float length, const engine::Vec2& point, const engine::Vec2& normal);
    void addObject(PathCircleObject* object);
    void removeObject(PathCircleObject* object);
    Path* getPath() const { return path_; }

    float lastRadius = 0;
    engine::Vec2 lastPosition;

private:
    std::vector<PathCircleObject*> objects_;
    Path* path_;
    float radius_ = 0;  // of the next circle
    float offset_ = 0;  // its distance from the path, along the normal
    float accumulated_ = 0;
    float gap_ = 0;
    Range<float> radiusRange_;
    Range<float> gapRange_;
    Range<float> offsetRange_;
};

// Places points along a path at a constant spacing.
class PathConstantGenerator : public engine::Ref {
public:
    void setParameters(float spacing) { spacing_ = spacing; }
    bool advance(float length, const engine::Vec2& point, const engine::Vec2& normal);  // true: at lastPosition

    engine::Vec2 lastPosition;

private:
    float accumulated_ = 0;
    float spacing_ = 0;
};

}  // namespace muvex
