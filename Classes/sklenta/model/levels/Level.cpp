/*
 * Turns a generated centre line into a stretch of road between two bands of wall, and keeps what
 * lies on it in a grid whose cells are switched on by lease. create shapes and places the line,
 * then builds the polygons, and then the grid, which needs them for its bounds. Coins and painted
 * objects stand both in a list and in the grid, so adding and removing have to touch both.
 */
#include "sklenta/model/levels/Level.h"

#include "muvex/utils/MathUtils.h"
#include "muvex/utils/RenderUtils.h"

namespace sklenta::model {

using namespace engine;

namespace {

// The walls are bands 6 wide, from 45 to 51 off the middle of the road; the marks, at 65, stand 14
// behind them.
constexpr float WALL_DISTANCE = Level::pathWidth + 6;
constexpr float MARK_DISTANCE = Level::pathWidth + 20;
constexpr float TURN_RADIUS = 40;

constexpr int ROAD_COLORS[] = {0xFBCC3E, 0x9BCB44};
constexpr int TEXT_COLORS[] = {0xDA4F37, 0x473579, 0x48A790, 0xF48697, 0x50546B, 0xFDCCA3};

// Lengthens the straights on both sides of each corner by what the inner edge of the road loses there.
Points widened(const Points& line) {
    Points wide = {line.front()};
    Vec2 shift;
    for (std::size_t i = 1; i + 1 < line.size(); ++i) {
        const Vec2 in = (line[i] - line[i - 1]).normalized(), out = (line[i + 1] - line[i]).normalized();
        // For a right angle tan(45 degrees) is 1, so 45 is lost on each side. The line (0,0),
        // (100,0), (100,100) becomes (0,0), (145,0), (145,145): both straights grow from 100 to
        // 145, and shift carries the growth on to all later points.
        const float lost = Level::pathWidth * std::tan(std::abs(in.angleTo(out)) / 2);
        wide.push_back(line[i] + shift + lost * in);
        shift += lost * (in + out);
    }
    wide.push_back(line.back() + shift);
    return wide;
}

Points placed(Points line, const Level::Place& place) {
    const Vec2 pivot = place.reverse ? line.back() : line.front();
    // A line laid forwards is taken to set out along +x. In reverse its last segment gives the
    // heading, so it needs at least two points.
    const Vec2 heading = place.reverse ? line.back() - line[line.size() - 2] : Vec2(1, 0);
    const float turn = heading.angleTo(place.direction);
    for (Vec2& point : line) point = place.start + (point - pivot).rotated(turn);
    return line;
}

}  // namespace

Level* Level::create(World& world, const LevelPathGenerator& generator, const Place& place) {
    auto* level = autoreleased(new Level(world));
    const Points line = generator.generate();
    level->createPolygons(placed(generator.shouldExtendTurns() ? widened(line) : line, place));
    level->createGrid();
    return level;
}

void Level::createPolygons(const Points& centreLine) {
    Path centre(centreLine);
    const auto side = [&](float distance) {
        Path path = centre.offset(distance);
        path.createBazierTurns(centre, std::abs(distance), distance > 0, TURN_RADIUS);
        return path;
    };
    const Path left = side(-pathWidth), right = side(pathWidth);
    road_ = Path::createPolygons(left, right, false);
    leftBand_ = Path::createPolygons(side(-WALL_DISTANCE), left, false);
    rightBand_ = Path::createPolygons(right, side(WALL_DISTANCE), false);
    for (const PathPiece& piece : leftBand_) piece.polygon->hasLeftWall = true;
    for (const PathPiece& piece : rightBand_) piece.polygon->hasRightWall = true;

    const Path leftMarks = centre.offset(-MARK_DISTANCE), rightMarks = centre.offset(MARK_DISTANCE);
    for (std::size_t i = 0; i < left.getTurns().size(); ++i) {
        const bool turnsLeft = left.getTurns()[i].innerSide;
        // Corner 0 is the start of the line, so turn 0 belongs to corner 1. If the left edge is
        // the inner one, the road bends left and the mark goes on that side.
        turnControlPoints_.push_back({(turnsLeft ? leftMarks : rightMarks).getCorners()[i + 1], turnsLeft, int(i)});
    }

    constexpr float CURSOR_SPACING = 2;
    // The middle gets its turns last, from both finished edges; the offsets above were all taken
    // from its bare corners.
    centre.createBazierTurns(left, right, pathWidth, TURN_RADIUS);
    Points middle;
    muvex::MathUtils::trimToTargetDistance(centre.getPathPoints(), middle, CURSOR_SPACING);
    cursor_ = common::PathPositionIterator::create(std::move(middle));
    cursor_->setBack();
}

void Level::createGrid() {
    std::vector<Polygon*> polygons = roadPolygons();
    // Only the road is shown to the display. The wall bands join the list afterwards, for the grid
    // alone.
    for (Polygon* polygon : polygons) world_.display->addPolygonToView(polygon);
    for (const auto* band : {&leftBand_, &rightBand_})
        for (const PathPiece& piece : *band) polygons.push_back(piece.polygon);

    // Starts from a real polygon, as an empty box at the origin would stretch the bounds to there.
    // The road must therefore have at least one.
    Rect bounds = muvex::RenderUtils::getRectFromPoints(polygons.front()->getPoints());
    for (const Polygon* polygon : polygons)
        muvex::RenderUtils::mergeBox(bounds, muvex::RenderUtils::getRectFromPoints(polygon->getPoints()));
    grid_ = muvex::grid::active::Grid::create(World::CELL_SIZE, bounds);
    for (Polygon* polygon : polygons) {
        polygon->level = this;
        grid_->add(polygon, polygon->getPoints());
    }
}

std::vector<Polygon*> Level::roadPolygons() const {
    std::vector<Polygon*> polygons;
    for (const PathPiece& piece : road_) {
        polygons.push_back(piece.polygon);
        polygons.insert(polygons.end(), piece.extraPolygons.begin(), piece.extraPolygons.end());
    }
    return polygons;
}

// Coins and painted objects go first, because their removal still needs the grid. The grid then
// goes before the polygons that were added to it.
void Level::destroy() {
    while (!collectibles_.empty()) removeCollectible(collectibles_.back());
    while (!gridObjects_.empty()) gridObjects_.back()->remove();
    for (Polygon* polygon : roadPolygons()) world_.display->removePolygonFromView(polygon);
    grid_.reset();
    turnControlPoints_.clear();
    road_.clear();
    leftBand_.clear();
    rightBand_.clear();
}

// Both palettes repeat at their own pace: id 7 takes entry 1 of the two road colours and entry 1
// of the six text colours.
int Level::getForegroundColor() const { return ROAD_COLORS[std::size_t(id) % std::size(ROAD_COLORS)]; }
int Level::getBackgroundColor() const { return TEXT_COLORS[std::size_t(id) % std::size(TEXT_COLORS)]; }

Collectible* Level::addCollectible(const Vec2& point, const Vec2& across, float position) {
    // With `across` of length 1, positions 0, 0.5 and 1 lie at -33.75, 0 and 33.75 from the
    // middle, so a coin's centre stays 11.25 inside the edge.
    const Vec2 centre = point + across * ((position - 0.5f) * pathWidth * 1.5f);
    Collectible* coin = Collectible::create(this, centre);
    collectibles_.pushBack(coin);
    world_.display->addCollectibleToView(coin);
    grid_->add(coin, centre, Collectible::RADIUS);
    return coin;
}

void Level::removeCollectible(Collectible* coin) {
    world_.display->removeCollectibleFromView(coin);
    grid_->remove(coin);
    coin->destroyBody();
    // Comes last, as the list may hold the last reference to the coin.
    collectibles_.eraseObject(coin);
}

GridObject* Level::createGridObject(GridObject::Settings settings) {
    GridObject* object = GridObject::create(this, std::move(settings));
    addGridObject(object);
    return object;
}

void Level::addGridObject(GridObject* object) {
    gridObjects_.pushBack(object);
    grid_->add(object, object->getPosition(), object->getRadius());
}

void Level::removeGridObject(GridObject* object) {
    grid_->remove(object);
    gridObjects_.eraseObject(object);
}

// The tilted view shows more of the road's length than a flat one would, and the car that it follows may drive beside
// the middle of the road, where the window is.
std::unique_ptr<LevelCamera> Level::createCamera(const Size& viewSize) {
    // A view of 320 by 480 gets a window of 410 by 624.
    return std::make_unique<LevelCamera>(this, Size(viewSize.width + 2 * pathWidth, viewSize.height * 1.3f));
}

void Level::leaseCell(int x, int y) {
    if (grid_) grid_->setCellActive(x, y, true);
}

void Level::unleaseCell(int x, int y) {
    // A cell may be given back after destroy, when there is no grid left.
    if (grid_) grid_->setCellActive(x, y, false);
}

muvex::Cancellable* Level::leaseCellsForRayCast(const Vec2& from, const Vec2& to) {
    std::vector<muvex::IntPoint> cells;
    grid_->getCellsForLine(from, to, cells);
    if (cells.empty()) return nullptr;
    for (const auto& cell : cells) leaseCell(cell.x, cell.y);
    // The handle keeps the level alive and has its own copy of the cells, so it can be cancelled
    // even after the level's destroy, and then does nothing.
    return muvex::Cancellable::create([level = RefPtr<Level>(this), cells] {
        for (const auto& cell : cells) level->unleaseCell(cell.x, cell.y);
    });
}

}  // namespace sklenta::model
