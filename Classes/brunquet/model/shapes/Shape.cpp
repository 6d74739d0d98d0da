/*
 * Turns lists of cells into figures with a physics body, and drives the one that flies. Cells are
 * counted from the figure's lower left corner, position and size are in units, and the body works
 * in metres about the figure's middle. Contacts reported between frames are only noted; fly uses
 * them up once a frame. Merging rebuilds cells, size and position first and then the body, which
 * is made from them.
 */
#include "brunquet/model/shapes/Shape.h"

#include "engine/base/Random.h"
#include "engine/physics/Shapes.h"
#include "quorvel/model/board/BoardMath.h"

#include <numbers>

namespace brunquet::model {

using namespace engine;

namespace {

constexpr float FLYING_SPEED = 100;  // units a second
constexpr float JUMP_SPEED = 8;      // metres a second
constexpr Vec2 HALF_A_CELL(0.5f, 0.5f);

}  // namespace

Shape* Shape::create(World& world, const std::vector<muvex::IntPoint>& cells, bool bird) {
    auto* shape = autoreleased(new Shape);
    shape->world_ = &world;
    shape->bird_ = bird;
    Points points;
    for (const auto& cell : cells) points.emplace_back(float(cell.x), float(cell.y));
    shape->setCells(std::move(points), {});
    return shape;
}

// The cells may start anywhere, even below zero after a merge to the left. What normalizing shifts
// them by goes into the position, so the figure stays where it was: cells from (-1,0) on put its
// corner one cell left of the origin.
void Shape::setCells(Points cells, const Vec2& origin) {
    const Rect bounds = quorvel::BoardMath::normalizePoints(cells);
    points_ = std::move(cells);
    size_ = bounds.size * CELL;
    position_ = origin + bounds.origin * CELL + Vec2(size_) / 2;
}

Rect Shape::getWorldCoordinates() { return {position_ - Vec2(size_) / 2, size_}; }

void Shape::addToWorld() {
    createBody();
    world_->display->addShapeToView(this);
}

void Shape::removeFromWorld() {
    destroyBody();
    world_->display->removeShapeFromView(this);
}

void Shape::createBody() {
    b2BodyDef definition;
    definition.type = bird_ ? b2_dynamicBody : b2_staticBody;
    definition.position = SCALE.toMeters(position_);
    definition.allowSleep = false;
    definition.linearDamping = bird_ ? 1.4f : 0.05f;
    definition.fixedRotation = bird_;
    body_.create(world_->collisions, definition, this);

    // A hanging cell's box has only 0.9 of the cell's width, which leaves a tenth of a cell free
    // between neighbours. The bird's boxes fill their cells.
    const float half = SCALE.toMeters(CELL) / 2 * (bird_ ? 1 : 0.9f);
    for (const Vec2& point : points_) {
        // Box centres are relative to the middle of the figure. With two cells side by side, the
        // left one lies at (0.5, 0.5) - (1, 0.5) = (-0.5, 0) cells.
        const b2Vec2 center = SCALE.toMeters((point + HALF_A_CELL) * CELL - Vec2(size_) / 2);
        physics::addShape(body_, physics::box({half, half}, center), {.density = 1, .friction = 1});
    }
    CONTACTS.setContactType(body_, SHAPE);
}

void Shape::fly() {
    if (!body_) return;
    // A frame counts once, however many balls were touched. Frames without a touch keep the count,
    // and another wire starts it again at 1.
    if (const Wire* wire = std::exchange(touchedWire_, nullptr))
        framesOnIt_ = std::exchange(lastWire_, wire) == wire ? framesOnIt_ + 1 : 1;

    const b2Vec2 velocity = body_->GetLinearVelocity();
    // A bird that has come to a complete stop gets a random push to free it. Otherwise its
    // sideways speed is renewed, except in a frame after a touch at its side, and its vertical
    // speed is left to gravity and jumps.
    if (velocity == b2Vec2_zero) {
        const float x = float(uniformInt(-10, 10)), y = float(uniformInt(-10, 10));
        body_->ApplyForceToCenter({32 * x, 32 * y}, true);
    } else if (!std::exchange(heldBack_, false)) {
        body_->SetLinearVelocity({direction_ * SCALE.toMeters(FLYING_SPEED), velocity.y});
    }
    position_ = SCALE.fromMeters(body_->GetPosition());
}

// The next frame gives it its speed sideways back.
void Shape::jump() {
    // The upward speed is set, not added, so quick jumps don't pile up.
    if (body_) body_->SetLinearVelocity({body_->GetLinearVelocity().x / 32, JUMP_SPEED});
}

// Reads the body, so whatever measures or merges figures needs both to have one.
Vec2 Shape::corner() const { return SCALE.fromMeters(body_->GetPosition()) - Vec2(size_) / 2; }

Points Shape::cellCentres() const {
    Points centres;
    for (const Vec2& point : points_) centres.push_back(corner() + (point + HALF_A_CELL) * CELL);
    return centres;
}

Vec2 Shape::nearestWayTo(const Shape& other) const {
    Vec2 nearest(1e9f, 0);
    for (const Vec2& own : cellCentres())
        for (const Vec2& theirs : other.cellCentres())
            if (own.distanceSquared(theirs) < nearest.lengthSquared()) nearest = theirs - own;
    // A bird on the floor rests a hair above it, and yet what lies there on its right is straight to the right.
    if (nearest.x > 0 && nearest.y < 0 && nearest.y > -1) nearest.y = 0;
    return nearest;
}

// The folding is lopsided, and must stay so: straight to the right and straight below count, the other two don't.
bool Shape::isInLineWith(const Shape& other) const {
    constexpr float QUARTER = std::numbers::pi_v<float> / 2;
    float angle = nearestWayTo(other).angle();
    while (angle < 0) angle += QUARTER;
    while (angle > QUARTER) angle -= QUARTER;
    // Within 9 degrees after folding: 95 degrees folds to 5 and counts, while 85 stays as it is
    // and doesn't.
    return angle < QUARTER / 10;
}

bool Shape::isBelow(const Shape& other) const {
    const Vec2 way = nearestWayTo(other);
    // True when the nearest cell of the other lies less than 45 degrees from straight up: (10, 30)
    // counts, (30, 30) doesn't.
    return way.y > std::abs(way.x);
}

bool Shape::isCaughtBy(const Wire* wire) const {
    constexpr int PATIENCE = 300;  // frames
    return wire == lastWire_ && framesOnIt_ > PATIENCE;
}

// Its own cells stay where they are, and the new ones snap to their grid.
void Shape::take(const Shape& other) {
    // Bodies seldom stand exactly on each other's grid: a distance of 2.96 cells is rounded to 3.
    // Cells that are already taken are skipped below, or they would get two boxes.
    const Vec2 apart = (other.corner() - corner()) / CELL;
    const Vec2 offset(std::round(apart.x), std::round(apart.y));
    Points added;
    for (const Vec2& point : other.points_)
        if (std::ranges::find(points_, point + offset) == points_.end()) added.push_back(point + offset);

    Points all = points_;
    all.insert(all.end(), added.begin(), added.end());
    // corner() depends on the old size, and as an argument it is worked out before setCells
    // changes that.
    setCells(std::move(all), corner());
    createBody();
    // The added cells are still counted from the corner as it was before the merge, so they can be
    // negative.
    world_->display->updateShapePointsOnView(this, added);
}

}  // namespace brunquet::model
