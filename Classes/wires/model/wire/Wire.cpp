/*
 * Hangs a chain of link bodies between two anchors, seats birds on it and takes it apart again.
 * setAnchors() comes before generateLinks(), which fills links_; seating and the searches for gaps
 * and edges then work by index into that list. Riders are found through the bodies seated on the
 * links, not through birds_. A wire ends by tearing, which runs the destroy callback, or by
 * leaving the path, which drops it.
 */
#include "wires/model/wire/Wire.h"

#include "engine/base/Random.h"
#include "engine/physics/Joints.h"
#include "muvex/model/collision/CollisionEntityFilterManager.h"
#include "muvex/model/collision/CollisionEntityHolder.h"
#include "muvex/model/collision/CollisionWorld.h"
#include "muvex/model/collision/PhysicsUnits.h"
#include "muvex/utils/MathUtils.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/nodehelper.h"
#include "muvex/view/effects/Particle.h"
#include "wires/model/Bodies.h"
#include "wires/model/GameplayModel.h"
#include "wires/model/Running.h"
#include "wires/model/Settings.h"
#include "wires/model/path/LevelSession.h"
#include "wires/model/player/PlayerBird.h"
#include "wires/model/wire/WireBird.h"
#include "wires/model/wire/WireLink.h"

#include <box2d/box2d.h>

namespace wires {

using engine::Vec2;
using muvex::Assertion;

namespace {

b2Body* createLinkBody(const b2Vec2& position, float angle) {
    b2BodyDef definition;
    definition.position = position;
    definition.angle = angle;
    definition.angularDamping = running::settings().chain.angularDamping;
    definition.allowSleep = false;
    return createStrand(definition, Wire::linkB2DLength, 32, 0.2f);
}

// Null for a rider that has no holder or is something other than a WireBird.
WireBird* birdOf(const b2Body* rider) {
    const auto* holder = muvex::CollisionEntityHolder::of(rider);
    return holder ? dynamic_cast<WireBird*>(holder->entity) : nullptr;
}

// A rider that is no bird still splits a free stretch, but takes no links from it.
int halfWidthInLinks(const WireBird* bird) { return !bird ? 0 : bird->isBig() ? 2 : 1; }

}  // namespace

Wire::Wire() = default;
Wire::~Wire() = default;

// --- Stringing it ---

void Wire::setActive(bool active) {
    // Switching to the state it is already in is an error, so activation and removal have to
    // alternate.
    Assertion::make(active != active_);
    active_ = active;
}

void Wire::setAnchors(const Vec2& start, const Vec2& end) {
    start_ = start;
    end_ = end;
}

void Wire::generateLinks(DrawType type, muvex::random::Generator* generator) {
    Assertion::make(links_.empty());
    type_ = type;
    // Without a generator the slack is 1. With one, a progress ratio of 0.5 and a draw of 0.8 give
    // 1.1 + 0.5 * 0.5 * 0.8 = 1.3.
    const float slack =
        generator ? 1.1f + 0.5f * running::model().getProgressRatio() * engine::uniformFloat(generator->twister, 0, 1)
                  : 1;
    for (b2Body* body : buildChain(slack)) {
        WireLink* link = running::model().nextWireLink();
        link->setScaleX(type == DrawType::Record ? 0.5f : 1.025f);
        link->setColor(running::settings().chain.color);
        link->attachTo(this, body);
        links_.emplace_back(link);
    }
}

std::vector<b2Body*> Wire::buildChain(float slack) const {
    engine::physics::HangingChain chain{muvex::toPhysics(start_), muvex::toPhysics(end_), linkB2DLength, slack};
    if (const auto degrees = running::settings().chain.jointLimit) chain.limit = muvex::MathUtils::toRad(*degrees);
    return engine::physics::hangChain(running::physicsWorld().getGroundBody(), chain, createLinkBody);
}

void Wire::layOutSlots(LevelSession* session, const std::function<void(int, int)>& onSeat,
                       const std::function<void(int)>& onGap) {
    // A slot is two links wide. Wires of fewer than 8 links get neither birds nor a gap.
    const int last = linkCount() / 2 - 2;
    if (last < 2) return;
    auto& chance = session->getGenerator()->twister;
    const int gap = engine::uniformInt(chance, 2, last);
    for (int slot = 1; slot <= last;) {
        if (slot == gap) {
            if (onGap) onGap(2 * gap);
            slot += wireEmptyGap;
            continue;
        }
        // A big bird takes two slots. It is refused right before the gap, which it would cover so
        // that the loop steps over it, and on the last slot, where it would reach too far.
        const bool roomForBig = slot != last && std::abs(gap - slot) != 1;
        const int slots = 1 + engine::uniformInt(chance, 0, roomForBig ? 1 : 0);
        // With 20 links, last is 8. If the gap is 4, a big bird in slot 1 sits on link 3 with size
        // 4, a small one in slot 3 on link 6 with size 2, and the gap is reported at link 8.
        onSeat(2 * slot + slots / 2, 2 * slots);
        slot += slots;
    }
}

void Wire::seatBird(LevelSession* session, int linkIndex, int size) {
    WireBird* bird = running::model().nextWireBird();
    bird->hook().view().updatableAgain();
    attachBird(session, bird, linkIndex, size);
}

void Wire::attachBird(LevelSession* session, WireBird* bird, int linkIndex, int size) {
    // The index is checked before the bird is listed, so a refused bird is not left in birds_.
    if (!Assertion::make(linkIndex >= 0 && linkIndex < linkCount())) return;
    birds_.emplace_back(bird);
    bird->attachTo(session, this, links_[linkIndex]->getBody(), size);
}

// --- While it hangs ---

WireLink* Wire::getLinkByRatio(float ratio) const {
    if (links_.empty()) return nullptr;
    // Of 20 links, a ratio of 0.5 picks link 10, and 1 gives 20, which is clamped to 19.
    return links_[std::clamp(static_cast<int>(static_cast<float>(linkCount()) * ratio), 0, linkCount() - 1)];
}

void Wire::makeBirdAngry() {
    for (const auto& bird : birds_) bird->makeAngry();
}

void Wire::electrify() {
    for (const auto& link : links_) link->setElectrified(true);
}

// Follows the free stretches between riders, leaving out the two end links, and keeps the widest.
// With 20 links and small birds on 4 and 10, the stretches are 1 to 3, 5 to 9 and 11 to 18, and
// the last one wins. On a tie the earlier stretch stays.
muvex::Range<int> Wire::getGapLinkIndex() const {
    const int last = linkCount() - 2;
    muvex::Range<int> widest(1, 1);
    int widestLinks = 0;
    int from = 1, lastHalfWidth = 0;  // the free stretch that is being followed
    for (int i = 1; i <= last; ++i) {
        const b2Body* rider = riderOf(links_[i]->getBody());
        if (!rider) continue;
        lastHalfWidth = halfWidthInLinks(birdOf(rider));
        const int to = i - lastHalfWidth;
        if (to - from > widestLinks) {
            widest = {from, to};
            widestLinks = to - from;
        }
        from = i + lastHalfWidth;
    }
    // The stretch behind the last rider is closed by no other, so it is judged here. The handicap
    // makes it harder for it to win but does not shorten the range returned.
    const int handicap = running::settings().chain.lastBirdCountsTwice ? lastHalfWidth : 0;
    return last - from - handicap > widestLinks ? muvex::Range<int>(from, last) : widest;
}

std::optional<BirdWirePosition> Wire::findRider(int from, int step) {
    for (int i = from; i >= 0 && i < linkCount(); i += step) {
        if (const b2Body* rider = riderOf(links_[i]->getBody())) {
            // The distance is counted in links from where the search began, so a rider on that
            // very link has 0.
            return BirdWirePosition{birdOf(rider), this, std::abs(i - from), i};
        }
    }
    return std::nullopt;
}

BirdWirePositions Wire::getBirdsClosestToWireGap() {
    const auto gap = getGapLinkIndex();
    // Searches outwards from the gap. For a gap of 5 to 9 between small birds on 4 and 10, both
    // are found at distance 1.
    return {findRider(gap.min, -1), findRider(gap.max, 1)};
}

BirdWirePositions Wire::getBirdsAtEdges() {
    BirdWirePositions edges{findRider(0, 1), findRider(linkCount() - 1, -1)};
    // Both searches cover the whole wire, so if one finds a rider the other does too. With a
    // single rider both edges are the same one.
    if (edges.left) edges.left->distance = edges.right->distance = 0;
    return edges;
}

void Wire::destroyBirdLinkJoint(const BirdWirePosition& position) { unseat(position.bird->getBody()); }

void Wire::setBirdPosition(const BirdWirePosition& position) {
    if (!Assertion::make(position.linkIndex >= 0 && position.linkIndex < linkCount())) return;
    // The old seat has to go before the bird is moved, or it would still tie the bird to its
    // former link.
    destroyBirdLinkJoint(position);
    b2Body* link = links_[position.linkIndex]->getBody();
    b2Body* rider = position.bird->getBody();
    placeAboveLink(link, rider, muvex::nodehelper::width(position.bird) * WireBird::RADIUS_PER_WIDTH * 1.3f);
    engine::physics::createSeat(link, rider);
}

// --- Its end ---

void Wire::tearAt(WireLink* link) {
    // The sparks take their place and angle from the link's body, so they come before anything is
    // detached.
    if (engine::uniformFloat(0, 1) < running::settings().chain.sparkleChance) sparkleAt(link->getBody());
    onTear();
    detachEverything();
    callOnDestroy();
}

// The sparks run along the wire, one way or the other.
void Wire::sparkleAt(const b2Body* link) {
    const Vec2 speed = Vec2::forAngle(link->GetAngle()) * (engine::uniformInt(0, 1) ? 100.0f : -100.0f);
    auto* sparks = muvex::Particle::create("particles/sparkles.plist", 0.5f);
    sparks->hook().pos(muvex::toView(link->GetPosition())).view().updatable([sparks, speed](float dt) {
        sparks->moveSource(speed * dt);
    });
}

void Wire::callOnDestroy() {
    // The callback is taken out before it is called, so it runs once at most, even if it leads
    // back here.
    if (const auto onDestroy = std::exchange(onDestroy_, nullptr)) onDestroy();
}

void Wire::fadeOutAllWireLinks() {
    for (const auto& link : links_)
        muvex::actionhelper::newaction()->fadeout(running::settings().chain.fadeSeconds)->run(link);
}

void Wire::removePlayerCollisionFromWireLinks() {
    for (const auto& link : links_) {
        if (link->getBody())
            muvex::CollisionEntityFilterManager::removeMask(link->getBody(), PlayerBird::CollisionFilter);
    }
}

void Wire::detachBirds() {
    // The list is emptied first and the loop walks its own copy, so changes to birds_ on the way
    // do not disturb it.
    for (const auto& bird : std::exchange(birds_, {})) {
        // One that has left early may sit on another wire by now.
        if (bird->getWire() == this) bird->flyAway();
    }
    // This needs links_ still filled, so it comes before the exchange below. The qualified name
    // calls this class's own version, not one from a subclass.
    Wire::removePlayerCollisionFromWireLinks();
    for (const auto& link : std::exchange(links_, {})) link->setAttached(false);
}

void Wire::removeFromPath() {
    // Dropped before the rest, so that leaving the path does not set off what is meant for a torn
    // wire.
    onDestroy_ = nullptr;
    setActive(false);
    detachEverything();
    type_ = DrawType::Stream;
}

}  // namespace wires
