#pragma once

#include "engine/base/Ref.h"

namespace common {

class GridJoinable;

// Goes along with one round of joining or redrawing: create it, join or redraw, finish() it.
class GridJoinableJoiningContext : public engine::Ref {
public:
    virtual void finish() = 0;
    virtual void add(GridJoinable* joinable) = 0;

    const bool animated;  // new joints slide or fade in

protected:
    explicit GridJoinableJoiningContext(bool animated) : animated(animated) {}
};

}  // namespace common
