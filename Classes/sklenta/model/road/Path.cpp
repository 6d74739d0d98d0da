/*
 * Rounds the corners of the road's lines and cuts the strip between two lines into polygons.
 * offset() keeps the number of corners, so one index means the same bend in both lines.
 * createBazierTurns() appends to the turns, so it should run once per line, and before
 * getPathPoints() or createPolygons(), which join the turns with straights.
 */
#include "sklenta/model/road/Path.h"

#include "muvex/utils/MathUtils.h"

namespace sklenta::model {

using namespace engine;
using muvex::MathUtils;

namespace {

constexpr Vec2 EDGE_DROP(0, -10);

Vec2 rightOf(const Vec2& direction) { return -direction.perpendicular(); }

void addStraightEdges(PathPiece& piece, const Points& left, const Points& right) {
    for (const Points& side : {left, right})
        piece.extraPolygons.emplace_back(
            Polygon::create({side[0], side[1], side[1] + EDGE_DROP, side[0] + EDGE_DROP}, true, Polygon::NO_SIDES));
}

}  // namespace

struct Path::Corner {
    Vec2 at;
    Vec2 in;  // directions
    Vec2 out;
    bool turnsRight;
};

// Reads both neighbours, so the index must be neither the first nor the last point.
Path::Corner Path::cornerAt(std::size_t index) const {
    const Vec2 before = points_[index - 1], at = points_[index], after = points_[index + 1];
    return {at, (at - before).normalized(), (after - at).normalized(), (at - before).cross(after - at) < 0};
}

// Needs at least two points. The ends move squarely off their own straights, and the result has
// corners but no turns yet.
Path Path::offset(float distance) const {
    const std::size_t last = points_.size() - 1;
    Points moved = {points_[0] + distance * rightOf((points_[1] - points_[0]).normalized())};
    for (std::size_t i = 1; i < last; ++i) {
        // Where the two moved straights meet; this also holds for a corner that is none.
        const Corner corner = cornerAt(i);
        // At a right angle the dot product is 0, so distance 10 moves the corner 10 to the right
        // of both directions. The directions must not be opposite, or the divisor is 0.
        moved.push_back(corner.at + rightOf(corner.in + corner.out) * (distance / (1 + corner.in.dot(corner.out))));
    }
    moved.push_back(points_[last] + distance * rightOf((points_[last] - points_[last - 1]).normalized()));
    return Path(std::move(moved));
}

void Path::createBazierTurns(const Path& centre, float offset, bool rightSide, float radius) {
    const float side = rightSide ? offset : -offset;
    for (std::size_t i = 1; i + 1 < points_.size(); ++i) {
        const auto [at, in, out, turnsRight] = cornerAt(i);
        const Vec2 middle = centre.points_[i];
        // On the inside of the bend the curve starts and ends one radius from this line's own
        // corner. On the outside the ends are measured from beside the centre's corner, so with
        // offset 10 and a right angle they lie radius + 10 from the outer corner, which gives a
        // wider curve.
        if (rightSide == turnsRight)
            addTurn(at - radius * in, at, at + radius * out, true);
        else
            addTurn(middle + side * rightOf(in) - radius * in, at, middle + side * rightOf(out) + radius * out, false);
    }
}

void Path::createBazierTurns(const Path& left, const Path& right, float offset, float radius) {
    for (std::size_t i = 1; i + 1 < points_.size(); ++i) {
        const auto [at, in, out, turnsRight] = cornerAt(i);
        const Vec2 inner = (turnsRight ? right : left).points_[i];
        // Leads from the inner side back to the centre: leftwards when the right side is the inner
        // one. With the sides' own offset, the centre's curve thus starts and ends level with the
        // inner one.
        const float back = turnsRight ? -offset : offset;
        addTurn(inner + back * rightOf(in) - radius * in, at, inner + back * rightOf(out) + radius * out, false);
    }
}

void Path::addTurn(const Vec2& from, const Vec2& corner, const Vec2& to, bool innerSide) {
    constexpr float STEP = 0.01f;
    constexpr float SPACING = 2.5f;
    Points curve;
    MathUtils::createBazierCurve(from, corner, to, curve, STEP);
    turns_.push_back({{}, innerSide});
    MathUtils::trimToTargetDistance(curve, turns_.back().points, SPACING);
}

// The corners themselves are left out, so before the turns are made this gives just the two ends.
Points Path::getPathPoints() const {
    Points points = {points_.front()};
    for (const Turn& turn : turns_) points.insert(points.end(), turn.points.begin(), turn.points.end());
    points.push_back(points_.back());
    return points;
}

// Walks both lines in step, so b needs as many turns as a, and none may be empty. Outlines run
// forward along the left side and back along the right.
std::vector<PathPiece> Path::createPolygons(const Path& a, const Path& b, bool withExcrusions) {
    std::vector<PathPiece> pieces;
    Vec2 left = a.points_.front(), right = b.points_.front();
    for (std::size_t i = 0; i < a.turns_.size(); ++i) {
        const Points &leftTurn = a.turns_[i].points, &rightTurn = b.turns_[i].points;
        if (left != leftTurn.front() || right != rightTurn.front()) {
            Points outline = {left};
            if (left != leftTurn.front()) outline.push_back(leftTurn.front());
            // 2 when the left side has a length here. It is 1 when the last turn ended where this
            // one starts, which leaves a triangle with a single left point.
            const int split = int(outline.size());
            outline.push_back(rightTurn.front());
            if (right != rightTurn.front()) outline.push_back(right);
            pieces.push_back({Polygon::create(outline, false, split)});
            if (withExcrusions) addStraightEdges(pieces.back(), {left, leftTurn.front()}, {right, rightTurn.front()});
        }

        Points outline = leftTurn;
        // Reversed, or the outline would cross itself. With 3 points on the left and 4 on the
        // right, the split index is 3 of 7.
        outline.insert(outline.end(), rightTurn.rbegin(), rightTurn.rend());
        pieces.push_back({Polygon::create(outline, false, int(leftTurn.size()))});
        if (withExcrusions)
            for (const Points& turn : {leftTurn, rightTurn}) addTurnExcrusionPolygons(turn, pieces.back(), EDGE_DROP);
        left = leftTurn.back();
        right = rightTurn.back();
    }
    // Added even without turns, so a plain straight gives exactly this one piece.
    pieces.push_back({Polygon::create({left, a.points_.back(), b.points_.back(), right}, false, 2)});
    if (withExcrusions) addStraightEdges(pieces.back(), {left, a.points_.back()}, {right, b.points_.back()});
    return pieces;
}

Points Path::excrude(const Points& points, const Vec2& offset) {
    Points band;
    for (const Vec2& point : points) band.push_back(point + offset);
    band.insert(band.end(), points.rbegin(), points.rend());
    return band;
}

// A turn that goes back along x gets two bands, since one would fold over itself.
void Path::addTurnExcrusionPolygons(const Points& points, PathPiece& piece, const Vec2& offset) {
    for (Points side : {points, Points(points.rbegin(), points.rend())}) {
        // The first pass keeps the part before the fold, the second the part after it, taken from
        // the far end. For x of 0, 3, 5, 4, 1 these are 0, 3, 5 and 1, 4, 5, which meet at 5.
        side.resize(getHorizontalDeflectionIndex(side));
        piece.extraPolygons.emplace_back(Polygon::create(excrude(side, offset), true, Polygon::NO_SIDES));
        if (side.size() == points.size()) return;
    }
}

std::size_t Path::getHorizontalDeflectionIndex(const Points& points) {
    float firstStep = 0;
    for (std::size_t i = 1; i < points.size(); ++i) {
        const float step = points[i].x - points[i - 1].x;
        if (step * firstStep < 0) return i;
        // Vertical steps at the start give no direction, so the first step that moves along x sets
        // it: 5, 5, 7, 6 returns 3.
        if (firstStep == 0) firstStep = step;
    }
    return points.size();
}

// The points must not be empty, since the result is dereferenced. Of equally low points the first
// is taken.
Vec2 Path::getVerticalLowestPoint(const Points& points) { return *std::ranges::min_element(points, {}, &Vec2::y); }

}  // namespace sklenta::model
