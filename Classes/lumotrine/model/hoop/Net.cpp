/*
 * Turns a pattern into hinged bodies below a rim, and lets the ball's touches drop it. init()
 * places the strings by the rim's present transform, so the rim must already stand where it
 * belongs. The first touch starts a clock that advance() carries on, and the clock decides which
 * later touches still count.
 */
#include "lumotrine/model/hoop/Net.h"

#include "engine/physics/Joints.h"
#include "lumotrine/model/KVTGameplayModel.h"
#include "lumotrine/model/Running.h"
#include "muvex/model/collision/CollisionEntityFilterManager.h"
#include "muvex/model/collision/PhysicsUnits.h"
#include "muvex/utils/render/ActionUtils.h"

#include <box2d/box2d.h>

namespace lumotrine {

using engine::Vec2;

namespace {

// Two ends count as one when they lie within one unit. At most one place comes back, so a pair of
// strings gets a single hinge even if both its ends meet.
std::optional<Vec2> sharedEnd(const NetPattern::String& a, const NetPattern::String& b) {
    for (const Vec2& end : {a.start, a.end}) {
        if (end.distance(b.start) <= 1 || end.distance(b.end) <= 1) return end;
    }
    return std::nullopt;
}

}  // namespace

void Net::init(const NetPattern& pattern, b2Body* rim, float rimWidth) {
    // With a rim 55 wide, the pattern's point (0.5, 0) lands at (23.4, -22) from the rim's centre,
    // before the rim's rotation.
    const auto inTheWorld = [=](const Vec2& point) {
        return muvex::toView(rim->GetWorldPoint(muvex::toPhysics((point * 0.85f - Vec2(0, 0.4f)) * rimWidth)));
    };
    const std::function<void()> onTouch = [this] { onPlayerCollision(); };

    std::vector<NetPattern::String> strings = pattern.strings;
    for (NetPattern::String& string : strings) {
        string.start = inTheWorld(string.start);
        string.end = inTheWorld(string.end);
        NetLink* link = NetLink::create(string.start, string.end, string.touchesBall ? onTouch : nullptr);
        const Vec2 top = string.start.y > string.end.y ? string.start : string.end;
        if (string.fixedToRim) engine::physics::createHinge(rim, link->getBody(), muvex::toPhysics(top), 0);
        // The earlier strings are in world places by now. The indices of links_ and strings agree
        // only because links_ is empty when init() starts.
        for (std::size_t earlier = 0; earlier < links_.size(); ++earlier) {
            if (const auto at = sharedEnd(strings[earlier], string))
                engine::physics::createHinge(links_[earlier]->getBody(), link->getBody(), muvex::toPhysics(*at));
        }
        links_.emplace_back(link);
    }
}

void Net::advance(float dt) {
    if (sinceFirstTouch_) *sinceFirstTouch_ += dt;
}

void Net::onPlayerCollision() {
    if (!sinceFirstTouch_) sinceFirstTouch_ = 0;
    if (*sinceFirstTouch_ < PUSH_SECONDS) running::model().getPlayer()->drop();
}

void Net::burn() {
    for (const auto& link : links_) link->setColor(engine::ColorRgb::BLACK);
}

void Net::fadeout() {
    for (const auto& link : links_) muvex::actionhelper::newaction()->fadeout(0.25f)->run(link);
}

void Net::removePlayerCollisionFromWireLinks() {
    for (const auto& link : links_) {
        muvex::CollisionEntityFilterManager::removeMask(link->getBody(), PlayerBird::CollisionFilter);
    }
}

void Net::removeFromPath() {
    // The list is emptied before the links go, so a second call finds nothing to do.
    for (const auto& link : std::exchange(links_, {})) link->removeFromPath();
}

}  // namespace lumotrine
