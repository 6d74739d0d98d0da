#pragma once

#include "muvex/model/core/loop/MainGameLoop.h"
#include "shapes/model/Grid.h"

namespace shapes {

// A board and the shapes on it: how they leave, split and merge. How they come to be there is each game's own.
// One object serves level after level: init(), createGrid(), play, destroy().
class BoardModel : public engine::Ref {
public:
    ~BoardModel() override;

    virtual void init();  // starts the level's loop and hands it to the node builder for its next updatable
    virtual void destroy();

    model::Grid* createGrid(int width, int height);  // empty
    void increaseGridSize(int columns, int rows);    // to the right and upwards; tiles are left behind

    model::Grid* getGrid() const { return grid_; }                  // null outside a level
    const model::Shapes& getShapes() const { return shapes_; }      // in the order in which they joined
    muvex::MainGameLoop* getMainGameLoop() const { return loop_; }  // null outside a level
    model::Shape* getShapeAt(const muvex::IntPoint& at) const;      // null for an empty cell, and off the board

    // A new shape takes these cells, whatever they held. Null without points.
    model::Shape* createShapeForPoints(const Points& points);
    // It stays alive to the end of the frame, without points.
    void removeShape(model::Shape* shape);
    // The points, all of one shape, become a new shape, and so does each connected rest. The old one is removed.
    virtual void splitShape(const Points& points);
    // Each shape of one or two blocks goes into its smallest neighbour, and is added to `merged` with its points.
    virtual void mergeShapes(model::Shapes& merged) { mergeSmallShapes(shapes_, merged); }
    // One row's worth of refilling, on a board that does so. `moved` gets what fell or is new.
    virtual void moveGapsDown(model::Shapes& /*moved*/) {}

    void addPointsAround(int x, int y, Points& out) const;  // those on the board
    // The cells of the shape at `start` that are connected to it.
    void getPointsOfSameShapeForCell(const muvex::IntPoint& start, Points& out) const;
    // The same as far as they have an empty cell below their column; none when `start` hasn't.
    void getAllAdjescentPointsThatCanMoveDownTogether(const muvex::IntPoint& start, Points& out) const;
    // One for each column, from the left.
    static Points findBottomPointsOfShape(const model::Shape* shape);
    static Points findUpperPointsOfShape(const model::Shape* shape);

protected:
    void occupy(const Points& points, model::Shape* shape);  // null empties the cells
    void mergeSmallShapes(model::Shapes& among, model::Shapes& merged);

    model::Shapes shapes_;

private:
    void floodFill(const muvex::IntPoint& start, Points& out,
                   const std::function<bool(const muvex::IntPoint&)>& spreadsTo) const;
    model::Shape* findSmallestNeighbour(const model::Shape* shape) const;
    void dropLoop();

    engine::RefPtr<model::Grid> grid_;
    engine::RefPtr<muvex::MainGameLoop> loop_;
};

}  // namespace shapes
