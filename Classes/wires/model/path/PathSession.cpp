/*
 * Lays out a run along a path and records it. As the path grows it calls furnish, where countdowns
 * in path length decide when a wire, an egg or the record label is due, and where both walls are
 * extended. The writer is made after the path, because it holds a pointer to it, and is dropped
 * before it. Objects are tied to path points, which tell them when to go.
 */
#include "wires/model/path/PathSession.h"

#include "engine/base/Random.h"
#include "muvex/model/collision/CollisionWorld.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/utils/render/nodehelper.h"
#include "wires/model/GameplayModel.h"
#include "wires/model/Running.h"
#include "wires/model/Settings.h"
#include "wires/model/path/Egg.h"
#include "wires/model/path/LevelSession.h"
#include "wires/model/path/PathBlock.h"
#include "wires/model/path/PathScreenObject.h"
#include "wires/model/path/RecordLabel.h"
#include "wires/model/wire/Wire.h"

namespace wires {

using engine::Vec2;
using muvex::PathPoint;

PathSession* PathSession::create() { return engine::autoreleased(new PathSession); }

PathSession::~PathSession() { destroyPath(); }

void PathSession::init(LevelSession* level, muvex::random::Generator* pathGenerator,
                       muvex::random::Generator* objectGenerator) {
    // Furnishing needs the level and the generator, so both are set before the path is made.
    level_ = level;
    generator_ = objectGenerator;
    createPath(pathGenerator);
    createStateWriter(static_cast<int64_t>(pathGenerator->seed()));
}

void PathSession::setRecordSequence(int record) {
    recordSequence_ = record;
    // A label still due for the former record is dropped with it.
    recordPending_ = false;
}

void PathSession::createPath(muvex::random::Generator* pathGenerator) {
    destroyPath();
    path_ = engine::autoreleased(new muvex::Path(pathGenerator));
    // Added before init, so that what init lays out is furnished too.
    path_->addDistanceListener(
        [this](float length, Vec2& at, Vec2& toTheRight, PathPoint* point) { furnish(length, at, toTheRight, point); });
    path_->init(nullptr, std::ceil(Vec2(muvex::nodehelper::vs).length()), POINT_DISTANCE);
}

void PathSession::destroyPath() {
    // The writer goes first, as it points to the path. Its hold on the timeline ends here, so
    // whoever wants the recording must take and keep it beforehand.
    writer_.reset();
    if (const auto path = std::exchange(path_, nullptr)) path->clearAllObjects();
    started_ = false;
}

// --- Recording ---

void PathSession::createStateWriter(int64_t seed) {
    auto* timeline = ghost::StateTimeline::create();
    timeline->seed = seed;
    auto* steps = running::physicsWorld().getCollisionWorldTimeStepSupplier();
    // The context reads the player's counters at once, so the player has to exist by now.
    writer_.emplace().setContext({running::model().getPlayer(), path_, timeline});
    // Steps count from here: if the world has made 500 steps, a touch at 620 is stamped 120. That
    // suits the reader, whose own count starts at 0.
    writer_->setTimeStepSupplier(
        [steps, first = steps->getStepCount()] { return static_cast<int64_t>(steps->getStepCount() - first); });
}

void PathSession::recordState() {
    // Without a path there is no writer, and the call does nothing.
    if (writer_) writer_->updateFrame();
}

ghost::StateTimeline* PathSession::getStateTimeline() const { return writer_ ? writer_->getTimeline() : nullptr; }

// --- Laying it out. Recorded runs count on the order of the draws. ---

void PathSession::furnish(float length, const Vec2& at, const Vec2& toTheRight, PathPoint* point) {
    const Vec2 leftEdge = at - toTheRight * HALF_WIDTH, rightEdge = at + toTheRight * HALF_WIDTH;
    // The first point only gives the walls an anchor and a direction to start from.
    if (!std::exchange(started_, true)) {
        const Vec2 ahead = (point->vertices[1] - point->vertices[0]).normalized();
        left_ = {leftEdge, ahead};
        right_ = {rightEdge, ahead};
    }
    // Halfway back to the latest blocks, so that the walls take bends gently.
    const Vec2 left = leftEdge.midpoint(left_.anchor), right = rightEdge.midpoint(right_.anchor);
    recordCountdown_ -= length;
    wireCountdown_ -= length;
    eggCountdown_ -= length;

    // The flag is tested second, so it is used up only when the label is really due.
    if (recordCountdown_ < 0 && std::exchange(recordPending_, false)) {
        Wire* wire = nextWire(left, right, point);
        // It gets no generator, so hanging a record cannot shift the draws that lay out the rest.
        wire->generateLinks(Wire::DrawType::Record, nullptr);
        RecordLabel::hang(wire, point);
    }
    if (eggCountdown_ < 0 && wiresEnabled_ && running::settings().path.hasEggs) rollEgg(at, toTheRight, point);
    if (wireCountdown_ < 0) {
        // Drawn even while wires are switched off, so the spacing goes on as usual and the wire
        // just stays bare.
        wireCountdown_ = engine::uniformFloat(generator_->twister, 200, 400);
        // The egg and the label fall halfway between two wires: after a draw of 300 they are due
        // at 150.
        recordCountdown_ = eggCountdown_ = wireCountdown_ / 2;
        Wire* wire = nextWire(left, right, point);
        // With a record of 5, the flag goes up once wires 0 to 4 are laid and wireCount_ is 5. The
        // label's wire then takes number 5 itself.
        if (wireCount_ == recordSequence_) recordPending_ = true;
        if (wiresEnabled_) {
            wire->generateLinks(Wire::DrawType::Stream, generator_);
            wire->generateBirds(level_);
        }
    }
    extendWall(left_, left, PathBlock::LeftCollisionType, point);
    extendWall(right_, right, PathBlock::RightCollisionType, point);
}

Wire* PathSession::nextWire(const Vec2& left, const Vec2& right, PathPoint* point) {
    Wire* wire = running::model().createWire();
    wire->setSequence(wireCount_++);
    point->addObject(wire);
    wire->setActive(true);
    wire->setAnchors(left, right);
    return wire;
}

void PathSession::rollEgg(const Vec2& at, const Vec2& toTheRight, PathPoint* point) {
    // More than the 400 that a wire can take, so there is one roll between two wires.
    eggCountdown_ = 10000;  // the next wire sets it anew
    // One chance in ten, drawn even when eggs are switched off.
    const bool lucky = engine::uniformFloat(generator_->twister, 0, 1) < 0.1f;
    if (!lucky || !eggsEnabled_) return;
    Egg* egg = running::model().createEgg();
    // Up to 100 to either side of the middle.
    egg->setPosition(at - toTheRight * (100 * engine::uniformFloat(generator_->twister, -1, 1)));
    egg->placeInSky(point);
    egg->syncPhysicsWithView();
    muvex::EventDispatcher::dispatchEvent(Egg::EVENT_CREATED, egg);
}

void PathSession::extendWall(Wall& wall, const Vec2& target, int collisionType, PathPoint* point) {
    // Adds at most one block a call, and none until the target is far enough from the last anchor.
    if (target.distance(wall.anchor) <= running::settings().path.blockSpacing) return;
    PathBlock* block = running::model().createPathBlock();
    point->addObject(block);
    nextBlock(block, wall, target);
    // Comes last, because nextBlock creates the body that this changes.
    block->setDirection(collisionType);
}

void PathSession::nextBlock(PathBlock* block, Wall& wall, const Vec2& target) {
    // The picture must be in place before the body is made and the length is read.
    block->setLevelType(level_->getLevelType());
    block->createBody();

    // A block begins a little before the end of the last one, so that no gap shows in a bend.
    const float length = block->getContentSize().width;
    // The anchor is the middle of the last block. With a length of 50 the next one begins 20
    // further on, not 25, and on a straight its middle lies 45 from the last, an overlap of 5.
    const Vec2 begin = wall.hasBlocks ? wall.anchor + wall.direction * (0.4f * length) : wall.anchor;
    wall.direction = (target - begin).normalized();
    // The first block has none to join and is centred on the target itself.
    wall.anchor = wall.hasBlocks ? begin + wall.direction * (0.5f * length) : target;
    wall.hasBlocks = true;

    block->setBodyRotation(wall.direction.angle());
    block->setBodyPosition(wall.anchor);
    block->syncPhysicsWithView();
    block->hook().zOrder(1).view();
}

PathScreenObject* PathSession::createDecoration() {
    PathScreenObject* decoration = running::model().createPathDecoration();
    const bool night = level_->getLevelType() == LevelType::NightOwls;
    // create loads the day picture whatever the level, so the right one is chosen here. Where the
    // decoration stands is left to the caller.
    muvex::ContentLoader::reinit(decoration, night ? "postDecorationAsian.png" : "postDecoration1.png");
    muvex::nodehelper::set(decoration)->stw(muvex::nodehelper::vs.width * (night ? 0.4f : 0.2f))->zorder(3);
    return decoration;
}

}  // namespace wires
