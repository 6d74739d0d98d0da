/*
 * Follows the empty pixels that touch a figure drawn across several pictures and turns them into a
 * list of points. Pictures are added and given their pixels first; then parse() runs the whole
 * walk, or parseIterator() hands it out step by step. Both choose a picture, find a dark pixel in
 * it and work through queue_ until it is empty. Where the walk leaves the pictures, virtual pixels
 * stand in for the lacking ones. The path methods read the finished points and do not change them.
 */
#include "muvexparser/model/parser/MultiImageLineParser.h"

#include "muvex/utils/Assertion.h"

#include <algorithm>

namespace muvex::parser {

using engine::Vec2;

namespace {

// The distance has to be greater: (10, 0) from the last point gives 100 and is passed over, (10,
// 1) gives 101 and is taken.
constexpr int LINE_POINT_DISTANCE_SQUARED = 100;  // pixels
constexpr int LONGEST_TIP = 10;                   // points on each side that show where a stroke turns back
constexpr float STROKE_WIDTH_SQUARED = 25;

}  // namespace

ParsedImage::ParsedImage(int id, int x, int y, int width, int height, std::string name)
    : x(x), y(y), width(width), height(height), id(id), name(std::move(name)) {}

// Pixels carry coordinates of the common plane, not of the picture, so the walk can cross from one
// picture to the next without converting.
void ParsedImage::setPixels(const std::function<int(int x, int y)>& typeAt) {
    pixels_.clear();
    for (int px = x; px < x + width; ++px) {
        for (int py = y; py < y + height; ++py) pixels_.emplace_back(px, py, typeAt(px, py));
    }
}

// The far sides are excluded: a picture at x 100 with a width of 20 holds 100 to 119, and one at
// 120 joins it without overlap.
bool ParsedImage::contains(int px, int py) const { return px >= x && px < x + width && py >= y && py < y + height; }

bool ParsedImage::isAtTheBorder(int px, int py) const {
    return px == x || px == x + width - 1 || py == y || py == y + height - 1;
}

PixelPoint* ParsedImage::getPixel(int px, int py) {
    if (!contains(px, py) || pixels_.empty()) return nullptr;
    // In a picture at (100, 50) with a height of 30, pixel (102, 55) has index 2 * 30 + 5 = 65.
    return &pixels_[static_cast<size_t>(px - x) * static_cast<size_t>(height) + static_cast<size_t>(py - y)];
}

// The parser keeps the picture alive. It has no pixels until the caller gives it some, and the
// order of adding decides which picture findImageByRect() prefers.
ParsedImage* MultiImageLineParser::addParsedImage(int id, int x, int y, int width, int height,
                                                  const std::string& name) {
    const AtomicRef<ParsedImage*> image = autoreleased(new ParsedImage(id, x, y, width, height, name));
    image->init();
    images_.push_back(image);
    return image;
}

// Clears the points and the current picture, which setupParser() asserts to be null. Pictures,
// queue and virtual pixels stay.
void MultiImageLineParser::resetFields() {
    currentImage_ = nullptr;
    points_.clear();
}

// --- The walk ---

void MultiImageLineParser::setupParser() {
    Assertion::make(!currentImage_);
    // The first of equally far left pictures wins. The search for a start looks at this picture
    // alone, so the outline stays empty if it has no dark pixel.
    const auto leftmost =
        std::min_element(images_.begin(), images_.end(), [](const auto& a, const auto& b) { return a->x < b->x; });
    currentImage_ = leftmost == images_.end() ? nullptr : leftmost->get();
}

void MultiImageLineParser::parse() {
    setupParser();
    recognizeWalls();
    traverseFigure();
}

// The start is already found when the iterator is returned, so hasNext() is false at once if there
// was nothing to follow.
MultiImageLineParserIterator* MultiImageLineParser::parseIterator() {
    setupParser();
    recognizeWalls();
    return autoreleased(new MultiImageLineParserIterator(this));
}

void MultiImageLineParser::recognizeWalls() {
    points_.clear();
    if (!currentImage_) return;
    ParsedImage& image = *currentImage_;
    PixelPoint* start = nullptr;
    for (int x = image.x; x < image.x + image.width && !start; ++x) {
        for (int y = image.y; y < image.y + image.height && !start; ++y) {
            PixelPoint* pixel = image.getPixel(x, y);
            if (pixel && pixel->isDark()) start = pixel;
        }
    }
    if (!start) return;

    const int x = lastX_ = start->x, y = lastY_ = start->y;
    // The first point is the dark pixel itself; all later ones are empty pixels beside the figure.
    points_.emplace_back(static_cast<float>(x), static_cast<float>(y));
    visitPixel(start);
    // Closing the left neighbour makes the walk set out one way only. In a single picture with a
    // start at (10, 20), it begins at (10, 21) if that is empty, and at (9, 21) if it is dark.
    if (PixelPoint* left = getPixel(x - 1, y, true)) visitPixel(left);
    for (const int dx : {0, -1, 1}) addToStack(x + dx, y + 1, true);
}

void MultiImageLineParser::traverseFigure() {
    while (!queue_.empty()) traverseFigureStep();
}

// Follows the empty pixels along the figure, and never slips diagonally between two dark ones.
void MultiImageLineParser::traverseFigureStep() {
    if (queue_.empty()) return;
    const int x = queue_.front()->x, y = queue_.front()->y;
    queue_.pop_front();
    const int fromLastX = x - lastX_, fromLastY = y - lastY_;
    if (fromLastX * fromLastX + fromLastY * fromLastY > LINE_POINT_DISTANCE_SQUARED) {
        points_.emplace_back(static_cast<float>(x), static_cast<float>(y));
        lastX_ = x;
        lastY_ = y;
    }
    for (const int dx : {-1, 1}) {
        for (const int dy : {-1, 1}) {
            // At (5, 5) with (6, 5) and (5, 6) dark, (6, 6) is left alone. It is not marked as
            // visited either, so the walk can still reach it from another side.
            if (!isDark(x + dx, y) || !isDark(x, y + dy)) addToStack(x + dx, y + dy, true);
        }
    }
    for (const int dx : {-1, 1}) addToStack(x + dx, y, true);
    for (const int dy : {-1, 1}) addToStack(x, y + dy, true);
}

void MultiImageLineParser::addToStack(int x, int y, bool createVirtual) {
    if (PixelPoint* point = getPixel(x, y, createVirtual)) addToStack(point);
}

// Takes only empty pixels that share a side with a dark one. The mark is set on rejected pixels as
// well, so they are not tried again.
void MultiImageLineParser::addToStack(PixelPoint* point) {
    if (!point->visited && !point->isDark() && meetsDark(point->x, point->y)) queue_.push_back(point);
    visitPixel(point);
}

// --- Pixels of all pictures ---

ParsedImage* MultiImageLineParser::findImageByRect(int x, int y) const {
    const auto it =
        std::find_if(images_.begin(), images_.end(), [=](const auto& image) { return image->contains(x, y); });
    return it == images_.end() ? nullptr : it->get();
}

// Where pictures overlap, the first one takes over at the border of the current one.
PixelPoint* MultiImageLineParser::getPixel(int x, int y) {
    // Inside the current picture no search is needed. At its border or beyond, the list is
    // searched and the picture found becomes the current one, so even a question such as isDark()
    // can move currentImage_.
    if (currentImage_ && currentImage_->contains(x, y) && !currentImage_->isAtTheBorder(x, y)) {
        return currentImage_->getPixel(x, y);
    }
    ParsedImage* image = findImageByRect(x, y);
    if (!image) return nullptr;
    currentImage_ = image;
    return image->getPixel(x, y);
}

PixelPoint* MultiImageLineParser::getPixel(int x, int y, bool createVirtual) {
    PixelPoint* pixel = getPixel(x, y);
    return pixel || !createVirtual ? pixel : getEmptyVirtualToStack(x, y);
}

// Makes pixels only beside dark ones, so the walk outside the pictures stays close to the figure.
// If a picture ends at x 119 and (119, 40) is dark, (120, 40) gets one. The map returns the same
// object for the same place, which preserves its visited mark, and keeps it alive while queue_
// points to it.
PixelPoint* MultiImageLineParser::getEmptyVirtualToStack(int x, int y) {
    if (!meetsDark(x, y)) return nullptr;
    auto& pixel = virtualPixels_[{x, y}];
    if (!pixel) pixel = autoreleased(new VirtualPixelPoint(x, y));
    return pixel.get();
}

// Finds virtual pixels that already exist, but makes none.
PixelPoint* MultiImageLineParser::findAnyPixel(int x, int y) {
    if (PixelPoint* pixel = getPixel(x, y)) return pixel;
    const auto it = virtualPixels_.find({x, y});
    return it == virtualPixels_.end() ? nullptr : it->second.get();
}

bool MultiImageLineParser::isDark(int x, int y) {
    const PixelPoint* pixel = getPixel(x, y);
    return pixel && pixel->isDark();
}

// Diagonal contact does not count, and places outside all pictures are not dark.
bool MultiImageLineParser::meetsDark(int x, int y) {
    return isDark(x - 1, y) || isDark(x + 1, y) || isDark(x, y - 1) || isDark(x, y + 1);
}

bool MultiImageLineParser::meetsNonDark(int x, int y) {
    return !isDark(x - 1, y) || !isDark(x + 1, y) || !isDark(x, y - 1) || !isDark(x, y + 1);
}

// --- Paths ---

int MultiImageLineParser::getRightMostPointIndex() const {
    const auto rightmost =
        std::max_element(points_.begin(), points_.end(), [](const Vec2& a, const Vec2& b) { return a.x < b.x; });
    // One past the rightmost point, to serve as the end of a range. For x values 0, 10, 20, 10 it
    // is 3: three points go to the top path and one to the bottom. Without points it would be 1,
    // beyond the end, so both path methods test for that first.
    return static_cast<int>(rightmost - points_.begin()) + 1;
}

std::vector<Vec2> MultiImageLineParser::getTopPath() const {
    if (points_.empty()) return {};
    return {points_.begin(), points_.begin() + getRightMostPointIndex()};
}

std::vector<Vec2> MultiImageLineParser::getBottomPath() const {
    if (points_.empty()) return {};
    return {points_.begin() + getRightMostPointIndex(), points_.end()};
}

std::vector<Vec2> MultiImageLineParser::getLineChain() const {
    const int count = static_cast<int>(points_.size());
    // Adding count lets the index run below zero: with 8 points, -1 means 7.
    auto at = [&](int i) { return points_[static_cast<size_t>((i + count) % count)]; };
    // At the tip the outline turns back on itself: the points before and behind it lie side by side.
    auto isTip = [&](int tip) {
        // At most half of the other points are compared on each side, so no point is met twice: 8
        // points give 3 pairs. Each pair may lie at most 5 pixels apart.
        for (int i = 1; i <= std::min((count - 1) / 2, LONGEST_TIP); ++i) {
            if (at(tip - i).distanceSquared(at(tip + i)) > STROKE_WIDTH_SQUARED) return false;
        }
        return true;
    };
    int tip = 0;
    while (tip < count && !isTip(tip)) ++tip;
    // No tip means that the figure is not a thin stroke, or that there are no points; the line is
    // then empty.
    if (!Assertion::make(tip < count)) return {};

    std::vector<Vec2> line;
    // Half the way round reaches the other end of the stroke. With 8 points and the tip at 6 this
    // takes 6, 7, 0, 1 and 2.
    for (int i = 0; i <= count / 2; ++i) line.push_back(at(tip + i));
    return line;
}

}  // namespace muvex::parser
