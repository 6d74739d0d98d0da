/*
 * Joins two planets by a four-cornered strip between two tangents, which pulls on what is inside
 * it. The tangents, the pull and the polygon are worked out once from the planets' positions and
 * radii, so these must be set before createPassage(). The same polygon serves for drawing and for
 * the test of whether a point is inside.
 */
#include "vashtel/model/planets/PlanetPassage.h"

#include "engine/scene/DrawNode.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/MathUtils.h"
#include "muvex/utils/render/spritehelper.h"
#include "vashtel/model/planets/Planet.h"
#include "vashtel/model/themes/themeshelper.h"

namespace vashtel {

using engine::Vec2;
using muvex::MathUtils;

bool PlanetPassage::clockwiseStatic = false;

PlanetPassage* PlanetPassage::createPassage(Planet* from, Planet* to) {
    auto* passage = new PlanetPassage(from, to);
    return engine::created(passage, passage->init());
}

PlanetPassage::~PlanetPassage() = default;

bool PlanetPassage::init() {
    ScreenObject::init();
    // Takes the present value and leaves its opposite for the next passage, so passages made in a
    // row alternate: false, true, false.
    clockwise_ = std::exchange(clockwiseStatic, !clockwiseStatic);
    from_->setMovingCW(clockwise_);
    from_->initGravityLines();

    const float side = clockwise_ ? -1 : 1;
    const auto touch = [&](PlanetPassageLine& line, float fromRadius, float toRadius) {
        Vec2 normal;
        MathUtils::getTouchingTangentOfTwoCircles(from_->getPosition(), to_->getPosition(), fromRadius, toRadius,
                                                  line.start, line.end, normal, side);
        return normal;
    };
    gravityDirection_ = touch(firstLine_, from_->getRadius(), to_->getCoreRadius()) * -side;
    touch(secondLine_, from_->getCoreRadius(), to_->getRadius());
    // Out along one line and back along the other, or the outline would cross itself. Which way
    // round that runs depends on the side, so the next call evens it out.
    polygon_ = {firstLine_.start, firstLine_.end, secondLine_.end, secondLine_.start};
    MathUtils::ensureClockwise(polygon_);

    addChild(ground_ = engine::DrawNode::create(), 0, "bg");
    redrawPassage(themeshelper::getCurrentPalette()->obstacleColor);
    hook().zOrder(1).view();
    return true;
}

void PlanetPassage::redrawPassage(const engine::ColorRgb& fill) {
    ground_->clear();
    ground_->drawSmoothPolygon(polygon_, engine::ColorRgbaF(fill), 2,
                               engine::ColorRgbaF(themeshelper::getCurrentPalette()->planetColor));
}

void PlanetPassage::createArrows() {
    if (!muvex::Assertion::make(!arrows_)) arrows_->removeFromView();
    arrows_ = ScreenObject::create();
    arrows_->setCascadeColorEnabled(true);
    arrows_->hook().zOrder(5).view();

    const Vec2 entrance = firstLine_.start.midpoint(secondLine_.start);
    const Vec2 way = firstLine_.end.midpoint(secondLine_.end) - entrance;
    // One arrow for each full 160 units but at least one, evenly spread: a way of 500 gets three,
    // at 125, 250 and 375.
    const int count = std::max(1, static_cast<int>(way.length() / 160));
    for (int i = 1; i <= count; ++i) {
        const Vec2 place = entrance + way * static_cast<float>(i) / static_cast<float>(count + 1);
        muvex::spritehelper::newsprite("arrow.png")->stw(30)->rotrad(-way.angle())->pos(place)->add(arrows_);
    }
    // Set only here, so getDirection() tells nothing until the arrows have been made.
    direction_ = way.normalized();
    setPowerOn(false);
}

void PlanetPassage::setBoostEnabled(bool enabled) {
    boostEnabled_ = enabled;
    if (enabled) redrawPassage({255, 212, 128});
}

void PlanetPassage::setPowerOn(bool on) {
    if (arrows_) arrows_->setColor(themeshelper::getCurrentPalette()->getArrowColor(on));
}

void PlanetPassage::setActive(bool active) {
    // Only the change from active to inactive goes on; switching on sets the flag and brings no
    // picture back. The arrows have a hook of their own, so they are removed separately.
    if (std::exchange(active_, active) == active || active) return;
    if (arrows_) arrows_->removeFromView();
    removeFromView();
}

float PlanetPassage::getGapDistanceBetweenPlanets() const {
    // From rim to rim: centres 500 apart with radii of 150 and 200 leave 150. Overlapping discs
    // give a negative number.
    return from_->getPosition().distance(to_->getPosition()) - from_->getRadius() - to_->getRadius();
}

bool PlanetPassage::isWithinBounds(const Vec2& point) const {
    return MathUtils::isWithinConvexPolygonBounds(polygon_, point);
}

GravityArea* PlanetPassage::getGravityArea(const GravityAreaContext* context) {
    return active_ && isWithinBounds(context ? context->node->getPosition() : getPosition()) ? this : nullptr;
}

void PlanetPassage::applyGravity(const engine::Node*, Vec2& force, float& angle) {
    force = gravityDirection_ * -PULL;
    angle = gravityDirection_.angle();
}

void PlanetPassage::setGravityAreaActive(bool active) {
    if (!active) setPowerOn(false);
}

}  // namespace vashtel
