/*
 * Checks the game's board in three ways: path and walls by themselves, whole games started on
 * small levels written as text, and further models built beside a running game from an altered
 * copy of its level. For the second way a test joins ROOM with shape and anchor lines and hands
 * them to play; for the third it calls open first, parses the level, changes it and passes it to
 * createLevel with a listener. Rows in the text count downwards from the top, while cells in a
 * parsed level and in the model count upwards from the floor.
 */
#include "brunquet/Mvc.h"
#include "brunquet/view/WallPictures.h"
#include "tests/Game.h"

#include <gmock/gmock.h>

#include <random>
#include <set>

namespace brunquet::model {
namespace {

using engine::Vec2;
using muvex::IntPoint;

TEST(CameraPath, GoesRoundCornersStopsAtItsEndAndRunsOnBehindItsStart) {
    Path path;
    // The repeated point makes a stretch of length zero, which must not disturb the projection.
    path.setPoints({{0, 0}, {100, 0}, {100, 0}, {100, 100}, {200, 100}});
    // Beyond the end the result is held at the last point, but before the start the first stretch
    // goes on, so x = -20 stays -20.
    const std::pair<Vec2, Vec2> steps[] = {{{40, 9}, {40, 0}},    {{150, 130}, {150, 100}}, {{900, 100}, {200, 100}},
                                           {{90, 50}, {100, 50}}, {{130, -30}, {100, 0}},   {{-20, -5}, {-20, 0}}};
    for (const auto& [target, expected] : steps)
        EXPECT_EQ(path.project(target), expected) << target.x << ", " << target.y;
    EXPECT_EQ(path.jumpTo({180, 110}), Vec2(180, 100));
    // The way along the path: 100 to the first corner, 100 to the second and 80 on the last
    // stretch.
    EXPECT_EQ(path.getDistance(), 280);
}

TEST(Walls, RunAsFarAsTheBorderIsStraightAndEachBlockGetsThePictureThatFits) {
    World world;
    // One cell is listed twice and must not add a wall. Dividing by CELL below gives the walls in
    // cells.
    Grid grid(world, {{0, 0}, {1, 0}, {2, 0}, {2, 0}, {2, 1}, {2, 2}});  // an L
    std::vector<std::array<float, 4>> walls;
    for (const auto& wall : grid.createWalls())
        walls.push_back({wall->start.x / CELL, wall->start.y / CELL, wall->end.x / CELL, wall->end.y / CELL});
    const std::array<float, 4> expected[] = {{0, 0, 0, 1}, {2, 1, 2, 3}, {0, 0, 3, 0},
                                             {3, 0, 3, 3}, {0, 1, 2, 1}, {2, 3, 3, 3}};
    EXPECT_THAT(walls, testing::UnorderedElementsAreArray(expected));

    // These closed cells surround the L, and the name tells where the opening lies. The cell at
    // (-1, 0) has it on its right, (3, 3) only diagonally, and (1, 1) sits in the inner corner
    // with open cells on its right and below.
    const std::pair<IntPoint, const char*> pictures[] = {{{-1, 0}, "block1x0.png"},
                                                         {{1, -1}, "block0x1.png"},
                                                         {{3, 3}, "block-1x-1.png"},
                                                         {{1, 1}, "block1x-1-inverted.png"}};
    for (const auto& [cell, picture] : pictures)
        EXPECT_EQ(view::wallPictureFor(grid.getCell(cell)->openNeighbours), picture);
    // No picture fits two open sides without the open cell diagonally between them, nor two
    // opposite sides; the result is then an empty name.
    EXPECT_EQ(view::wallPictureFor({{1, 0}, {0, 1}}), "");
    EXPECT_EQ(view::wallPictureFor({{1, 0}, {-1, 0}}), "");
}

// A room of 9 × 9 cells of 64 with the bird in its upper left, and whatever a test adds.
class Board : public GameTest {
protected:
    static constexpr const char* ROOM =
        "artboard -bounds 2 0 0 576 -576\n"
        "layer -name block -bounds 2 0 0 64 -64\n"
        "layer -name bg -bounds 2 0 0 576 -576\n"
        "layer -name cameraSize -bounds 2 0 0 640 -64\n"
        "layer -name cameraPath -bounds 2 0 0 1 -1 -points 2 288 -256 288 -320\n";

    Board() : GameTest("brunquet") {}

    // Cells count from the upper left.
    static std::string shape(const char* type, const std::vector<IntPoint>& cells) {
        // Writes the middle of each cell, with y negative downwards: cell (1, 8), second from the
        // left in the lowest row, becomes "96 -544".
        std::string text = "layer -name shape -bounds 2 0 0 1 -1 -color red -type " + std::string(type) + " -points " +
                           std::to_string(cells.size());
        for (const auto& cell : cells)
            text += " " + std::to_string(cell.x * 64 + 32) + " " + std::to_string(-cell.y * 64 - 32);
        return text + "\n";
    }
    static std::string anchor(int x, int y, int index) {
        return "layer -name wireAnchor -index " + std::to_string(index) + " -bounds 2 " + std::to_string(x * 64) + " " +
               std::to_string(-y * 64) + " " + std::to_string(x * 64 + 64) + " " + std::to_string(-y * 64 - 64) + "\n";
    }
    void play(const std::string& level) {
        // The level has to be in place before the game starts, because it is read then.
        provide(parser::Parser::LEVEL_FILE, level);
        open();
    }
    void open() {
        // A failed ASSERT leaves only this helper, and the test that called it goes on.
        ASSERT_TRUE(start());
        ASSERT_TRUE(until([] { return Mvc::model() != nullptr; }));
    }
    // Asked anew each time, since quitting and playing again brings another model. It is null when
    // the level was refused.
    static Shape* bird() { return Mvc::model()->getBird(); }
};

TEST_F(Board, TheBirdTurnsAtWallsAndJumpsAtATap) {
    play(ROOM + shape("bird", {{1, 8}}));
    ASSERT_TRUE(until([] { return bird()->getDirection() < 0; }));
    // The room is 9 cells wide, so the middle of a bird one cell wide is at 8.5 when it touches
    // the right wall.
    EXPECT_NEAR(bird()->getPosition().x, 8.5f * CELL, 3);
    ASSERT_TRUE(until([] { return bird()->getDirection() > 0; }));
    // Gives the bird time to leave the wall. On the floor its middle is at 0.5 cells, so the tap
    // has to lift it by nearly one.
    seconds(0.5f);
    tap(Vec2(10, 470));
    seconds(0.3f);
    EXPECT_GT(bird()->getPosition().y, 1.4f * CELL);
}

TEST_F(Board, OnlyTheCellsOfTheBirdLightUp) {
    struct Listener : Display {
        void setCellHighlighted(Cell* cell, bool on) override {
            highest = std::max(highest, on ? cell->position.y : 0);
        }
        int highest = 0;
    } listener;
    open();
    // Starting from the real level keeps every field valid; only what matters here is replaced, by
    // an empty room of 5 x 5 cells.
    parser::Parser level = parser::Parser::parse().value();
    level.openCells.clear();
    for (int i = 0; i < 25; ++i) level.openCells.emplace_back(i % 5, i / 5);
    level.lines.clear();
    level.cameraPath = {{80, 80}, {81, 80}};
    // The bird fills rows 0 and 1 and never jumps, so a light in row 2 or above would belong to a
    // cell that it doesn't touch.
    level.shapes = {{.cells = {{2, 0}, {2, 1}}, .bird = true}};
    const engine::RefPtr<Model> model = engine::autoreleased(new Model);
    model->createLevel(&listener, level);
    seconds(60);  // along the floor, from wall to wall
    EXPECT_EQ(listener.highest, 1);
}

TEST_F(Board, TheCameraTellsWhereOnTheBoardAFingerLands) {
    play(ROOM + shape("bird", {{1, 8}}));
    seconds(2);
    Vec2 landed;
    Mvc::controller()->initCamera({640, 640}, [&](const Vec2& point) { landed = point; });
    tap(Vec2(200, 240));
    // The tap is 40 to the right of the window's middle, and 640 units of the board fill its width
    // of 320, hence 80. The tolerance leaves room for the camera's own movement.
    EXPECT_LT(landed.distance(Mvc::model()->getWorldViewCenter() + Vec2(80, 0)), 10);
}

TEST_F(Board, AShapeOnItsRightBecomesPartOfTheBirdInBodyAndPicture) {
    // The row of three hangs one above the floor, level with the bird's upper cell. The single
    // shape high up stays out of reach, so that the room isn't empty afterwards.
    play(ROOM + shape("bird", {{1, 7}, {1, 8}}) + shape("loose", {{4, 7}, {5, 7}, {6, 7}}) + shape("loose", {{4, 2}}));
    ASSERT_TRUE(until([] { return bird()->getPoints().size() == 5; }));
    EXPECT_THAT(bird()->getPoints(),
                testing::UnorderedElementsAre(Vec2(0, 0), Vec2(0, 1), Vec2(1, 1), Vec2(2, 1), Vec2(3, 1)));
    // The bird meets the row when it stands in column 3. Together they cover columns 3 to 6, whose
    // middle is 5, so neither part has jumped to a new place.
    EXPECT_NEAR(bird()->getPosition().x, 5 * CELL, 4) << "nothing has moved";
    EXPECT_THAT(Mvc::controller()->getControllerShape(bird())->getPoints(),
                testing::UnorderedElementsAreArray(bird()->getPoints()));
    EXPECT_TRUE(until([] { return bird()->getDirection() < 0; })) << "it flies on";
}

TEST_F(Board, ItsFaceIsAlwaysAtTheFront) {
    // An uneven bird, three wide with a bump at one end, so that a face placed for one direction
    // only would be noticed.
    play(ROOM + shape("bird", {{1, 8}, {2, 8}, {3, 8}, {1, 7}}) + shape("loose", {{4, 2}}));
    for (float direction : {-1, 1, -1}) {
        ASSERT_TRUE(until([&] { return bird()->getDirection() == direction; }));
        seconds(0.5f);
        // From the left edge of the picture to the middle of three cells. Multiplying by the
        // direction below makes "in front" positive both ways.
        const float middle = Mvc::controller()->getControllerShape(bird())->convertToWorldSpace({}).x + 1.5f * CELL;
        EXPECT_GT((centreOf(find("bird-beak")).x - middle) * direction, CELL) << direction;
        EXPECT_LT((centreOf(find("bird-tail")).x - middle) * direction, -CELL) << direction;
    }
}

TEST_F(Board, AShapeIsTakenFromEitherSideAndSaysNoFromBelow) {
    struct Listener : Display {
        void shapeIsBumped(Shape*) override { ++bumps; }
        int bumps = 0;
    };
    open();
    struct Case {
        IntPoint loose;
        float direction;
        bool taken;
    };
    // The bird is in column 2 on the floor. The first two shapes lie on the floor at either side;
    // the third hangs above and to the right, so that the jump meets it from below.
    for (const auto& [loose, direction, taken] :
         {Case{{4, 0}, 1, true}, Case{{0, 0}, -1, true}, Case{{3, 2}, 1, false}}) {
        parser::Parser level = parser::Parser::parse().value();
        level.openCells.clear();
        for (int i = 0; i < 25; ++i) level.openCells.emplace_back(i % 5, i / 5);
        level.lines.clear();
        level.cameraPath = {{80, 80}, {81, 80}};
        level.shapes = {{.cells = {{2, 0}}, .bird = true}, {.cells = {loose}, .bird = false}};
        Listener listener;
        const engine::RefPtr<Model> model = engine::autoreleased(new Model);
        model->createLevel(&listener, level);
        model->getBird()->setDirection(direction);
        if (!taken) model->getBird()->jump();
        seconds(0.4f);  // it doesn't lean on it first
        // The model's shapes don't include the bird, so the list is empty as soon as the only
        // loose one is taken.
        EXPECT_EQ(model->getShapes().empty(), taken) << loose.x;
        EXPECT_EQ(listener.bumps == 0, taken) << loose.x;
    }
}

// The blocks make it up to seven high or six wide, in whatever order it takes them.
TEST_F(Board, TheTallestAndTheWidestBirdGetThroughEveryNarrowPlace) {
    open();
    const IntPoint tall(1, 7), wide(6, 1);
    struct Case {
        const char* place;
        IntPoint size, from;
        bool flaps;
        bool (*isThrough)(const Vec2& cell);
    };
    // Each place has a starting cell for the lower left of the bird, whether it needs to flap
    // there, and a limit that it can only pass by getting through.
    const Case cases[] = {
        {"the floors of the first rooms", wide, {2, 40}, false, [](const Vec2& cell) { return cell.y < 24; }},
        {"the humps below them", tall, {15, 10}, true, [](const Vec2& cell) { return cell.x > 21; }},
        {"the way up", wide, {22, 20}, true, [](const Vec2& cell) { return cell.y > 42; }},
        {"the way down", wide, {38, 47}, false, [](const Vec2& cell) { return cell.y < 33; }},
        {"the post at the first garland", tall, {70, 25}, false, [](const Vec2& cell) { return cell.x > 77; }},
        {"the post after it", tall, {80, 25}, true, [](const Vec2& cell) { return cell.x > 89; }},
        {"the ledges above the last room", wide, {173, 26}, false, [](const Vec2& cell) { return cell.y < 8; }},
        {"the podium", tall, {158, 0}, true, [](const Vec2& cell) { return cell.x > 168; }},
    };
    for (const auto& [place, size, from, flaps, isThrough] : cases) {
        parser::Parser level = parser::Parser::parse().value();
        level.lines.clear();
        // The bird is a full block of the given size from the start, filled row by row, instead of
        // being gathered from shapes.
        level.shapes = {{.cells = {}, .bird = true}};
        for (int i = 0; i < size.x * size.y; ++i)
            level.shapes.front().cells.emplace_back(from.x + i % size.x, from.y + i / size.x);
        Display nobody;
        const engine::RefPtr<Model> model = engine::autoreleased(new Model);
        model->createLevel(&nobody, level);
        Shape* bird = model->getBird();
        bool through = false;
        // At most 150 rounds of 0.2 seconds, so half a minute per place; it ends as soon as the
        // limit is passed.
        for (int flap = 0; flap < 150 && !through; ++flap) {
            if (flaps) bird->jump();
            through = until([&] { return isThrough(bird->getPosition() / CELL); }, 0.2f);
        }
        EXPECT_TRUE(through) << place;
    }
}

// Whatever it has taken: a way must have a cell to spare, or the bird turns round there for ever.
TEST_F(Board, FromTheLastRoomTheBirdFitsThroughAllWaysBackToEveryShape) {
    open();
    const parser::Parser level = parser::Parser::parse().value();
    const std::set<IntPoint> openCells(level.openCells.begin(), level.openCells.end());
    // Each loose cell can add at most one to width or height, so their sum is bounded by 3 plus
    // the number of loose cells. The loop tries every way to share this sum out.
    int widthAndHeight = 3;  // it begins as one cell above another, and each further one adds to either
    for (const auto& shape : level.shapes)
        if (!shape.bird) widthAndHeight += int(shape.cells.size());

    for (int width = 1; width < widthAndHeight - 1; ++width) {
        const int height = widthAndHeight - width;
        // The inclusive bounds check one cell more than the bird needs in each direction: a bird
        // of 3 x 4 has to find 4 x 5 open cells.
        const auto fits = [&](const IntPoint& corner) {
            for (int x = 0; x <= width; ++x)
                for (int y = 0; y <= height; ++y)
                    if (!openCells.contains(corner + IntPoint(x, y))) return false;
            return true;
        };
        std::set<IntPoint> within;  // the bird, at some place that it gets to
        // Starts from the last corner in the set's order at which this size fits, and spreads from
        // there in steps of one cell.
        std::set<IntPoint> places = {*std::find_if(openCells.rbegin(), openCells.rend(), fits)};
        std::vector<IntPoint> next(places.begin(), places.end());
        while (!next.empty()) {
            const IntPoint place = next.back();
            next.pop_back();
            for (int x = 0; x <= width; ++x)
                for (int y = 0; y <= height; ++y) within.insert(place + IntPoint(x, y));
            // A place is queued only when the set didn't have it yet, so each one is visited once
            // and the search ends.
            for (const auto& step : {IntPoint(1, 0), IntPoint(-1, 0), IntPoint(0, 1), IntPoint(0, -1)})
                if (fits(place + step) && places.insert(place + step).second) next.push_back(place + step);
        }
        // Every loose shape must begin in a cell that is reached. For the bird's own first cell
        // the opposite is expected: at these sizes there is no way back to its start.
        for (const auto& shape : level.shapes)
            EXPECT_EQ(within.contains(shape.cells[0]), !shape.bird) << width << " x " << height;
    }
}

TEST_F(Board, AHandTapsUntilThePlayerDoesAndWheneverTheBirdStaysOnItsFirstStep) {
    play(ROOM + shape("bird", {{1, 8}}) + shape("loose", {{4, 2}}));
    ASSERT_TRUE(untilShown("hand", 3));
    for (int i = 0; i < 3; ++i) tap(middle());
    EXPECT_TRUE(untilGone("hand", 1));
    // The hand stays away for these four seconds, then returns because the bird, which started on
    // the floor, has got no further.
    seconds(4);
    EXPECT_FALSE(find("hand"));
    EXPECT_TRUE(untilShown("hand", 3));
}

TEST_F(Board, WhoTapsAsTheHandDoesGetsUpTheHighestShaft) {
    open();
    // The hand may not be on the screen yet, so it is looked for at every call. Full opacity of
    // the ring counts as pressed.
    const auto presses = [this] {
        const engine::Node* hand = find("hand");
        return hand && hand->getChildren()[0]->getOpacity() == 255;  // its ring
    };
    std::vector<int> beats;  // frames from one press to the next
    for (int press = 0; press < 5; ++press) {
        ASSERT_TRUE(until([&] { return presses(); }, 5));
        beats.push_back(0);
        // Counts the frames and is true only when the ring has faded once and is full again;
        // without "lifted" the same press would count as the next.
        const auto isNext = [&, lifted = false]() mutable {
            ++beats.back();
            lifted |= !presses();
            return lifted && presses();
        };
        ASSERT_TRUE(until(isNext, 5));
    }

    parser::Parser level = parser::Parser::parse().value();
    level.lines.clear();
    level.shapes = {{.cells = {{23, 10}, {23, 11}}, .bird = true}};
    Display nobody;
    const engine::RefPtr<Model> model = engine::autoreleased(new Model);
    model->createLevel(&nobody, level);
    const auto isUp = [&] { return model->getBird()->getPosition().y > 42 * CELL; };
    for (int tap = 0; tap < 400 && !isUp(); ++tap) {
        model->getBird()->jump();
        // Leaves out the first beat and replays the other four in turn: taps 0 to 3 wait for beats
        // 1 to 4, and tap 4 starts over.
        run().frames(beats[std::size_t(tap) % 4 + 1]);
    }
    EXPECT_TRUE(isUp());
}

TEST_F(Board, AfterTheLastShapeTheBirdFliesOn) {
    std::vector<IntPoint> column;
    // The column reaches from floor to ceiling, so the bird can't miss it.
    for (int y = 0; y < 9; ++y) column.emplace_back(7, y);
    play(ROOM + shape("bird", {{1, 8}}) + shape("loose", column));
    ASSERT_TRUE(until([] { return Mvc::model()->isLastRoomEmpty(); }));
    // With no shape left to take, the bird must still turn at the walls.
    for (float direction : {-1, 1, -1}) EXPECT_TRUE(until([&] { return bird()->getDirection() == direction; }));
}

TEST_F(Board, TouchingAWireCutsItAndItsBallsAreGoneASecondLater) {
    play(ROOM + shape("bird", {{1, 8}}) + anchor(0, 2, 1) + anchor(8, 2, 1));
    const Wire* wire = Mvc::model()->getWires()[0];
    seconds(3);
    ASSERT_EQ(wire->getLinks().size(), 17u);
    ASSERT_FALSE(wire->getObstacles().empty());
    // Keeps the ball alive after the wire has let go of it, so that its body can still be asked
    // for below.
    const engine::RefPtr<WireObstacle> ball = wire->getObstacles()[0];

    for (int flaps = 0; flaps < 40 && wire->getLinks().size() == 17; ++flaps) {
        tap(Vec2(160, 240));
        until([&] { return wire->getLinks().size() < 17; }, 0.2f);
    }
    // The wire gives up its balls at once, but their bodies last longer: still there after 0.8
    // seconds, gone after 1.2.
    ASSERT_TRUE(wire->getObstacles().empty());
    seconds(0.8f);
    EXPECT_NE(ball->getBody(), nullptr);
    seconds(0.4f);
    EXPECT_EQ(ball->getBody(), nullptr);
}

TEST_F(Board, BallsThatHoldTheBirdForFiveSecondsFall) {
    // One ball for each link, made in the model and then shown by the controller, so that the bird
    // lands on a closed row of them.
    const auto coverWithBalls = [](Wire* wire) {
        for (const auto& link : wire->getLinks())
            Mvc::controller()->addWireObstacleToView(wire->createObstacle(*link, 40));
    };
    // In a room of 9 columns a bird of 8 can hardly move, while one of 4 goes to and fro on the
    // balls.
    for (int width : {8, 4}) {  // the smaller one skips over them from wall to wall
        quit();
        std::vector<IntPoint> row;
        for (int x = 0; x < width; ++x) row.emplace_back(x, 0);
        // The bird starts in the top row above both wires. It falls onto the upper one first and,
        // when those balls have dropped, onto the lower one.
        play(ROOM + shape("bird", row) + anchor(0, 2, 1) + anchor(8, 2, 1) + anchor(0, 6, 2) + anchor(8, 6, 2));
        const auto& wires = Mvc::model()->getWires();
        for (const auto& wire : wires) coverWithBalls(wire);
        seconds(4.5f);
        EXPECT_FALSE(wires[0]->getObstacles().empty()) << width;
        EXPECT_TRUE(until([&] { return wires[0]->getObstacles().empty(); }, 15)) << width;
        // The time must start afresh on the second wire; if it ran on from the first, these balls
        // would fall too early.
        seconds(4.5f);
        EXPECT_FALSE(wires[1]->getObstacles().empty()) << width;
    }
}

TEST_F(Board, AnchorsHangWiresTwoByTwoAsTheyAreDrawnAndOneFromRightToLeftCarriesNoBalls) {
    // The index pairs the anchors and orders the wires, so the pair drawn in the middle comes
    // first. Within a pair the one drawn first is the start, which makes the second wire run from
    // column 8 to 0.
    play(ROOM + shape("bird", {{1, 8}}) + anchor(8, 2, 2) + anchor(0, 5, 1) + anchor(8, 5, 1) + anchor(0, 2, 2));
    const auto lines = parser::Parser::parse().value().lines;
    ASSERT_EQ(lines.size(), 2u);
    // Row 5 from the top is row 8 - 5 = 3 from the floor.
    EXPECT_EQ(lines[0].p1, IntPoint(0, 3));
    EXPECT_EQ(lines[0].p2, IntPoint(8, 3));
    EXPECT_EQ(lines[1].p1, IntPoint(8, 6));
    EXPECT_EQ(lines[1].p2, IntPoint(0, 6));
    const auto& wires = Mvc::model()->getWires();
    EXPECT_FALSE(wires[0]->getObstacles().empty());
    EXPECT_FALSE(wires[1]->getLinks().empty());
    EXPECT_TRUE(wires[1]->getObstacles().empty());
}

TEST_F(Board, ABrokenLevelCostsOneLineAndIsRefusedOrPlayedWithoutTheBrokenThing) {
    const std::string whole = ROOM + shape("bird", {{1, 8}});
    // Where there is a broken line, it follows a level that is otherwise whole. A broken room or
    // camera path refuses the level; a lone anchor, two anchors in one cell, a shape without a
    // type or with cells that meet only at a corner is merely left out.
    const std::pair<std::string, bool> cases[] = {
        {"", false},
        {ROOM, false},
        {whole + "layer -name bg -bounds 2 0 0", false},
        {whole + "layer -name block -bounds 2 0 0 0 0\n", false},
        {whole + "layer -name bg -bounds 2 0 0 1e30 -64\n", false},
        {whole + "layer -name cameraPath -bounds 2 0 0 1 -1 -points 1 0 0\n", false},
        {whole + anchor(0, 2, 1), true},
        {whole + anchor(3, 2, 1) + anchor(3, 2, 1), true},
        {whole + anchor(0, 2, 1) + anchor(8, 2, 2), true},
        {whole + "layer -name shape -bounds 2 0 0 1 -1 -points 1 32 -32\n", true},
        {whole + shape("loose", {{4, 2}, {5, 3}}), true},
    };
    for (const auto& [level, playable] : cases) {
        quit();
        // Errors add up over the cases, so each case is measured by the difference. Two unpaired
        // anchors still count as one.
        const std::size_t before = errors().size();
        play(level);
        // A finger has to be harmless even where there is no bird.
        tap(Vec2(160, 240));
        seconds(1);
        EXPECT_EQ(bird() != nullptr, playable) << level;
        EXPECT_EQ(errors().size(), before + 1) << level;
    }
    forgive("illustrator_out.txt");
}

TEST_F(Board, HoweverItIsFlownTheBirdStaysInTheRoomsAndInTheWindow) {
    settings.width = 768;  // the window is lowest on a tablet
    settings.height = 1024;
    open();
    const auto openCells = parser::Parser::parse().value().openCells;
    Display nobody;
    const engine::RefPtr<Model> model = engine::autoreleased(new Model);
    model->createLevel(&nobody);
    Shape* bird = model->getBird();
    // The fixed seed gives the same flight in every run, so a failure can be repeated.
    std::mt19937 chance(3);
    for (int second = 0; second < 120; ++second) {
        // In five of eight rounds the bird doesn't flap; otherwise it flaps one to six times, 9
        // frames apart.
        const unsigned flaps = chance() % 8 < 5 ? 0 : 1 + chance() % 6;
        for (unsigned i = 0; i < flaps; ++i) bird->jump(), run().frames(9);
        seconds(0.4f);
        ASSERT_NE(bird->getBody(), nullptr);
        // The middle of one of the bird's cells, in cells of the board. Half a cell of tolerance
        // remains: pressed 0.1 into a wall at 2, it gives 1.9 + 0.5 = 2.4 and still counts as cell
        // 2.
        const Vec2 cell = bird->getWorldCoordinates().origin / CELL + bird->getPoints()[0] + Vec2(0.5f, 0.5f);
        ASSERT_THAT(openCells, testing::Contains(IntPoint(int(std::floor(cell.x)), int(std::floor(cell.y)))));
    }
}

TEST_F(Board, AHighCeilingStopsABirdThatBallsFlingUpToo) {
    settings.width = 768;
    settings.height = 1024;
    open();
    parser::Parser level = parser::Parser::parse().value();
    level.lines.clear();
    Display nobody;
    // Six starting heights, so that the bird meets the ceiling at row 37 after ways of different
    // length.
    for (int y = 29; y < 35; ++y) {
        level.shapes = {{.cells = {{54, y}, {54, y + 1}}, .bird = true}};
        const engine::RefPtr<Model> model = engine::autoreleased(new Model);
        model->createLevel(&nobody, level);
        run().frames(40);
        // Set on the body directly, in place of the push that balls would give, because a jump
        // alone wouldn't test this.
        model->getBird()->getBody()->SetLinearVelocity({0, 38});
        seconds(1.5f);
        EXPECT_LT(model->getBird()->getWorldCoordinates().getMaxY(), 37 * CELL) << y;
    }
}

}  // namespace
}  // namespace brunquet::model
