/*
 * Turns the touches of one finger into moves on the board. A touch that begins on a landed,
 * movable shape drags it sideways, through the model first and then the layer; elsewhere it
 * becomes a swipe, as long as drops are enabled. finger_ ties later callbacks to the touch that
 * began the gesture, and shiftedShape_ tells the two gestures apart. At the end letGo() puts the
 * layer back to rest before any event goes out.
 */
#include "fennoway/controller/ShiftTouchListener.h"

#include "fennoway/view/board/BlockMotion.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/utils/render/nodehelper.h"
#include "shapes/joinable/SpriteBatchGridJoinableJoiningContext.h"

#include <cmath>

namespace fennoway {

using engine::Touch;
using muvex::audiohelper;

int ShiftTouchListener::EVENT_SHAPE_MOVED = muvex::EventDispatcher::registerEventName();
int ShiftTouchListener::EVENT_SHAPE_REFUSED = muvex::EventDispatcher::registerEventName();

namespace {

// Things give less and less to a growing pull, as on a rubber band.
float giveTo(float pull) { return std::copysign(std::sqrt(2 * std::abs(pull)), pull); }

float riseOf(const Touch* touch) { return touch->getLocation().y - touch->getStartLocation().y; }

}  // namespace

ShiftTouchListener* ShiftTouchListener::create(GridLayer* layer, Model* model) {
    return engine::autoreleased(new ShiftTouchListener(layer, model));
}

ShiftTouchListener::ShiftTouchListener(GridLayer* layer, Model* model) : layer_(layer), model_(model) {
    engine::Node* container = layer->getGridContainer();
    // One cell wide, so that updateHighlightedNode() can use the shape's width in cells as the
    // horizontal scale.
    highlightNode_ =
        engine::ColorLayer::create({255, 255, 255, 60}, shapes::CELL_SIZE, container->getContentSize().height);
    muvex::nodehelper::set(highlightNode_)->anchor({0, 0})->visible(false)->name("band")->add(container);

    onTouchBegan = [this](Touch* touch, auto*) {
        if (finger_ || !begin(layer_->convertToNodeSpace(touch->getLocation()))) return false;
        finger_ = touch;
        return true;
    };
    onTouchMoved = [this](Touch* touch, auto*) {
        if (touch != finger_) return;
        shiftedShape_ ? shift(touch->getDelta().x) : pull(riseOf(touch));
    };
    onTouchEnded = [this](Touch* touch, auto*) {
        if (touch == finger_) end(riseOf(touch));
    };
    // A shape that was shifted has to fall all the same; an unfinished swipe drops nothing.
    onTouchCancelled = [this](Touch* touch, auto*) {
        if (touch == finger_) end(0);
    };
}

void ShiftTouchListener::setInputEnabled(bool enabled) {
    setEnabled(enabled);
    // This is letGo() and not end(): a shape that has already changed column stays there, and no
    // EVENT_SHAPE_MOVED is sent. With finger_ empty, further callbacks of that touch are ignored.
    if (!enabled && finger_) letGo();
}

void ShiftTouchListener::detach() { setEnabled(false); }

// Decides which gesture a touch starts; false turns it away. A swipe may also begin on a shape
// that can't be shifted, so dropping is considered before refusing. EVENT_SHAPE_REFUSED is
// therefore sent while drops are disabled, and not for an empty cell or for a movable shape that
// is merely hemmed in.
bool ShiftTouchListener::begin(const engine::Vec2& at) {
    const view::GridCell* cell = layer_->getGrid()->getCell(layer_->convertWorldToGrid(at));
    if (!cell) return false;
    if (!canShift(cell->shape)) {
        if (layer_->isDropEnabled()) return canDrop();
        if (cell->shape && !cell->shape->movable)
            muvex::EventDispatcher::dispatchEvent(EVENT_SHAPE_REFUSED, cell->shape);
        return false;
    }

    shiftedShape_ = ShiftedShape{cell->shape};
    updateHighlightedNode();
    createOriginalViewShapePreview();
    audiohelper::play("audio/ItemFromPlace.mp3", false, true)->volume(0.1f);
    return true;
}

bool ShiftTouchListener::canDrop() const { return layer_->isDropEnabled() && !model_->getTopShapes().empty(); }

bool ShiftTouchListener::canShift(const view::Shape* shape) const {
    if (!shape || !shape->movable || model_->getTopShapes().contains(shape->modelShape)) return false;
    return layer_->canMoveShapeOnGrid(shape, {1, 0}) || layer_->canMoveShapeOnGrid(shape, {-1, 0});
}

// The shape leans towards its next column; where that is taken, the whole board leans instead.
void ShiftTouchListener::shift(float by) {
    auto& [shape, movedColumns, pendingOffset] = *shiftedShape_;
    // Adds to what earlier events have left over. With 18 units pending, a drag of 5 makes 23,
    // which is more than COLUMN_DRAG: the shape steps by one column and 3 units stay pending. One
    // event gives one step at most, so a jump of 50 from rest leaves 30 for the next event.
    pendingOffset += by;
    const muvex::IntPoint step(pendingOffset > 0 ? 1 : -1, 0);
    const bool hasRoom = layer_->canMoveShapeOnGrid(shape, step);
    layer_->setBoardEffectOffset({hasRoom ? 0 : 2 * giveTo(pendingOffset), 0});
    leanShape(hasRoom ? giveTo(pendingOffset) : 0);
    if (!hasRoom || std::abs(pendingOffset) <= COLUMN_DRAG) return;

    pendingOffset -= step.x * COLUMN_DRAG;
    if (!model_->move(shape->modelShape, step)) return;
    layer_->moveShapeOnGrid(shape, step, false);
    movedColumns += step.x;
    updateHighlightedNode();
}

void ShiftTouchListener::pull(float by) { layer_->setBoardEffectOffset({0, 2 * giveTo(std::min(by, 0.0f))}); }

void ShiftTouchListener::end(float swipe) {
    // Both are worked out before letGo() empties shiftedShape_. A shape dragged one column to the
    // right and back again has movedColumns at 0 and counts as not moved. A swipe of -16 drops,
    // one of -15 doesn't.
    const bool shifted = shiftedShape_ && shiftedShape_->movedColumns != 0;
    const bool dropped = !shiftedShape_ && swipe < -DROP_SWIPE;
    if (shiftedShape_) audiohelper::play("audio/ItemToPlace.mp3", false, true)->volume(0.1f);
    if (dropped) audiohelper::play("audio/drop.mp3", false, true)->volume(0.5f);
    // Comes before the event, so that whoever handles it finds no gesture under way.
    letGo();
    if (shifted || dropped) muvex::EventDispatcher::dispatchEvent(EVENT_SHAPE_MOVED);
}

void ShiftTouchListener::letGo() {
    // leanShape() reads shiftedShape_, so it has to run before the reset, while
    // updateHighlightedNode() hides the band because it runs after it.
    if (shiftedShape_) leanShape(0);
    shiftedShape_.reset();
    updateHighlightedNode();
    destroyOriginalViewShapePreview();
    finger_.reset();
    layer_->setBoardEffectOffset({});
}

void ShiftTouchListener::leanShape(float by) {
    for (GridLayer::Block* block : layer_->getJoinablesForShape(shiftedShape_->shape)) motion::place(block, by);
}

void ShiftTouchListener::updateHighlightedNode() {
    highlightNode_->setVisible(shiftedShape_.has_value());
    if (!shiftedShape_) return;
    const view::Shape* shape = shiftedShape_->shape;
    muvex::nodehelper::set(highlightNode_)->sx(shape->getSize().x)->x(shapes::CELL_SIZE * shape->getOrigin().x);
    highlightNode_->setColor(shape->color.color);
}

void ShiftTouchListener::destroyOriginalViewShapePreview() {
    for (engine::Node* block : std::exchange(previewNodes_, {})) block->removeFromParent();
}

// Where the shape has come from: a hole in the board's colour, with a rim of its own.
void ShiftTouchListener::createOriginalViewShapePreview() {
    const view::Shape* shape = shiftedShape_->shape;
    // The first pass, a tenth larger and in the shape's colour, shows as a rim around the second.
    // Each pass has its own list, so the two are not joined to each other.
    for (const auto& [color, scale] : {std::pair(shape->color.color, 1.1f), {layer_->getBoardColor().color, 1.0f}}) {
        std::vector<GridLayer::Block*> blocks;
        for (const auto& [x, y] : shape->points) {
            blocks.push_back(layer_->createJoinable(x, y, {lighter(color, -10)}, false, false));
            previewNodes_.pushBack(muvex::nodehelper::set(blocks.back())->scaleBy(scale)->zorder(0)->get());
        }
        shapes::joinAll(blocks);
    }
}

}  // namespace fennoway
