/*
 * Hangs a chain of links between two anchors, seats balls on it and lets both fall when it is cut.
 * The links are joined first, then moved onto a half circle, and only then are balls seated,
 * because their spacing is measured from where the links are. The two lists hold just what still
 * hangs: a piece that falls leaves them and ends by its own timer.
 */
#include "brunquet/model/wires/Wire.h"

#include "engine/base/Random.h"
#include "engine/physics/Joints.h"
#include "muvex/utils/RenderUtils.h"

#include <numbers>

namespace brunquet::model {

using namespace engine;

Wire* Wire::create(World& world, const Vec2& anchor1, const Vec2& anchor2) {
    auto* wire = autoreleased(new Wire);
    wire->world_ = &world;
    wire->setAnchors(anchor1, anchor2);
    return wire;
}

void Wire::setAnchors(const Vec2& anchor1, const Vec2& anchor2) {
    anchor1_ = anchor1;
    anchor2_ = anchor2;
    area_ = muvex::RenderUtils::getRectFromPoints({anchor1, anchor2});
}

void Wire::addToWorld() {
    // The flag is never cleared, so a wire that comes into the window again isn't built a second
    // time.
    if (std::exchange(hungUp_, true)) return;
    generateLinks();
    hangInHalfCircle();
    generateObstacles();
    world_->display->addWireToView(this);
    for (WireObstacle* ball : obstacles_) world_->display->addWireObstacleToView(ball);
    for (WireLink* link : links_) world_->display->addWireLinkToView(link);
}

void Wire::removeFromWorld() {
    // The lists are emptied before their pieces are destroyed, so nothing that the view does in
    // answer can disturb the loops.
    for (const auto& ball : std::exchange(obstacles_, {})) ball->destroyBody();
    for (const auto& link : std::exchange(links_, {})) link->destroyBody();
    world_->display->removeWireFromView(this);
}

void Wire::generateLinks() {
    constexpr float SLACK = 1.1f;
    const physics::HangingChain chain{SCALE.toMeters(anchor1_), SCALE.toMeters(anchor2_), WireLink::LENGTH, SLACK};
    physics::hangChain(world_->collisions->getGroundBody(), chain, [this](const b2Vec2& center, float angle) {
        links_.pushBack(WireLink::create(*world_, this, center, angle));
        return links_.back()->getBody();
    });
}

// The joints pull it together from there, once the world steps.
void Wire::hangInHalfCircle() {
    constexpr float PI = std::numbers::pi_v<float>;
    const Vec2 middle = anchor1_.midpoint(anchor2_), radius = anchor2_ - middle;
    Points centres;
    for (std::size_t i = 0; i < links_.size(); ++i) {
        // The spokes run from half a turn back, at the first anchor, up to the second. With ten
        // links they stand at -171, -153 and so on to -9 degrees from the radius, which is the
        // lower half when the second anchor is on the right.
        const Vec2 spoke = radius.rotated(PI * (float(i) + 0.5f) / float(links_.size()) - PI);
        // A quarter turn on from the spoke, so that each link lies along the circle: -171 becomes
        // -81 degrees.
        const float angle = radius.angle() + PI * ((float(i) + 0.5f) / float(links_.size()) - 0.5f);
        physics::setTransform(links_[i]->getBody(), SCALE.toMeters(centres.emplace_back(middle + spoke)), angle);
    }
    area_ = muvex::RenderUtils::getRectFromPoints(centres);
}

// Side by side along the wire, but for one gap.
void Wire::generateObstacles() {
    constexpr float GAP = 60;
    const auto anySize = [] { return float(uniformInt(40, 70)); };
    const auto x = [this](int link) { return SCALE.fromMeters(links_[std::size_t(link)]->getBody()->GetPosition().x); };
    const int last = int(links_.size()) - 1;

    float size = anySize();
    int low = uniformInt(0, last), high = low;
    // The gap grows from a random link to both sides in turn until it is 60 units wide or takes up
    // the whole wire. A side that has reached its end just loses its turn.
    for (bool lower = true; (low > 0 || high < last) && x(high) - x(low) < GAP; lower = !lower) {
        if (lower)
            low = std::max(low - 1, 0);
        else
            high = std::min(high + 1, last);
    }

    // Widths are measured sideways only, so steep links near the anchors add little. A ball of 40
    // needs more than 44 units if it is the first, and more than 50 later.
    float needed = size * 1.1f, free = 0;
    for (int link = 1, count = 0; link < last; ++link) {
        if (link >= low && link <= high) continue;
        ++count;
        free += x(link) - x(link - 1);
        if (free <= needed) continue;
        // The middle of the links counted since the last ball: at link 9 after a count of 4 it is
        // link 7.
        const auto seat = std::size_t(float(link) - float(count) / 2);
        createObstacle(*links_[seat], size);
        size = anySize();
        needed = size * 1.25f;
        free = 0;
        count = 0;
    }
}

WireObstacle* Wire::createObstacle(const WireLink& seat, float diameter) {
    obstacles_.pushBack(WireObstacle::create(*world_, seat, diameter / 2));
    return obstacles_.back();
}

void Wire::cut(WireLink* link) {
    // A fallen link is no longer in the list, so cutting it again can't start a second fall.
    if (!links_.contains(link)) return;
    world_->display->wireIsCut(link);
    link->disconnectBody();
    removeLink(link);
    disconnectObstacles();
}

void Wire::disconnectObstacles() {
    for (const auto& ball : std::exchange(obstacles_, {})) ball->disconnectBody();
}

}  // namespace brunquet::model
