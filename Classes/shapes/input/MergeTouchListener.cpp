/*
 * Collects the shapes that a finger passes in selectedShapes_ and joins each new one to all
 * earlier ones. When the touch ends or is cancelled, they are redrawn unjoined and the list is
 * emptied.
 */
#include "shapes/input/MergeTouchListener.h"

#include "shapes/joinable/SpriteBatchGridJoinableJoiningContext.h"

namespace shapes {

MergeTouchListener* MergeTouchListener::create(BoardLayer* layer) {
    return engine::autoreleased(new MergeTouchListener(layer));
}

MergeTouchListener::MergeTouchListener(BoardLayer* layer) : layer_(layer) {
    // A touch is claimed only if it begins on a shape. Later results are ignored, so crossing a
    // gap doesn't end the sweep.
    onTouchBegan = [this](engine::Touch* touch, auto*) { return sweep(touch); };
    onTouchMoved = [this](engine::Touch* touch, auto*) { sweep(touch); };
    onTouchEnded = onTouchCancelled = [this](engine::Touch*, auto*) { lift(); };
}

bool MergeTouchListener::sweep(const engine::Touch* touch) {
    view::Shape* shape =
        layer_->getShapeAt(layer_->convertWorldToGrid(layer_->convertToNodeSpace(touch->getLocation())));
    if (!shape) return false;
    if (selectedShapes_.contains(shape)) return true;

    layer_->setShapeColor(shape, ShapeColorState::Highlighted);
    auto* context = SpriteBatchGridJoinableJoiningContext::create(true);
    // The new shape enters the list only after this loop, or it would be joined to itself.
    for (const view::Shape* earlier : selectedShapes_) layer_->joinShapes(shape, earlier, context);
    context->finish();
    selectedShapes_.pushBack(shape);
    return true;
}

void MergeTouchListener::lift() {
    auto* context = SpriteBatchGridJoinableJoiningContext::create(false);
    layer_->redrawShapes(selectedShapes_, context);
    context->finish();
    selectedShapes_.clear();
}

}  // namespace shapes
