/*
 * Lays out a path as a sliding window of pieces that start straight and are bent into curves of
 * many vertices. init() fills the window with the present piece in the middle. Moving on uses up
 * that piece's vertices; then a new piece is added in front and the oldest dropped, so the present
 * piece keeps its index. Listeners hear of the sections of a piece when it is bent, well before it
 * is reached.
 */
#include "muvex/model/path/Path.h"

#include "engine/scene/DrawNode.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/MathUtils.h"
#include "muvex/utils/VisibleRect.h"

#include <cmath>

namespace muvex {

using engine::Vec2;

PathDistanceListenerFunction* PathDistanceListenerFunction::create(const Function& function) {
    auto* listener = autoreleased(new PathDistanceListenerFunction);
    listener->function_ = function;
    return listener;
}

Path::Path(random::Generator* generator) : generator_(generator) {}

Path::~Path() = default;

void Path::init(engine::Node* followed, float visibleLength, float distanceBetweenPoints) {
    followed_ = followed;
    visibleLength_ = static_cast<int>(visibleLength);
    distanceBetweenPoints_ = Assertion::make(distanceBetweenPoints > 0) ? distanceBetweenPoints : 1;
    // Half the visible length in pieces, rounded up, plus two spare. For a length of 1000 and
    // pieces of 100 that is 5 + 2 = 7, so 15 pieces are made and the present one has index 7.
    current_ = static_cast<int>(std::ceil(static_cast<float>(visibleLength_) / distanceBetweenPoints_ / 2)) + 2;
    if (current_ < 0) return;

    for (int i = 0; i <= 2 * current_; ++i) createNextPathPoint();
    for (int i = 1; i < 2 * current_; ++i) explodeNextPath(i);  // each that has both neighbours
}

void Path::addDistanceListener(PathDistanceListener* listener) { listeners_.push_back(listener); }

void Path::addDistanceListener(const PathDistanceListenerFunction::Function& function) {
    // Keeps the wrapper alive, since listeners_ holds only plain pointers.
    listenerFunctions_.emplace_back(PathDistanceListenerFunction::create(function));
    addDistanceListener(listenerFunctions_.back().get());
}

// --- Laying it out ---

void Path::createNextPathPoint() {
    const AtomicRef<PathPoint*> point = PathPoint::create(nextSequence_++);
    if (points_.empty()) {
        point->end = {0, -distanceBetweenPoints_};
    } else {
        const PathPoint& latest = *points_.back();
        point->start = latest.vertices.back();
        point->end = point->start + (latest.end - latest.start).normalized() * distanceBetweenPoints_;
        if (generator_) generator_->twister();  // recorded runs count on this draw
    }
    point->anchor = point->start;
    point->vertices = {point->start, point->end};
    points_.push_back(point);
}

// Needs a neighbour on either side, so the index runs from 1 to size − 2. The newest piece
// therefore stays straight until another follows it.
void Path::explodeNextPath(int index) {
    const auto i = static_cast<size_t>(index);
    const AtomicRef<PathPoint*> point = points_[i];
    if (!Assertion::make(point->vertices.size() == 2)) return;  // it is a curve already, and everybody knows

    auto& vertices = point->vertices;
    vertices.clear();
    MathUtils::createBazierCurve(points_[i - 1]->start, point->start, point->end, points_[i + 1]->end, vertices);
    vertices.push_back(point->end);

    // A copy, because listeners receive the piece itself and may change its vertices while the
    // sections are being told.
    const auto samples = vertices;
    for (size_t k = 0; k + 1 < samples.size(); ++k) {
        Vec2 from = samples[k];
        const Vec2 way = samples[k + 1] - from;
        // Points across the section, unlike getCurrentNormal(), which points along the way.
        Vec2 normal = way.perpendicular().normalized();
        for (size_t n = 0; n < listeners_.size(); ++n) listeners_[n]->onAdvance(way.length(), from, normal, point);
    }
}

// The order matters: only with a new piece behind it can the former last one be bent. Of 15 pieces
// there are 16 and then 15 again, and index 13 is the piece that was last before. Adds nothing to
// the distance; that is left to the callers.
void Path::advanceToNextPathPoint() {
    createNextPathPoint();
    const AtomicRef<PathPoint*> oldest = points_.front();
    oldest->removeObjects();
    points_.erase(points_.begin());
    explodeNextPath(static_cast<int>(points_.size()) - 2);
}

void Path::advanceToLastPathPoint(bool) {
    // Each turn adds one piece and drops one, so the size stays the same. With 15 pieces, 14 turns
    // make the former newest the oldest.
    for (size_t i = points_.size(); i > 1; --i) advanceToNextPathPoint();
}

void Path::clearAllObjects() {
    const auto points = points_;
    for (const auto& point : points) point->removeObjects();
}

// --- Moving on ---

PathPoint* Path::getCurrentPathPoint() { return points_[static_cast<size_t>(current_)]; }

Vec2 Path::getCurrentPoint() { return getCurrentPathPoint()->vertices.front(); }

Vec2 Path::getCurrentNormal() {
    const PathPoint* point = getCurrentPathPoint();
    // At the very end of a piece the way goes on with the next one.
    if (point->vertices.size() < 2) point = points_[static_cast<size_t>(current_) + 1];
    return (point->vertices[1] - point->anchor).normalized();
}

// The dot product tells how far the node is ahead of the present point along the way. On a
// straight stretch a lead of 12 shrinks to 7, 2 and −3, where the loop stops with the point 3
// units in front.
void Path::update(float) {
    if (!followed_) return;
    const Vec2 place = followed_->getPosition();
    while ((place - getCurrentPoint()).dot(getCurrentNormal()) >= 0) advanceBy(5);
}

void Path::advanceBy(float distance) {
    // An infinite distance would never be used up, and with NaN the test for the end would never
    // hold.
    if (!Assertion::make(std::isfinite(distance))) return;
    while (true) {
        // Returns what the piece could not take. With 3 units left in it and a distance of 5,
        // distance_ grows by 3, the window shifts, and the remaining 2 go to the next piece.
        const float left = getCurrentPathPoint()->advance(distance);
        distance_ += distance - left;
        if (left <= 0) return;
        advanceToNextPathPoint();
        distance = left;
    }
}

float Path::advancePoint() {
    float length = 0;
    // Repeats over vertices that coincide, so that a call always makes some way. A piece with one
    // vertex left has no section to go, hence the shift to the next.
    while (length == 0) {
        if (getCurrentPathPoint()->vertices.size() < 2) advanceToNextPathPoint();
        length = getCurrentPathPoint()->advancePoint();
    }
    distance_ += length;
    return length;
}

float Path::advanceToPoint(int sequence) {
    // Returns 0 if the piece is the present one already. Otherwise it stops after the first
    // section inside the wanted piece, not at its start, and the result includes that section.
    if (getCurrentPathPoint()->getSequence() > sequence) return -1;
    float length = 0;
    while (getCurrentPathPoint()->getSequence() < sequence) length += advancePoint();
    return length;
}

// --- For developers ---

void Path::onDraw(const engine::Mat4& transform, uint32_t flags) {
    const engine::ColorRgbaF white(1, 1, 1, 1), red(1, 0, 0, 1), green(0, 1, 0, 1), blue(0, 0, 1, 1);
    constexpr float DOT = 5;
    auto* pen = engine::DrawNode::create(2);
    for (const auto& point : points_) {
        pen->drawLine(point->start, point->end, red);
        for (const auto& vertex : point->vertices) pen->drawPoint(vertex, DOT, white);
        pen->drawPoint(point->start, DOT, red);
        pen->drawPoint(point->end, DOT, red);
    }
    if (!points_.empty()) {
        const Vec2 here = getCurrentPoint(), across = getCurrentNormal().perpendicular() * 100;
        pen->drawPoint(here, DOT, green);
        pen->drawLine(here - across, here + across, green);
        const Vec2 half = Vec2(VisibleRect::getVisibleRect().size) / 2;
        pen->drawRect(here - half, here + half, blue);
    }
    pen->draw(&engine::Renderer::get(), transform, flags);
}

}  // namespace muvex
