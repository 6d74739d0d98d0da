#pragma once

#include "muvex/model/core/vars/Generator.h"
#include "shapes/model/BoardModel.h"

namespace fennoway {

namespace model = shapes::model;
using shapes::Points;

// The quilt and its patches: new ones appear in the top rows, all fall as rigid bodies, and full rows are cut out.
class Model : public shapes::BoardModel {
public:
    void init() override;  // with a new seed
    void destroy() override;
    void setRandomGeneratorSeed(int seed);

    // --- The board ---
    model::Grid* createGrid(int width, int height, bool withGridShapes);
    model::Shape* generateGridShapeAtCell(int x, int y);  // a tile
    void generateShapeOnGrid(const Points& points);       // in play, but listed with the tiles
    void mergeShapes(model::Shapes& merged) override { mergeSmallShapes(gridShapes_, merged); }

    // --- New shapes. They wait where they have appeared until the next drop. ---
    void spawnTopShapes();  // two tries; each fails when its place is taken
    model::Shape* spawnCustomShape(const Points& points);
    // These two are not on the board yet.
    static model::Shape* generateShape(const Points& points) { return model::Shape::create(points); }
    model::Shape* generateSpawnShape();
    bool tryPlaceShapeOnTop(model::Shape* shape);
    const model::Shapes& getTopShapes() const { return topShapes_; }
    void clearTopShapes() { topShapes_.clear(); }

    // --- Moving. A step is one cell along one axis. ---
    bool canMove(const model::Shape* shape, const muvex::IntPoint& step) const;
    bool move(model::Shape* shape, const muvex::IntPoint& step);
    std::vector<int> dropShapes();  // until nothing falls; how many rows each of getShapes() has fallen

    // --- Clearing ---
    std::vector<int> findFullRows() const;           // from the bottom
    void splitShape(const Points& points) override;  // leaves a shape alone when all of it is named
    void cutOutRow(int y);                           // each of its cells becomes a shape of its own
    void removeRow(int y);                           // one that is cut out

private:
    model::Shapes topShapes_;
    model::Shapes gridShapes_;
    engine::RefPtr<muvex::random::Generator> randomGenerator_;
};

}  // namespace fennoway
