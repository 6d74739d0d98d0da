/*
 * Checks three kinds of grid: one that switches objects on with their cells, a sliding window that
 * leases cells from a provider, and a world grid whose monitor brings objects into play and out
 * again. Lamp, Level and Island note the calls they get; the tests switch cells or move a window
 * and then read those notes. The pool shares ownership of the grids, so a grid may outlive the
 * reference in the test until the pool is drained.
 */
#include "engine/base/AutoreleasePool.h"
#include "muvex/model/core/grid/ActiveGrid.h"
#include "muvex/model/core/grid/MovableGrid.h"
#include "muvex/model/core/world/WorldGridMonitor.h"
#include "tests/ErrorLines.h"

#include <gmock/gmock.h>

using namespace muvex;
using engine::Rect;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::UnorderedElementsAre;

namespace {

struct GridsTest : testing::Test {
    // Runs after the members of a derived fixture are gone, and gives up the references the pool
    // still holds.
    ~GridsTest() override { engine::AutoreleasePool::drain(); }
};

struct Lamp : grid::active::Object {
    void setActive(bool active) override {
        on = active;
        // Counts calls rather than real changes, so a needless second call with the same state is
        // noticed too.
        ++changes;
    }
    bool on = false;
    int changes = 0;
};

// The cells that the window holds at present.
struct Level : grid::movable::CellProvider {
    // A set refuses duplicates, so leasing a cell that is already held fails here, as does giving
    // back one that isn't held below.
    void leaseCell(int x, int y) override { EXPECT_TRUE(leased.insert({x, y}).second) << x << ", " << y; }
    void unleaseCell(int x, int y) override { EXPECT_EQ(leased.erase({x, y}), 1u) << x << ", " << y; }
    std::set<IntPoint> leased;
};

}  // namespace

TEST_F(GridsTest, ALampIsOnWhileAnyOfItsCellsIsActive) {
    const AtomicRef<grid::active::Grid*> grid = grid::active::Grid::create(100, Rect(-250, 0, 500, 300));
    EXPECT_EQ(grid->convertToGrid(engine::Vec2(-250, 0)), IntPoint(0, 0));
    // The rectangle holds 500 / 100 = 5 by 300 / 100 = 3 cells, yet column 6 and row 4 are still
    // accepted: the grid reaches a little past it.
    EXPECT_TRUE(grid->isWithinBounds(6, 4));
    EXPECT_FALSE(grid->isWithinBounds(7, 4));

    Lamp lamp, late;
    std::vector<IntPoint> cells;
    // The right edge, x = 100, lies on the border of two cells and counts for both, hence columns
    // 0 and 1.
    grid->add(&lamp, Rect(0, 0, 100, 50));
    grid->getCells(&lamp, cells);
    EXPECT_THAT(cells, UnorderedElementsAre(IntPoint(0, 0), IntPoint(1, 0)));

    grid->setCellActive(0, 0, true);
    grid->setCellActive(1, 0, true);
    grid->setCellActive(0, 0, false);
    EXPECT_TRUE(lamp.on);
    grid->add(&late, {150, 50}, 10);
    EXPECT_TRUE(late.on) << "its cell is active already";
    grid->setCellActive(1, 0, false);
    EXPECT_FALSE(lamp.on || late.on);
    // One call when the first of the two cells became active, one when the last went out; the
    // steps between made none.
    EXPECT_EQ(lamp.changes, 2);
    grid->setCellActive(99, 99, true);  // outside

    grid->setCellActive(1, 0, true);
    // Cell (1, 0) is active at this point, so removal itself has to switch the lamp off.
    grid->remove(&lamp);
    EXPECT_FALSE(lamp.on);
    grid->setCellActive(0, 0, true);
    EXPECT_FALSE(lamp.on);
}

TEST_F(GridsTest, APolygonCoversTheCellsOfItsEdgesAndItsInside) {
    const AtomicRef<grid::active::Grid*> grid = grid::active::Grid::create(10, Rect(0, 0, 100, 100));
    Lamp ring;
    grid->add(&ring, {{5, 5}, {45, 5}, {45, 45}, {5, 45}});
    std::vector<IntPoint> cells;
    grid->getCells(&ring, cells);
    // Corners at 5 and 45 span cells 0 to 4 both ways, 5 * 5 = 25; the edges alone would give 16.
    EXPECT_EQ(cells.size(), 25u);
}

TEST_F(GridsTest, AWindowLeasesWhatEntersAndGivesBackWhatLeaves) {
    // Declared outside the block because the window gives its cells back to it when it is
    // destroyed.
    Level level;
    {
        const AtomicRef<grid::movable::Grid*> window = autoreleased(new grid::movable::Grid);
        window->init(&level, 100, {300, 300});
        window->setCenter({150, 150});
        // The window spans 0 to 300, and both ends count: cells 0 to 3, so 4 * 4. Moving it by 100
        // swaps column 0 for column 4.
        EXPECT_EQ(level.leased.size(), 16u);
        window->setCenter({250, 150});
        EXPECT_FALSE(level.leased.contains({0, 0}));
        EXPECT_TRUE(level.leased.contains({4, 0}));

        // Far away, and with a larger window: every cell is leased once, and given back in the end.
        window->setCenter({-1234, -777});
        window->init(&level, 100, {900, 400});
        window->setCenter({-1200, -700});
        // In x the window spans -1650 to -750, cells -17 to -8; in y -900 to -500, cells -9 to -5.
        EXPECT_EQ(level.leased.size(), 10u * 5u);
        EXPECT_EQ(window->getAllCells().size(), level.leased.size());
        EXPECT_EQ(window->getCellBasedOnWorldCoord(-12, -7)->position, IntPoint(-12, -7));
    }
    // The pool still owns the window after the block; this destroys it, and the remaining leases
    // come back.
    engine::AutoreleasePool::drain();
    EXPECT_THAT(level.leased, IsEmpty());
}

namespace {

// A level whose objects take part in the game while they are near the middle of the screen.
struct Islands : WorldGridMonitor {
    void activateWorldGridObject(WorldGridObject* object) override { object->addToWorld(); }
    void deactivateWorldGridObject(WorldGridObject* object) override { object->removeFromWorld(); }
};

struct Island : WorldGridObject {
    explicit Island(const Rect& place) : place(place) {}
    void addToWorld() override { calls.push_back("in"); }
    void removeFromWorld() override { calls.push_back("out"); }
    Rect getWorldCoordinates() override { return place; }
    // Hands over the notes and empties them, so the next check sees just what happened since.
    std::vector<std::string> fresh() { return std::exchange(calls, {}); }

    Rect place;
    std::vector<std::string> calls;
};

struct IslandsTest : GridsTest {
    IslandsTest() {
        // The objects are registered first because the size of the grid is worked out from them.
        for (auto* island : {&wide, &far, &corner}) grid->registerWorldObject(island);
        grid->init(grid->calculateSizeFromWorldObjects());
        grid->registerMonitor(&islands);
        islands.setVisibilitySize({200, 200});  // one cell to each side
    }

    ErrorLines errors;
    Island wide{{0, 0, 200, 100}}, far{{900, 0, 101, 100}}, corner{{-500, -500, 10, 10}};
    const AtomicRef<WorldGrid*> grid = autoreleased(new WorldGrid(100));
    Islands islands;
};

}  // namespace

TEST_F(IslandsTest, ObjectsComeAndGoWithTheWindow) {
    EXPECT_EQ(grid->getCoveredCellCount(&wide), 2);
    // It ends at x = 1001, one unit into the next column. The wide island ends exactly on a
    // border, at 200, and doesn't count for the column beyond.
    EXPECT_EQ(grid->getCoveredCellCount(&far), 2) << "a little beyond the border";
    islands.updateWorldCenter({50, 50});
    EXPECT_THAT(wide.fresh(), ElementsAre("in"));
    for (const float x : {150.0f, 250.0f, 350.0f}) {  // step by step
        islands.updateWorldCenter({x, 50});
        // At x = 250 the window covers columns 1 to 3 and still meets column 1 of the island; at
        // 350 it starts at column 2. The two matchers have different types, so both branches name
        // a common one.
        EXPECT_THAT(wide.fresh(), x < 300 ? testing::Matcher<std::vector<std::string>>(IsEmpty())
                                          : testing::Matcher<std::vector<std::string>>(ElementsAre("out")));
    }
    islands.updateWorldCenter({950, 50});  // a jump
    // Both of its cells enter at once, but the island is told a single time.
    EXPECT_THAT(far.fresh(), ElementsAre("in"));
    EXPECT_TRUE(islands.removeWorldGridObject(&far));
    EXPECT_THAT(far.fresh(), ElementsAre("out"));
    EXPECT_FALSE(islands.removeWorldGridObject(&far));
    EXPECT_EQ(errors.count(), 0u);
}

TEST_F(IslandsTest, AnObjectThatMovesStaysInPlayWithinTheWindow) {
    islands.updateWorldCenter({50, 50});
    wide.fresh();
    EXPECT_TRUE(islands.updateGridState(&wide));
    for (const Rect& place : {Rect(-60, 20, 10, 10), Rect(60, -20, 10, 10), Rect(-90, -90, 10, 10)}) {
        wide.place = place;  // into cells where nothing has been before
        // The new cells, (-1, 0), (0, -1) and (-1, -1), all lie in the window around cell (0, 0),
        // so the island must not be sent out and in again.
        EXPECT_TRUE(islands.updateGridState(&wide));
        EXPECT_THAT(wide.fresh(), IsEmpty());
    }
    wide.place = {400, 0, 10, 10};
    EXPECT_FALSE(islands.updateGridState(&wide));
    EXPECT_THAT(wide.fresh(), ElementsAre("out"));

    Island newcomer{{60, 60, 10, 10}};
    EXPECT_TRUE(islands.addWorldGridObject(&newcomer));
    EXPECT_THAT(newcomer.fresh(), ElementsAre("in"));
    // Half of 900 reaches from x = 50 to 500, past the island that now stands at 400.
    islands.setVisibilitySize({900, 200});  // the camera steps back
    EXPECT_THAT(wide.fresh(), ElementsAre("in"));
    EXPECT_EQ(errors.count(), 0u);
}

TEST_F(GridsTest, AResizedMatrixKeepsItsCellsAtTheOffset) {
    using grid::movable::Grid;
    const auto cell = AtomicRef<grid::movable::Cell*>::adopt(new grid::movable::Cell({7, 8}));
    Grid::Matrix small = Grid::generateGrid({2, 3});
    small[0][2] = small[1][0] = cell;

    Grid::Matrix large = Grid::resizeGrid(small, {3, 4}, {2, 1});  // its second column falls beyond the edge
    EXPECT_THAT(small, IsEmpty());
    EXPECT_EQ(large[2][3].get(), cell.get());
    // One reference is the local one, the other the slot at [2][3], which is [0][2] moved by (2,
    // 1). The emptied matrix and the column that fell off hold none.
    EXPECT_EQ(cell->getReferenceCount(), 2u);

    ErrorLines errors;
    Grid::resizeGrid(large, {2, 2}, {});
    EXPECT_EQ(errors.count(), 2u);  // too narrow, and too low
}
