#pragma once

#include "shapes/model/BoardModel.h"
#include "yabbel/model/LevelPlan.h"

namespace yabbel {

namespace model = shapes::model;

// A board that is full of grown shapes. Where some are cleared, those above fall in and new ones grow at the top.
class Model : public shapes::BoardModel {
public:
    void init() override;

    void setShapeSizeRange(const SizeRange& range) { shapeSizeRange_ = range; }  // until the next init()
    model::Grid* createGrid(int width, int height, bool fill);
    model::Shape* generateShapeOnGrid(const shapes::Points& points) { return createShapeForPoints(points); }
    model::Shape* generateShapeAtCell(int x, int y);  // grows from an empty cell, as far as there is room

    void moveGapsDown(model::Shapes& moved) override;  // nothing moves once the board is full

private:
    model::Shape* dropPartAt(const muvex::IntPoint& cell);

    SizeRange shapeSizeRange_;
};

}  // namespace yabbel
