/*
 * Keeps the targets on offer, each in a numbered slot, and finds forms for them on the board.
 * addTargetShapes() goes through the free slots, drawPair() picks two adjacent shapes for each,
 * and addDraggableShape() turns their common form into nodes on the layer. targetShapes_ is the
 * shared state: it decides which slots are free, which forms are on offer and which board shapes
 * are used up. Each addition lays out the whole row again.
 */
#include "shapes/input/TargetRow.h"

#include "muvex/utils/render/nodehelper.h"
#include "muvex/utils/render/positionhelper.h"
#include "shapes/model/GridMarker.h"
#include "shapes/view/Colors.h"

#include <algorithm>

namespace shapes {

using engine::Vec2;
using muvex::IntPoint;

namespace {

view::Shapes pairOf(view::Shape* first, view::Shape* second) {
    view::Shapes pair;
    pair.pushBack(first);
    pair.pushBack(second);
    return pair;
}

}  // namespace

void TargetRow::addTargetShapes() {
    for (int slot = 0; slot < targetShapeCount_; ++slot) {
        if (!isSlotFree(slot)) continue;
        // Worked out anew for each slot, because a target just added may have used up two shapes.
        const view::Shapes candidates =
            requireGeneratedBlocksToShareBoard_ ? getUnusedShapes(layer_->getShapes()) : layer_->getShapes();
        if (candidates.empty()) return;

        view::Shapes pair;
        // A draw can fail by bad luck, so it gets three tries. After that the slot stays empty and
        // the next one is tried.
        for (int attempt = 0; attempt < 3 && pair.empty(); ++attempt) pair = drawPair(candidates);
        if (pair.empty()) continue;
        // The slot is given and not negative, so addDraggableShape() can't return null here.
        addDraggableShape(view::Shape::create(patternOf(view::pointsOf(pair))), slot)->sourceShapes = pair;
    }
}

// None when the first shape stands alone, or when their form is on offer already.
view::Shapes TargetRow::drawPair(const view::Shapes& candidates) {
    // Each pick moves random_ on, so the order and number of picks decide which targets a seed
    // yields. One more or one fewer changes all that follow.
    const auto drawFrom = [this](const view::Shapes& shapes) { return engine::pickOne(random_, shapes); };
    view::Shape* first = drawFrom(candidates);
    view::Shapes neighbours = getAdjescentShapes(first);
    if (requireGeneratedBlocksToShareBoard_) neighbours = getUnusedShapes(neighbours);
    if (neighbours.empty()) return {};

    const view::Shapes pair = pairOf(first, drawFrom(neighbours));
    const Points pattern = patternOf(view::pointsOf(pair));
    const auto hasPattern = [&](const DraggableShapeNode* target) { return target->shape->points == pattern; };
    return std::ranges::any_of(targetShapes_, hasPattern) ? view::Shapes() : pair;
}

DraggableShapeNode* TargetRow::addTargetShape(const view::Shapes& shapes) {
    // With -1 the first free slot is searched for. The result is null when the row is full, so
    // callers have to check it.
    return addDraggableShape(view::Shape::create(patternOf(view::pointsOf(shapes))), -1);
}

DraggableShapeNode* TargetRow::addDraggableShape(view::Shape* pattern, int slotIndex) {
    for (int slot = 0; slotIndex < 0; ++slot) {
        if (slot >= targetShapeCount_) return nullptr;
        if (isSlotFree(slot)) slotIndex = slot;
    }
    auto* target = DraggableShapeNode::create(pattern, layer_->getBlockStyle(), getColorOverTable());
    target->slotIndex = slotIndex;
    targetShapes_.pushBack(target);
    layer_->addChild(target);
    layer_->addChild(target->shapeNode, 1);
    refreshPositionOfDraggableShapes();
    return target;
}

engine::ColorRgb TargetRow::getColorOverBoard() const { return lighter(layer_->getShapeColor(), 60); }

engine::ColorRgb TargetRow::getColorOverTable() const {
    const engine::ColorRgb light = getColorOverBoard(), table = layer_->getBackgroundColor();
    // Adds up the differences of the three channels, from 0 to 765. Light (200, 220, 240) on a
    // table of (180, 200, 210) gives 20 + 20 + 30 = 70, too little contrast, so the plain shape
    // colour is used.
    const int difference = std::abs(light.r - table.r) + std::abs(light.g - table.g) + std::abs(light.b - table.b);
    return difference < 120 ? layer_->getShapeColor() : light;
}

bool TargetRow::isSlotFree(int slotIndex) const {
    return std::ranges::none_of(targetShapes_,
                                [&](const DraggableShapeNode* target) { return target->slotIndex == slotIndex; });
}

void TargetRow::refreshPositionOfDraggableShapes() {
    std::vector<float> offsets;
    const float width = muvex::positionhelper::getEvenDistributionAroundCenterForTotalWidth(
        offsets, 0.7f * muvex::nodehelper::vs.width, 0.25f, static_cast<int>(targetShapes_.size()));
    for (std::size_t i = 0; i < targetShapes_.size(); ++i) {
        DraggableShapeNode* target = targetShapes_[i];
        // The place follows from the index in the list and not from slotIndex, so the row closes
        // up around its centre when a target is missing.
        target->setPosition(Vec2(layer_->getContentSize()) * Vec2(0.5f, 0.2f) + Vec2(offsets[i], 0));
        // One that lies on the board stays there.
        if (!target->placed) target->fitInto(std::min(width, 0.75f * target->getContentSize().width));
    }
}

void TargetRow::removeTargetShape(DraggableShapeNode* target) {
    // The layer and the row both let go of the target below. This reference keeps it valid until
    // eraseObject() has returned.
    const engine::RefPtr<DraggableShapeNode> last = target;
    target->shapeNode->removeFromParent();
    target->removeFromParent();
    targetShapes_.eraseObject(target);
}

void TargetRow::removeTargetShapes() {
    while (!targetShapes_.empty()) removeTargetShape(targetShapes_.back());
}

void TargetRow::removeTargetShapesThatAreInvalid() {
    // Walks over a copy, since removeTargetShape() erases from targetShapes_ itself.
    for (DraggableShapeNode* target : Targets(targetShapes_)) {
        if (!isValid(target)) removeTargetShape(target);
    }
}

view::Shapes TargetRow::findPair(const DraggableShapeNode* target) const {
    for (view::Shape* shape : layer_->getShapes()) {
        for (view::Shape* neighbour : getAdjescentShapes(shape)) {
            // A cheap test first: only pairs with the right number of blocks are worth building a
            // pattern for. Shapes of two and three blocks can make a target of five, but never one
            // of four.
            if (shape->points.size() + neighbour->points.size() != target->shape->points.size()) continue;
            const view::Shapes pair = pairOf(shape, neighbour);
            if (patternOf(view::pointsOf(pair)) == target->shape->points) return pair;
        }
    }
    return {};
}

// In the order in which a flood fill of the shape meets them: a level's targets follow from its seed and this order.
view::Shapes TargetRow::getAdjescentShapes(const view::Shape* shape) const {
    view::Shapes neighbours;
    if (shape->points.empty()) return neighbours;

    model::GridMarker visited(layer_->getGridSize().x, layer_->getGridSize().y);
    for (Points stack{shape->points.front()}; !stack.empty();) {
        const IntPoint point = stack.back();
        stack.pop_back();
        // A cell that was marked before is skipped; without this the fill would go back and forth
        // between neighbouring cells without end.
        if (!visited.set(point.x, point.y, true)) continue;

        view::Shape* found = getShapeAt(point);
        if (found == shape) {
            // Only the shape's own cells spread the fill; a foreign cell just reports its shape.
            // The stack takes the last step first, so reordering EDGE_STEPS would also reorder the
            // neighbours.
            for (const IntPoint& step : EDGE_STEPS) stack.push_back(point + step);
        } else if (found && !neighbours.contains(found)) {
            neighbours.pushBack(found);
        }
    }
    return neighbours;
}

view::Shapes TargetRow::getUnusedShapes(const view::Shapes& shapes) const {
    view::Shapes unused;
    for (view::Shape* shape : shapes) {
        if (!isShapeUsedByDraggableShape(shape)) unused.pushBack(shape);
    }
    return unused;
}

bool TargetRow::isShapeUsedByDraggableShape(const view::Shape* shape) const {
    return std::ranges::any_of(targetShapes_,
                               [&](const DraggableShapeNode* target) { return target->sourceShapes.contains(shape); });
}

// Measured on the drawn node, so it follows the current scale: 300 wide with three columns gives
// 100 per block, and less while the target rests in its slot.
Vec2 TargetRow::getBlockSize(const DraggableShapeNode* target) {
    const engine::Size size = target->shapeNode->getBoundingBox().size;
    const IntPoint cells = target->shape->getSize();
    return {size.width / cells.x, size.height / cells.y};
}

Vec2 TargetRow::getBlockCenter(const DraggableShapeNode* target, const IntPoint& point) {
    // The half steps to the middle of the block: with blocks of 100, point {2, 1} lies 250 to the
    // right of the box's origin and 150 above it.
    return target->shapeNode->getBoundingBox().origin + getBlockSize(target) * Vec2(point.x + 0.5f, point.y + 0.5f);
}

bool TargetRow::hitTestDraggableNode(const DraggableShapeNode* target, const Vec2& point) {
    return std::ranges::any_of(target->shape->points, [&](const IntPoint& block) {
        // The reach is fixed and doesn't shrink with the target, so a small one in its slot can
        // still be hit from some way off.
        return getBlockCenter(target, block).distance(point) < 100;
    });
}

}  // namespace shapes
