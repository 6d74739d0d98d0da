/*
 * Turns a picture of typed pixels into a list of outline points. setPixels() fills the grid, then
 * recognizeWalls() finds a first dark pixel, queues its neighbours on one side and lets
 * traverseFigure() follow the edge through stack_. Pixels carry a visited mark that the walk does
 * not take back, so each run needs a fresh setPixels(). Points are stored unscaled and multiplied
 * by scale_ when read. The rest makes random hill profiles and keeps finished outlines under a
 * key.
 */
#include "muvexparser/model/parser/GameLevelParser.h"

#include "muvex/utils/Assertion.h"
#include "muvex/utils/MathUtils.h"

#include <algorithm>
#include <cstdlib>

namespace muvex::parser {

using engine::Vec2;

namespace {

struct Step {
    int x;
    int y;
};
// The walk queues neighbours in this order, so it affects the order of the outline points.
constexpr Step NEIGHBOURS[] = {{-1, -1}, {-1, 0}, {-1, 1}, {1, -1}, {1, 0}, {1, 1}, {0, -1}, {0, 1}};

// Compared with a strict "greater than": from (0, 0) a pixel at (18, 5) gives 349 and is passed
// over, one at (19, 0) gives 361 and becomes a point.
constexpr int POINT_DISTANCE_SQUARED = 350;  // pixels

// Hills
constexpr float LOWEST = 70;
constexpr float HIGHEST = 200;
constexpr float STEEPEST = 70;  // up or down to the next point
constexpr float HILL_WIDTH = 50;

}  // namespace

// The queue does not own its pixels: they point into the parser's pixels_. The null for an empty
// queue is what ends the loop in traverseFigure().
PixelPoint* ConstantStack::shift() {
    if (isEmpty()) return nullptr;
    PixelPoint* point = points_.front();
    points_.pop_front();
    return point;
}

PixelPoint* ConstantStack::pop() {
    if (isEmpty()) return nullptr;
    PixelPoint* point = points_.back();
    points_.pop_back();
    return point;
}

GameLevelParser* GameLevelParser::create() { return autoreleased(new GameLevelParser); }

void GameLevelParser::setPixels(int width, int height, const std::function<int(int x, int y)>& typeAt) {
    width_ = width;
    height_ = height;
    pixels_.clear();
    // Columns are the outer loop because getPixel() computes its index that way. Refilling the
    // vector invalidates pointers taken from it earlier.
    for (int x = 0; x < width; ++x) {
        for (int y = 0; y < height; ++y) pixels_.emplace_back(x, y, typeAt(x, y));
    }
}

int GameLevelParser::getPixelType(engine::ColorRgba color) {
    // Any alpha above zero counts as opaque. The segment markers do not come from here; `typeAt`
    // has to supply them.
    return color.a != 0 ? PixelPoint::opaque : PixelPoint::transparent;
}

// Pixels and queue are cleared together, as the queue points into the pixels. Points and scale
// stay.
void GameLevelParser::resetFields() {
    pixels_.clear();
    width_ = height_ = 0;
    stack_.resetFields();
}

// --- The finished points ---

Vec2 GameLevelParser::getPointAt(int index) const { return points_.at(static_cast<size_t>(index)) * scale_; }

// Returns a scaled copy: with a scale of 0.5 a stored (40, 100) reads as (20, 50).
GameLevelParser::Points GameLevelParser::getPoints() const {
    Points points = points_;
    for (auto& point : points) point = point * scale_;
    return points;
}

// Takes unscaled points, so what getPoints() returns under a scale other than 1 would be scaled a
// second time on reading.
void GameLevelParser::setPoints(const Points& points) {
    Assertion::make(points_.empty());
    points_ = points;
}

// Factors add up by multiplication: 2 and then 3 give 6, until reloadState() goes back to 1.
void GameLevelParser::scalePointsBy(float factor) { scale_ *= factor; }

int GameLevelParser::getClosestPointArrayIndex(const Vec2& point) const {
    int closest = 0;
    float best = 1000 * 1000;
    for (int i = 0; i < getPointsNum(); ++i) {
        const float distance = getPointAt(i).distanceSquared(point);
        // On a tie the lower index stays.
        if (distance >= best) continue;
        best = distance;
        closest = i;
    }
    return closest;
}

// --- Making hills ---

void GameLevelParser::generateHills(Points& list, int count) {
    const Vec2 first(0, static_cast<float>(std::rand() % 130) + LOWEST);
    list.add(first);
    Vec2 point = first;
    for (int i = 1; i < count; ++i) {
        // From a height of 100 the next point lies between 70 and 170: LOWEST cuts the lower end,
        // STEEPEST sets the upper one.
        const float lower = std::max(point.y - STEEPEST, LOWEST), upper = std::min(point.y + STEEPEST, HIGHEST);
        const int hundredths = static_cast<int>((upper - lower) * 100);
        // The test keeps the remainder from dividing by zero should the limits ever leave no room.
        const float step = hundredths > 0 ? static_cast<float>(std::rand() % hundredths) / 100 : 0;
        // The last point takes the first height whatever the step, so that both ends meet when the
        // profile is bent into a ring.
        point = {point.x + HILL_WIDTH, i + 1 < count ? lower + step : first.y};
        list.add(point);
    }
}

void GameLevelParser::transformToRadial(Points& list, float offset) { MathUtils::transformToRadial(list, offset); }

// --- Finding the outline ---

PixelPoint* GameLevelParser::getPixel(int x, int y) {
    if (x < 0 || x >= width_ || y < 0 || y >= height_) return nullptr;
    // With a height of 100, pixel (2, 5) has index 205.
    return &pixels_[static_cast<size_t>(x) * static_cast<size_t>(height_) + static_cast<size_t>(y)];
}

bool GameLevelParser::isDark(int x, int y) {
    const PixelPoint* pixel = getPixel(x, y);
    return pixel && pixel->isDark();
}

// Places outside the picture are not dark, so a figure cut off by the picture's border has an edge
// there too.
bool GameLevelParser::meetsNonDark(PixelPoint* point) {
    return std::any_of(std::begin(NEIGHBOURS), std::end(NEIGHBOURS),
                       [&](const Step& step) { return !isDark(point->x + step.x, point->y + step.y); });
}

void GameLevelParser::addToStack(PixelPoint* point) {
    if (!point) return;
    if (!point->visited && point->isDark() && meetsNonDark(point)) {
        // Between two markers of one kind every pixel of the edge takes their type.
        const bool marker = point->type == PixelPoint::segmentA || point->type == PixelPoint::segmentB;
        // The first marker opens a segment and the next of the same kind closes it. A marker of
        // the other kind switches to its own type at once.
        if (marker) {
            currentType_ = point->type == currentType_ ? int{PixelPoint::transparent} : point->type;
        } else if (currentType_ != PixelPoint::transparent) {
            point->type = currentType_;
        }
        stack_.add(point);
    }
    // Rejected pixels are marked too, so each pixel is examined once and the walk comes to an end.
    visitPixel(point);
}

void GameLevelParser::traverseFigure(Points& list) {
    while (const PixelPoint* point = stack_.shift()) {
        const int dx = point->x - lastX_, dy = point->y - lastY_;
        if (dx * dx + dy * dy > POINT_DISTANCE_SQUARED) {
            list.add({static_cast<float>(point->x), static_cast<float>(point->y)});
            lastX_ = point->x;
            lastY_ = point->y;
        }
        for (const Step& step : NEIGHBOURS) addToStack(getPixel(point->x + step.x, point->y + step.y));
    }
}

void GameLevelParser::visitAt(int x, int y) {
    if (PixelPoint* point = getPixel(x, y)) visitPixel(point);
}

void GameLevelParser::recognizeWalls() {
    currentType_ = PixelPoint::transparent;
    points_.clear();
    // Pixels lie column by column, so this is the dark pixel with the lowest y in the leftmost
    // column that has one.
    const auto start = std::find_if(pixels_.begin(), pixels_.end(), [](const auto& pixel) { return pixel.isDark(); });
    if (start == pixels_.end()) return;

    const int x = lastX_ = start->x, y = lastY_ = start->y;
    points_.add({static_cast<float>(x), static_cast<float>(y)});
    visitAt(x, y);
    visitAt(x + 1, y);

    // The walk sets out in one direction; the others are closed, so that the outline comes in one run.
    for (const int dx : {0, -1, 1}) addToStack(getPixel(x + dx, y + 1));
    if (stack_.isEmpty()) {
        for (const int dx : {-1, 1}) addToStack(getPixel(x + dx, y));
    } else {
        // With a start at (10, 20) this closes (9, 20), (11, 20) and (12, 20), and the next block
        // closes x 9 to 12 at y 19. Left open, they would let the walk leave in both directions
        // and mix the points of two runs.
        for (const int dx : {-1, 1, 2}) visitAt(x + dx, y);
    }
    if (stack_.isEmpty()) {
        for (const int dx : {0, 1, -1}) addToStack(getPixel(x + dx, y - 1));
    } else {
        for (const int dx : {0, 1, 2, -1}) visitAt(x + dx, y - 1);
    }
    traverseFigure(points_);
}

// --- Keeping outlines ---

GameLevelParserResultCache& GameLevelParserResultCache::instance() {
    static auto* cache = new GameLevelParserResultCache;  // lives as long as the program
    return *cache;
}

// An outline already kept under the key is replaced.
void GameLevelParserResultCache::addResult(const char* key, engine::Ref* result) { instance().results_[key] = result; }

GameLevelParserResult* GameLevelParserResultCache::getResult(const char* key) {
    const auto it = instance().results_.find(key);
    // An object of another type under the key also gives null. Looking up with find() adds no
    // empty entry.
    return it == instance().results_.end() ? nullptr : dynamic_cast<GameLevelParserResult*>(it->second.get());
}

}  // namespace muvex::parser
