#pragma once

#include "engine/math/Vec2.h"
#include "muvex/model/core/vars/AtomicRef.h"

#include <functional>

namespace muvex {

class PathPoint;

// Hears of every small segment of a path when it is laid out, well ahead of the traveller. The
// normal points to the left of the way.
class PathDistanceListener {
public:
    virtual ~PathDistanceListener() = default;
    virtual void onAdvance(float length, engine::Vec2& point, engine::Vec2& normal, PathPoint* pathPoint) = 0;
};

class PathDistanceListenerFunction : public engine::Ref, public PathDistanceListener {
public:
    using Function = std::function<void(float, engine::Vec2&, engine::Vec2&, PathPoint*)>;

    static PathDistanceListenerFunction* create(const Function& function);
    void onAdvance(float length, engine::Vec2& point, engine::Vec2& normal, PathPoint* pathPoint) override {
        function_(length, point, normal, pathPoint);
    }

private:
    Function function_;
};

}  // namespace muvex
