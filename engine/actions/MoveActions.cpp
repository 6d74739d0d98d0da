/*
 * Moves, scales, turns and skews a node over time. The moves and the "by" turns and skews keep a
 * SharedWay: startWithTarget begins it at the node's value, and update passes in the current
 * value, sets the result and stores it as seen, so that the next update can tell what others
 * changed in between. The scales and the "to" turns and skews keep a plain start and end and
 * overwrite what others set. A start is needed before the first update.
 */
#include "engine/actions/MoveActions.h"

#include "engine/actions/Made.h"
#include "engine/scene/Node.h"

#include <cmath>

namespace engine {

// With no depth to cover, update leaves the node's Z alone.
MoveBy* MoveBy::create(float seconds, const Vec2& delta) { return create(seconds, Vec3(delta.x, delta.y, 0)); }

MoveBy* MoveBy::create(float seconds, const Vec3& delta) {
    auto* move = new MoveBy;
    move->delta_ = delta;
    return made(move, seconds);
}

MoveBy* MoveBy::clone() const { return create(getDuration(), delta_); }

MoveBy* MoveBy::reverse() const { return create(getDuration(), Vec3(-delta_.x, -delta_.y, -delta_.z)); }

void MoveBy::startWithTarget(Node* target) {
    IntervalAction::startWithTarget(target);
    const Vec2 from = target->getPosition();
    // Both ends are fixed now, not in create, so the same action can run again from wherever the
    // node is.
    way_.begin(from, from + Vec2(delta_.x, delta_.y));
    depth_.begin(target->getPositionZ(), target->getPositionZ() + delta_.z);
}

void MoveBy::update(float progress) {
    Node* node = getTarget();
    if (!node) return;
    // On a way from 0 to 100 the node is at 50 at half time. If other code then moves it to 60,
    // both ends shift by 10, and progress 0.75 gives 85 instead of 75.
    node->setPosition(way_.at(node->getPosition(), progress));
    way_.seen = node->getPosition();  // the node may have its own idea of the place
    // Skips Z altogether when it has no way to go, so that a flat move never writes it.
    if (depth_.start == depth_.end) return;
    node->setPositionZ(depth_.at(node->getPositionZ(), progress));
    depth_.seen = node->getPositionZ();
}

MoveTo* MoveTo::create(float seconds, const Vec2& position) {
    auto* move = new MoveTo;
    move->position_ = position;
    return made(move, seconds);
}

MoveTo* MoveTo::clone() const { return create(getDuration(), position_); }

void MoveTo::startWithTarget(Node* target) {
    MoveBy::startWithTarget(target);
    // The base class has begun a way with a delta of zero, so start and seen are right and only
    // the end is missing. This has to come after that call, which sets end too. What others add
    // during the run shifts this end as well.
    way_.end = position_;
}

ScaleTo* ScaleTo::create(float seconds, float scale) { return create(seconds, scale, scale); }

ScaleTo* ScaleTo::create(float seconds, float x, float y) {
    auto* action = new ScaleTo;
    action->end_ = {x, y};
    return made(action, seconds);
}

ScaleTo* ScaleTo::clone() const { return create(getDuration(), end_.x, end_.y); }

void ScaleTo::startWithTarget(Node* target) {
    IntervalAction::startWithTarget(target);
    start_ = {target->getScaleX(), target->getScaleY()};
}

void ScaleTo::update(float progress) {
    if (!getTarget()) return;
    // The end is taken as stored, as interpolation may miss it by a rounding error.
    const Vec2 scale = progress == 1 ? end_ : start_.lerp(end_, progress);
    getTarget()->setScale(scale.x, scale.y);
}

ScaleBy* ScaleBy::create(float seconds, float factor) { return create(seconds, factor, factor); }

ScaleBy* ScaleBy::create(float seconds, float x, float y) {
    auto* action = new ScaleBy;
    action->factor_ = {x, y};
    return made(action, seconds);
}

ScaleBy* ScaleBy::clone() const { return create(getDuration(), factor_.x, factor_.y); }

ScaleBy* ScaleBy::reverse() const {
    // A factor of 0 has no inverse, and one such axis is enough to make the action irreversible.
    if (factor_.x == 0 || factor_.y == 0) return nullptr;
    // Growing by 4 is undone by 0.25.
    return create(getDuration(), 1 / factor_.x, 1 / factor_.y);
}

void ScaleBy::startWithTarget(Node* target) {
    ScaleTo::startWithTarget(target);
    // Must follow the base class's start, which reads start_. A scale of 1.5 with factor 2 ends at
    // 3; update is inherited.
    end_ = start_ * factor_;
}

RotateTo* RotateTo::create(float seconds, float degrees) {
    auto* action = new RotateTo;
    action->degrees_ = degrees;
    return made(action, seconds);
}

RotateTo* RotateTo::clone() const { return create(getDuration(), degrees_); }

void RotateTo::startWithTarget(Node* target) {
    IntervalAction::startWithTarget(target);
    // Drops whole turns but keeps the sign, so a node at 730 degrees starts from 10.
    start_ = std::fmod(target->getRotation(), 360.0f);
    // The difference can still exceed a turn. After fmod it lies between -360 and 360, and the
    // next two lines bring it to at most half a turn either way. From 350 to 10 it is -340, which
    // becomes 20, and the node ends at 370. Exactly 180 or -180 keeps its direction.
    way_ = std::fmod(degrees_ - start_, 360.0f);
    if (way_ > 180) way_ -= 360;
    if (way_ < -180) way_ += 360;
}

void RotateTo::update(float progress) {
    if (getTarget()) getTarget()->setRotation(start_ + way_ * progress);
}

// Turns about z only, so update never writes the tilt.
RotateBy* RotateBy::create(float seconds, float degrees) { return create(seconds, Vec3(0, 0, degrees)); }

RotateBy* RotateBy::create(float seconds, const Vec3& degrees) {
    auto* action = new RotateBy;
    action->degrees_ = degrees;
    return made(action, seconds);
}

RotateBy* RotateBy::clone() const { return create(getDuration(), degrees_); }

RotateBy* RotateBy::reverse() const { return create(getDuration(), Vec3(-degrees_.x, -degrees_.y, -degrees_.z)); }

void RotateBy::startWithTarget(Node* target) {
    IntervalAction::startWithTarget(target);
    const Vec3 from = target->getRotation3D();
    // The turn about z has a way of its own, apart from x and y, so each takes up outside changes
    // separately.
    way_.begin(from.z, from.z + degrees_.z);
    tilt_.begin({from.x, from.y}, {from.x + degrees_.x, from.y + degrees_.y});
}

void RotateBy::update(float progress) {
    Node* node = getTarget();
    if (!node) return;
    node->setRotation(way_.at(node->getRotation(), progress));
    way_.seen = node->getRotation();
    // Without a tilt the 3D rotation is left untouched.
    if (tilt_.start == tilt_.end) return;
    // Read after setRotation, so that now.z already holds the new turn; an earlier reading would
    // undo it when written back below.
    const Vec3 now = node->getRotation3D();
    const Vec2 tilt = tilt_.at({now.x, now.y}, progress);
    node->setRotation3D({tilt.x, tilt.y, now.z});
    tilt_.seen = tilt;
}

SkewTo* SkewTo::create(float seconds, float x, float y) {
    auto* action = new SkewTo;
    action->end_ = {x, y};
    return made(action, seconds);
}

SkewTo* SkewTo::clone() const { return create(getDuration(), end_.x, end_.y); }

void SkewTo::startWithTarget(Node* target) {
    IntervalAction::startWithTarget(target);
    start_ = {target->getSkewX(), target->getSkewY()};
}

void SkewTo::update(float progress) {
    if (!getTarget()) return;
    // As with the scale, the exact end is used at progress 1.
    const Vec2 skew = progress == 1 ? end_ : start_.lerp(end_, progress);
    getTarget()->setSkewX(skew.x);
    getTarget()->setSkewY(skew.y);
}

SkewBy* SkewBy::create(float seconds, float x, float y) {
    auto* action = new SkewBy;
    action->delta_ = {x, y};
    return made(action, seconds);
}

SkewBy* SkewBy::clone() const { return create(getDuration(), delta_.x, delta_.y); }

SkewBy* SkewBy::reverse() const { return create(getDuration(), -delta_.x, -delta_.y); }

void SkewBy::startWithTarget(Node* target) {
    IntervalAction::startWithTarget(target);
    const Vec2 from(target->getSkewX(), target->getSkewY());
    // One way serves both axes; a change by others to one axis shifts only that component.
    way_.begin(from, from + delta_);
}

void SkewBy::update(float progress) {
    Node* node = getTarget();
    if (!node) return;
    const Vec2 skew = way_.at({node->getSkewX(), node->getSkewY()}, progress);
    node->setSkewX(skew.x);
    node->setSkewY(skew.y);
    // Without this the action would take its own step for somebody else's change and add it to the
    // way again.
    way_.seen = skew;
}

}  // namespace engine
