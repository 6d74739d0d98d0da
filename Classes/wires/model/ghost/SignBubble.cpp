/*
 * Shows a sign in a circle whose arrow points from a source to a target. In each frame update()
 * turns the arrow, fades the bubble out when the target is near, and moves it towards the place
 * that placeOnScreen() finds. Without a target the bubble fades out and stays where it is.
 */
#include "wires/model/ghost/SignBubble.h"

#include "muvex/utils/MathUtils.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/spritehelper.h"

namespace wires {

using engine::Vec2;
using muvex::nodehelper;

SignBubble* SignBubble::create(Settings settings) {
    auto* bubble = engine::autoreleased(new SignBubble);
    bubble->init();
    bubble->settings_ = std::move(settings);
    bubble->arrow_ = muvex::spritehelper::newsprite("arrowCircle.png")->add(bubble)->get();
    bubble->setContentSize(bubble->arrow_->getContentSize());
    nodehelper::set(bubble->arrow_)->center(bubble);
    bubble->setCascadeOpacityEnabled(true);
    bubble->setOpacity(0);
    bubble->scheduleUpdate();
    return bubble;
}

void SignBubble::setSign(engine::Node* sign) {
    if (sign_) sign_->removeFromParent();
    sign_ = nodehelper::set(sign)->add(this)->center(this)->get();
}

void SignBubble::setTarget(engine::Node* target) {
    target_ = target;
    if (!target) setFadedOut(true);
}

void SignBubble::setFadedOut(bool fadedOut) {
    // update() calls this in every frame, so only a change may start the half-second fade.
    if (std::exchange(fadedOut_, fadedOut) == fadedOut) return;
    muvex::actionhelper::newaction()->fadeto(0.5f, fadedOut ? 0 : 255)->run(this);
}

// Each call covers a tenth of the way that is left, so the bubble glides: after ten calls about
// 35% of the distance to a resting place remains.
void SignBubble::setTargetPosition(const Vec2& position) { setPosition(getPosition().lerp(position, 0.1f)); }

void SignBubble::update(float) {
    if (!target_) return;
    // A target without a parent has left the scene, so its position means nothing any more.
    if (!target_->getParent()) return setTarget(nullptr);
    if (sign_) sign_->setRotation(convertRotationToNodeSpace(0));

    const Vec2 source = settings_.source(), target = target_->getPosition();
    arrow_->setRotation(-muvex::MathUtils::fromRad((target - source).angle()));
    setFadedOut(target.distance(source) < settings_.hideDistance);
    const engine::Node* space = getParent();
    // The bounds are in world space but the positions in the parent's, hence the conversion there
    // and back.
    const Vec2 place = placeOnScreen(space->convertToWorldSpace(source), space->convertToWorldSpace(target));
    setTargetPosition(space->convertToNodeSpace(place));
}

// Short of the target, or else where the line to it leaves the bounds.
Vec2 SignBubble::placeOnScreen(const Vec2& source, const Vec2& target) const {
    const engine::Rect& bounds = settings_.bounds;
    const Vec2 way = (target - source).normalized();
    const Vec2 wanted = target - way * settings_.margin;
    if (bounds.containsPoint(wanted)) return wanted;
    if (way.x != 0) {
        // With bounds from (50, 50) to (950, 550), a source at (500, 300) and a target at (1500,
        // 500), the line climbs 0.2 per unit and meets x = 950 at y = 390.
        const float x = way.x < 0 ? bounds.getMinX() : bounds.getMaxX();
        const float y = target.y + way.y / way.x * (x - target.x);
        if (y > bounds.getMinY() && y < bounds.getMaxY()) return {x, y};
    }
    if (way.y != 0) {
        // A steep line misses the sides: for a target at (600, 1300) it would meet x = 950 at
        // 4800, so the upper edge is taken, at (525, 550).
        const float y = way.y < 0 ? bounds.getMinY() : bounds.getMaxY();
        const float x = target.x + way.x / way.y * (y - target.y);
        if (x > bounds.getMinX() && x < bounds.getMaxX()) return {x, y};
    }
    return {};
}

}  // namespace wires
