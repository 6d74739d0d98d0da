/*
 * Turns one finger's touches into a drag. pickUp() sets draggedShape_, drag() moves it and keeps
 * highlightedShapes_ in step with the board below, and drop() leads to complete() on a match or to
 * putBack() otherwise. acceptingTouches_ is shut while a target flies home or the board refills,
 * and the callback at the end of either opens it again. Without snapping, a completed target
 * clears its shapes at once; with it, they wait until the whole row is placed.
 */
#include "shapes/input/DragTouchListener.h"

#include "muvex/audio/audiohelper.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/nodehelper.h"
#include "shapes/joinable/SpriteBatchGridJoinableJoiningContext.h"

#include <algorithm>

namespace shapes {

using engine::Touch;
using engine::Vec2;
using muvex::audiohelper;
using muvex::EventDispatcher;
using muvex::nodehelper;

int DragTouchListener::EVENT_SHAPE_COMPLETED = EventDispatcher::registerEventName();
int DragTouchListener::EVENT_NO_SHAPES = EventDispatcher::registerEventName();

DragTouchListener* DragTouchListener::create(BoardLayer* layer, const Options& options) {
    auto* listener = engine::autoreleased(new DragTouchListener(layer, options));
    if (options.addTargetShapesAutomatically) listener->addTargetShapes();
    return listener;
}

DragTouchListener::DragTouchListener(BoardLayer* layer, const Options& options)
    : TargetRow(layer, options.random ? *options.random : engine::randomEngine()),
      generateNewBlocksAfterRemoval_(options.generateNewBlocksAfterRemoval),
      addTargetShapesAutomatically_(options.addTargetShapesAutomatically),
      allowSnappingShapeToBoard_(options.allowSnappingShapeToBoard),
      putBackSound_(options.putBackSound) {
    setTargetShapeCount(options.targetShapeCount);
    setRequireGeneratedBlocksToShareBoard(options.requireGeneratedBlocksToShareBoard);

    onTouchBegan = [this](Touch* touch, auto*) { return pickUp(layer_->convertToNodeSpace(touch->getLocation())); };
    onTouchMoved = [this](Touch* touch, auto*) { drag(touch->getDelta()); };
    onTouchEnded = [this](Touch*, auto*) { drop(); };
    onTouchCancelled = [this](Touch*, auto*) { putBack(); };
}

// A null layer_ marks the listener as finished: complete() and the callback of refillBoard() check
// for it before they go on.
void DragTouchListener::detach() {
    setEnabled(false);
    removeTargetShapes();
    draggedShape_.reset();
    highlightedShapes_.clear();
    layer_ = nullptr;
}

void DragTouchListener::stop() {
    // While touches are refused, a target may already be flying home, and it must not be sent off
    // twice. With nothing held, putBack() does nothing.
    if (acceptingTouches_) putBack();
    setEnabled(false);
}

// A node 200 high is raised by 100 + 40 = 140, which leaves 40 between the finger and its lower
// edge.
Vec2 DragTouchListener::getLift(engine::Node* held) { return {0, nodehelper::height(held) / 2 + 40}; }

bool DragTouchListener::pickUp(const Vec2& at) {
    // An empty row has to be ruled out here, because min_element would return the end, which can't
    // be dereferenced. A target still in draggedShape_ keeps a second finger out.
    if (draggedShape_ || !acceptingTouches_ || getTargetShapes().empty()) return false;

    draggedShape_ = *std::ranges::min_element(getTargetShapes(), {}, [&](const DraggableShapeNode* target) {
        return target->shapeNode->getPosition().distance(at);
    });
    engine::Node* held = draggedShape_->shapeNode;
    // Grows the target from slot size to board size: one that is three columns wide becomes three
    // cells wide, so its blocks can line up with the board's.
    nodehelper::set(held)->stw(getCellSize() * draggedShape_->shape->getSize().x)->opacity(0.85f);
    // The lift is added just once per trip from the slot. A target picked up again from the board
    // already has it, and would otherwise jump higher each time.
    if (std::exchange(draggedShape_->raiseOnPickUp, false)) nodehelper::set(held)->addpos(getLift(held));
    carriedTo_ = held->getPosition();
    audiohelper::play("audio/tap.mp3", false, true);
    return true;
}

void DragTouchListener::drag(const Vec2& by) {
    if (!draggedShape_ || !acceptingTouches_) return;
    // Movements add up here and not in the node's clamped position. If the finger goes 50 past the
    // limit and comes back, the target is under it again instead of 50 off.
    carriedTo_ += by;
    draggedShape_->shapeNode->setPosition(carriedTo_);
    restrictPosition();
    refreshHighlightedShapes();

    const bool matching = isMatch();
    // refreshHighlightedShapes() has already coloured the newcomers as highlighted, so there is
    // nothing to do unless the form matches now, or did a moment ago and has to lose its matching
    // colour.
    if (!matching && !draggedShape_->matching) return;
    draggedShape_->matching = matching;
    for (const view::Shape* shape : highlightedShapes_) {
        layer_->setShapeColor(shape, matching ? ShapeColorState::Matching : ShapeColorState::Highlighted);
    }
}

void DragTouchListener::drop() {
    if (!draggedShape_ || !acceptingTouches_) return;
    if (!isMatch()) return putBack();

    const engine::RefPtr<DragTouchListener> alive = this;  // those who hear of it may end the level
    // Emptying draggedShape_ first means that nothing counts as held when the event goes out. The
    // RefPtr that exchange returns keeps the target alive until complete() is through, even when
    // the row lets go of it.
    complete(std::exchange(draggedShape_, nullptr));
}

void DragTouchListener::putBack() {
    DraggableShapeNode* target = draggedShape_;
    if (!target) return;
    acceptingTouches_ = false;
    target->matching = false;
    target->placed = false;
    for (const view::Shape* shape : target->coveredShapes) layer_->setShapeColor(shape, ShapeColorState::Own);
    layer_->redrawShapes(target->coveredShapes, SpriteBatchGridJoinableJoiningContext::create(false));
    target->coveredShapes.clear();
    if (!putBackSound_.empty()) audiohelper::play(putBackSound_, false, true)->volume(0.5f);

    // These end with the target, which detach() removes.
    const auto lightUpTheWay = [this](float) {
        restrictPosition();
        refreshHighlightedShapes();
    };
    // draggedShape_ is reset last, since the flight's updates read it through restrictPosition()
    // and refreshHighlightedShapes(). Touches stay shut until this point.
    const auto arrive = [this, target] {
        clearHighlight();
        acceptingTouches_ = true;
        target->raiseOnPickUp = true;
        nodehelper::set(target->shapeNode)->pos(target->getPosition())->opacity(1);  // it hides its shadow again
        draggedShape_.reset();
    };
    muvex::actionhelper::newaction()
        ->sequence()
        ->spawn()
        ->moveto(0.25f, target->getPosition())
        ->easesineout()
        ->scaleto(0.25f, target->restScale)
        ->updatefunc(0.25f, lightUpTheWay)
        ->end()
        ->func(arrive)
        ->end()
        ->run(target->shapeNode);
}

void DragTouchListener::complete(DraggableShapeNode* target) {
    target->matching = false;
    target->placed = true;
    // Hands the list over to the target and leaves an empty one behind, so the next drag starts
    // without old highlights.
    target->coveredShapes = std::exchange(highlightedShapes_, {});
    if (!allowSnappingShapeToBoard_) removeTargetShape(target);
    EventDispatcher::dispatchEvent(EVENT_SHAPE_COMPLETED, target);
    audiohelper::play("audio/completeShape.wav", false, true);
    // A handler of the event may have called detach(), and then there is no board left to work on.
    if (!layer_) return;

    if (allowSnappingShapeToBoard_) return snapToBoard(target);
    for (view::Shape* shape : target->coveredShapes) layer_->removeShape(shape);
    if (!generateNewBlocksAfterRemoval_) return offerNextTargets();
    refillBoard([this] {
        // Moving the gaps down can tear apart the pairs that other targets rely on. Those targets
        // go first, which frees their slots for new ones.
        removeTargetShapesThatAreInvalid();
        offerNextTargets();
    });
}

void DragTouchListener::snapToBoard(DraggableShapeNode* target) {
    const Points cells = view::pointsOf(target->coveredShapes);
    const muvex::IntPoint origin = getOrigin(cells), size = getSize(cells);
    // Whole numbers stand for the middles of cells. Three columns from column 4 have their middle
    // at 4 + (3 - 1) / 2 = 5; two columns have it at 4.5, between both.
    const Vec2 middle(origin.x + (size.x - 1) / 2.0f, origin.y + (size.y - 1) / 2.0f);
    target->shapeNode->setPosition(layer_->convertGridToWorld(middle) + Vec2(1.5f, -1.5f));

    if (!std::ranges::all_of(getTargetShapes(), [](const DraggableShapeNode* one) { return one->placed; })) {
        if (!generateNewBlocksAfterRemoval_) offerNextTargets();
        return;
    }
    // The shapes must go before the targets do, because only the targets' lists say which ones
    // were covered.
    for (const DraggableShapeNode* placed : getTargetShapes()) {
        for (view::Shape* shape : placed->coveredShapes) layer_->removeShape(shape);
    }
    removeTargetShapes();
    refillBoard([this] {
        if (addTargetShapesAutomatically_) addTargetShapes();
    });
}

void DragTouchListener::refillBoard(std::function<void()> then) {
    acceptingTouches_ = false;
    // The RefPtr keeps the listener alive during the wait, and with it the bare this inside the
    // follow-up. If detach() came in between, the follow-up is dropped.
    const auto settled = [self = engine::RefPtr(this), then = std::move(then)] {
        if (!self->layer_) return;
        self->acceptingTouches_ = true;
        then();
    };
    layer_->runLater(0.15f, [layer = layer_, settled] { layer->moveGapsDown(settled); });
}

void DragTouchListener::offerNextTargets() {
    if (addTargetShapesAutomatically_) addTargetShapes();
    if (getTargetShapes().empty()) EventDispatcher::dispatchEvent(EVENT_NO_SHAPES);
}

// Keeps the whole target inside the layer: at 200 wide in a room of 1000, its middle stays between
// 100 and 900. If it is wider than the room, the outer max wins and its left edge stays at 0.
void DragTouchListener::restrictPosition() {
    engine::Node* held = draggedShape_->shapeNode;
    const Vec2 half = Vec2(held->getBoundingBox().size) / 2, room = Vec2(layer_->getContentSize());
    const auto inside = [](float at, float margin, float end) { return std::max(margin, std::min(at, end - margin)); };
    held->setPosition(inside(held->getPositionX(), half.x, room.x), inside(held->getPositionY(), half.y, room.y));
}

void DragTouchListener::refreshHighlightedShapes() {
    const view::Shapes found = findShapesUnderTarget();
    draggedShape_->shapeNode->setColor(found.empty() ? getColorOverTable() : getColorOverBoard());
    // Joins are only added below, never taken out one by one. So when a single shape is lost, all
    // are parted and the remaining ones joined afresh.
    if (!std::ranges::all_of(highlightedShapes_, [&](const view::Shape* shape) { return found.contains(shape); })) {
        clearHighlight();
    }
    auto* context = SpriteBatchGridJoinableJoiningContext::create(false);
    for (view::Shape* shape : found) {
        if (highlightedShapes_.contains(shape)) continue;
        layer_->setShapeColor(shape, ShapeColorState::Highlighted);
        // Joining each newcomer to those before it covers each pair once: after A and B, C is
        // joined to A and to B.
        for (const view::Shape* other : highlightedShapes_) layer_->joinShapes(shape, other, context);
        highlightedShapes_.pushBack(shape);
    }
    context->finish();
}

// Each block feels for the board at four points near its middle, so a drop may be a third of a cell off.
view::Shapes DragTouchListener::findShapesUnderTarget() const {
    // A feeler enters the next cell once the block is off by more than 0.5 - 0.15 = 0.35 of its
    // size.
    constexpr Vec2 FEELERS[] = {{-0.15f, -0.15f}, {-0.15f, 0.15f}, {0.15f, -0.15f}, {0.15f, 0.15f}};
    // Shapes under another placed target can't be claimed again. The dragged target's own are left
    // out of this test, so it can go back to where it lay.
    const auto isTaken = [this](const view::Shape* shape) {
        return std::ranges::any_of(getTargetShapes(), [&](const DraggableShapeNode* other) {
            return other != draggedShape_ && other->coveredShapes.contains(shape);
        });
    };
    view::Shapes found;
    const Vec2 blockSize = getBlockSize(draggedShape_);
    for (const muvex::IntPoint& point : draggedShape_->shape->points) {
        const Vec2 center = getBlockCenter(draggedShape_, point);
        for (const Vec2& feeler : FEELERS) {
            view::Shape* shape = getShapeAt(convertToGrid(center + feeler * blockSize));
            if (shape && !found.contains(shape) && !isTaken(shape)) found.pushBack(shape);
        }
    }
    return found;
}

void DragTouchListener::clearHighlight() {
    for (const view::Shape* shape : highlightedShapes_) layer_->setShapeColor(shape, ShapeColorState::Own);
    auto* context = SpriteBatchGridJoinableJoiningContext::create(false);
    layer_->redrawShapes(highlightedShapes_, context);
    context->finish();
    highlightedShapes_.clear();
}

bool DragTouchListener::isMatch() const {
    // Both sides are normalised, so only the form counts and not the place. Whole shapes are
    // compared: a target of five blocks that touches shapes of two and four gets six points, and
    // no match.
    return patternOf(view::pointsOf(highlightedShapes_)) == draggedShape_->shape->points;
}

}  // namespace shapes
