#pragma once

#include "common/path/PathPositionIterator.h"
#include "muvex/model/core/grid/MovableGrid.h"

namespace sklenta::model {

class Level;

// One car's window on one level: what lies in it is awake. It also knows how far along the level the car is.
class LevelCamera {
public:
    LevelCamera(Level* level, const engine::Size& size);
    ~LevelCamera();

    engine::Vec2 getCenter() const { return window_->getCenter(); }
    void setCenter(const engine::Vec2& centre) { window_->setCenter(centre); }

    Level* getLevel() const { return level_; }
    common::PathPositionIterator* getCursor() const { return cursor_; }

private:
    engine::RefPtr<Level> level_;  // outlives the window, which gives its cells back when it goes
    engine::RefPtr<common::PathPositionIterator> cursor_;
    engine::RefPtr<muvex::grid::movable::Grid> window_;
};

}  // namespace sklenta::model
