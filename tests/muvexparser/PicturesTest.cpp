/*
 * Checks how pictures are turned into chains of points and how the entities of a level file set up
 * objects. The pictures are small functions that say for each pixel whether it is filled, so the
 * expected outline follows from plain geometry, with some tolerance for the pixel grid. The level
 * test parses a text first, then hands its entities to ParserUtil together with an image locator,
 * and Rock records what arrives.
 */
#include "engine/base/AutoreleasePool.h"
#include "muvex/model/core/ScreenObject.h"
#include "muvexparser/model/parser/GameLevelParser.h"
#include "muvexparser/model/parser/MultiImageLineParser.h"
#include "muvexparser/model/parser/ParserUtil.h"
#include "muvexparser/model/parser/entity/ParsableEntityParser.h"
#include "tests/Stage.h"

#include <gmock/gmock.h>

#include <cmath>

using namespace muvex::parser;
using engine::Vec2;
using muvex::AtomicRef;

namespace {

struct DrawnLevels : testing::Test {
    // Runs after the test body, when its AtomicRefs are gone, so autoreleased parsers don't live
    // on into the next test.
    ~DrawnLevels() override { engine::AutoreleasePool::drain(); }
};

// A disc of radius 50 round (60, 60).
int disc(int x, int y) { return Vec2(static_cast<float>(x), static_cast<float>(y)).distance({60, 60}) <= 50 ? 1 : 0; }

// Neighbours must lie about one gap apart, but the step from the last point back to the first is
// not measured. An empty list passes, so callers check the number of points as well.
void expectOnDisc(const std::vector<Vec2>& points, float gap) {
    for (const auto& point : points) EXPECT_NEAR(point.distance({60, 60}), 50, 2);
    for (size_t i = 1; i < points.size(); ++i) EXPECT_NEAR(points[i].distance(points[i - 1]), gap, 4);
}

}  // namespace

TEST_F(DrawnLevels, AFigureIsOutlinedInOneRun) {
    const AtomicRef<GameLevelParser*> parser = GameLevelParser::create();
    parser->setPixels(120, 120, disc);
    parser->recognizeWalls();
    // The outline is 2 * pi * 50, about 314 long. With a point every 19 that makes 16 in whole
    // numbers, give or take 2.
    EXPECT_NEAR(parser->getPointsNum(), 314 / 19, 2);
    expectOnDisc(parser->getPoints(), 19);
    parser->scalePointsBy(2);
    EXPECT_EQ(parser->getPointAt(3), parser->getPoints()[3]);
    EXPECT_EQ(parser->getClosestPointArrayIndex(parser->getPointAt(3) + Vec2(1, 1)), 3);
    // Even a place far off the figure gets a valid index and no marker such as -1.
    EXPECT_EQ(parser->getClosestPointArrayIndex({9000, 9000}), 0);

    // The same parser is used again: an empty picture must also clear the points of the disc.
    parser->setPixels(10, 10, [](int, int) { return 0; });
    parser->recognizeWalls();
    EXPECT_EQ(parser->getPointsNum(), 0);
}

TEST_F(DrawnLevels, AFigureMaySpreadOverSeveralPictures) {
    const AtomicRef<MultiImageLineParser*> parser = muvex::autoreleased(new MultiImageLineParser);
    // Two halves of 60 by 120 that meet at x = 60, the right one added first. Both get the same
    // function, so its coordinates are those of the whole figure and not of one half.
    for (const int x : {60, 0}) parser->addParsedImage(0, x, 0, 60, 120)->setPixels(disc);
    const AtomicRef<MultiImageLineParserIterator*> steps = parser->parseIterator();
    while (steps->hasNext()) steps->next();
    const auto outline = parser->getLoopedChain();
    EXPECT_NEAR(outline.size(), 314 / 10, 3);
    expectOnDisc(outline, 10);
    // The top path ends at the right edge of the disc, at 60 + 50. Together the two paths hold as
    // many points as the outline.
    EXPECT_NEAR(parser->getTopPath().back().x, 110, 3);
    EXPECT_EQ(parser->getTopPath().size() + parser->getBottomPath().size(), outline.size());
}

TEST_F(DrawnLevels, AThinStrokeFoldsIntoALine) {
    const AtomicRef<MultiImageLineParser*> parser = muvex::autoreleased(new MultiImageLineParser);
    // One pixel high, from x = 6 to 289. An outline would run there and back; the line chain has
    // to go one way only, so its ends lie more than 250 apart.
    parser->addParsedImage(0, 0, 0, 300, 20)->setPixels([](int x, int y) { return x > 5 && x < 290 && y == 10; });
    parser->parse();
    const auto line = parser->getLineChain();
    ASSERT_GT(line.size(), 20u);
    for (const auto& point : line) EXPECT_NEAR(point.y, 10, 1);
    EXPECT_GT(std::abs(line.back().x - line.front().x), 250);
}

TEST_F(DrawnLevels, HillsEndAtTheHeightWhereTheyBegan) {
    const AtomicRef<GameLevelParser*> parser = GameLevelParser::create();
    for (const int count : {1, 2, 50}) {
        // Made anew for each count, so every round starts with an empty list. With a count of 1
        // the first and last hill are the same point.
        GameLevelParser::Points hills;
        parser->generateHills(hills, count);
        ASSERT_EQ(hills.size(), static_cast<size_t>(count));
        EXPECT_EQ(hills.front().y, hills.back().y);
        for (const auto& point : hills) EXPECT_TRUE(point.y >= 70 && point.y <= 200) << point.y;
    }
}

namespace {

struct Rock : TiledWorldObject {
    void addTile(muvex::ScreenObject* tile) override { places.push_back(tile->getPosition()); }
    void initCollisionChain(const std::vector<Vec2>& points) override { chain = points; }
    std::vector<Vec2> places, chain;
};

using LevelObjects = Stage;

}  // namespace

TEST_F(LevelObjects, ThingsOfALevelFileGetTheirPlaceAndPicture) {
    // The text names pictures that aren't on the disk. The 3 in the path is the level number put
    // in place of {level}.
    run.allowError("Texture not loaded! levels/3/img/rock2");
    const AtomicRef<ParsableEntityParser*> parser = ParsableEntityParser::create();
    parser->parseText(
        "level -image_output levels/{level}/img rock -idx 2 -pos 10 20 -rot 30 -size 40 0 "
        "-tiles 12 4 32 -6 0 0 5 0 0 0 0 9 9 -chain 2 0 0 5 5 sand -pos 1 2");
    ParsableEntity* entity = parser->getFirst("rock");
    ImageLocator* locator = ParserUtil::createLevelImageLocator(parser->getFirst("level"), 3);
    EXPECT_EQ(locator->getTiledImage("rock", 2, -4), "levels/3/img/rock2_-4.png");

    Rock rock;
    ParserUtil::initTiledWorldObject(locator, nullptr, entity, &rock);
    ParserUtil::initChain(entity, &rock);
    // Tiles come in groups of five numbers, whose second and third are an offset that counts half:
    // 10 + 32 / 2 = 26 and 20 - 6 / 2 = 17. The second group has no offset and stays at -pos. The
    // last two numbers, 9 9, don't fill a group and are ignored.
    EXPECT_THAT(rock.places, testing::ElementsAre(Vec2(26, 17), Vec2(10, 20)));
    EXPECT_EQ(rock.chain.size(), 2u);

    auto* object = muvex::ScreenObject::create();
    ParserUtil::initScreenObject(locator, nullptr, entity, object);
    ParserUtil::initScreenObject(entity, object);
    EXPECT_EQ(object->getPosition(), Vec2(10, 20));
    // The sign turns round: -rot 30 in the file is -30 on the object.
    EXPECT_EQ(object->getRotation(), -30);
    // The size in the file is the width as shown, reached by scaling the picture.
    EXPECT_FLOAT_EQ(object->getContentSize().width * object->getScale(), 40);

    run.allowError("ParserUtil");  // what a level file lacks is skipped
    Rock sand;
    ParserUtil::initTiledWorldObject(locator, nullptr, parser->getFirst("sand"), &sand);
    ParserUtil::initChain(parser->getFirst("sand"), &sand);
    EXPECT_TRUE(sand.places.empty() && sand.chain.empty());
}
