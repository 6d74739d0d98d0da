#pragma once

#include "muvex/model/core/vars/Cancellable.h"
#include "sklenta/model/World.h"
#include "sklenta/model/levels/Collectible.h"
#include "sklenta/model/levels/GridObject.h"
#include "sklenta/model/levels/LevelCamera.h"
#include "sklenta/model/levels/PathGenerators.h"
#include "sklenta/model/road/Path.h"

namespace sklenta::model {

// A mark beside the inside of a bend.
struct TurnControlPoint {
    engine::Vec2 point;
    bool left = false;
    int turnIndex = 0;
};

// One stretch of the road, with its walls, coins and texts. Only what lies in a car's window is awake.
class Level : public engine::Ref, public muvex::grid::movable::CellProvider {
public:
    static constexpr float pathWidth = 45;  // from the middle of the road to its edge

    struct Place {
        engine::Vec2 start;
        engine::Vec2 direction{1, 0};
        bool reverse = false;  // the road ends there instead
    };

    static Level* create(World& world, const LevelPathGenerator& generator, const Place& place);
    void destroy();  // takes everything off the road, and the road itself

    int id = 0;  // picks the colours
    float speedMultiplier = 1;
    int getForegroundColor() const;  // 0xRRGGBB: the road
    int getBackgroundColor() const;  // what is written on it

    World& getWorld() const { return world_; }
    common::PathPositionIterator* getCursor() const { return cursor_; }  // for placing things along the middle
    const std::vector<TurnControlPoint>& getTurnControlPoints() const { return turnControlPoints_; }

    // `position` goes from 0 to 1 across the road.
    Collectible* addCollectible(const engine::Vec2& point, const engine::Vec2& across, float position);
    void removeCollectible(Collectible* coin);
    void generateCollectibles() {}  // none come by themselves: supervisors place them

    GridObject* createGridObject(GridObject::Settings settings);
    void addGridObject(GridObject* object);
    void removeGridObject(GridObject* object);

    std::unique_ptr<LevelCamera> createCamera(const engine::Size& viewSize);
    void leaseCell(int x, int y) override;
    void unleaseCell(int x, int y) override;
    // Wakes what lies along a line, until the handle is cancelled. Null when the line crosses no cell.
    muvex::Cancellable* leaseCellsForRayCast(const engine::Vec2& from, const engine::Vec2& to);

private:
    explicit Level(World& world) : world_(world) {}
    void createPolygons(const Points& centreLine);
    void createGrid();
    std::vector<Polygon*> roadPolygons() const;

    World& world_;
    std::vector<PathPiece> road_;
    std::vector<PathPiece> leftBand_;
    std::vector<PathPiece> rightBand_;
    std::vector<TurnControlPoint> turnControlPoints_;  // in the order of the turns
    engine::RefVector<Collectible> collectibles_;
    engine::RefVector<GridObject> gridObjects_;
    engine::RefPtr<common::PathPositionIterator> cursor_;
    engine::RefPtr<muvex::grid::active::Grid> grid_;  // null once it is destroyed
};

}  // namespace sklenta::model
