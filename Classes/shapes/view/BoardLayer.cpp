/*
 * Keeps three things in step for one level: the model's shapes, the view shapes that mirror them,
 * and the grid whose cells hold each shape and its block. Blocks are children of the container, so
 * its position and scale place the whole board, and the conversions between cells and positions
 * read them from there. Shapes find their blocks through their points and the grid, so a block
 * must be in its cell before it can be joined, coloured or removed through its shape.
 * createBoard() has to come before shapes and blocks, and destroy() empties everything for the
 * next level.
 */
#include "shapes/view/BoardLayer.h"

#include "engine/input/InputDispatcher.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/nodehelper.h"
#include "shapes/joinable/SpriteBatchGridJoinableJoiningContext.h"
#include "shapes/view/Colors.h"

#include <cmath>

namespace shapes {

using engine::ColorRgb;
using engine::Vec2;
using muvex::actionhelper;
using muvex::Assertion;
using muvex::IntPoint;

// The body runs before the members go, so the listener is detached while grid and container still
// exist.
BoardLayer::~BoardLayer() { dropListener(); }

// The level

void BoardLayer::createBoard(BoardModel* model) {
    model_ = model;
    grid_ = view::Grid::create(model->getGrid()->width, model->getGrid()->height);
    gridContainer_ = engine::Node::create();
    addChild(gridContainer_);
    initializeGridContainer(false);
}

void BoardLayer::initializeGridContainer(bool animate) {
    const engine::Size size(grid_->width * CELL_SIZE, grid_->height * CELL_SIZE);
    const auto [position, scale] = placeBoard(size);
    if (!animate) {
        muvex::nodehelper::set(gridContainer_)->size(size)->scale(scale)->pos(position);
        return;
    }
    actionhelper::newaction()
        ->spawn()
        ->resizeto(0.25f, size.width, size.height)
        ->scaleto(0.25f, scale)
        ->moveto(0.25f, position)
        ->end()
        ->run(gridContainer_);
}

// The model grows first. The lookups in the loop still read the old grid, so grid_ may change only
// after it. Cells keep their coordinates, and the new columns and rows start empty.
void BoardLayer::increaseGridSize(int columns, int rows, bool animate) {
    model_->increaseGridSize(columns, rows);
    view::Grid* larger = view::Grid::create(grid_->width + columns, grid_->height + rows);
    for (view::GridCell& cell : larger->getCells()) {
        cell.shape = getShapeAt({cell.x, cell.y});
        cell.joinable = getBlockAt({cell.x, cell.y});
    }
    grid_ = larger;
    initializeGridContainer(true);
    if (animate) actionhelper::newaction()->moveby(0.5f, Vec2(0, -SINKING))->easesineinout()->run(gridContainer_);
}

void BoardLayer::setListener(GridTouchListener* listener) {
    // A level is meant to set one listener. Should there be another already, it is still ended
    // properly before the new one takes its place.
    Assertion::make(!listener_);
    dropListener();
    listener_ = listener;
    engine::InputDispatcher::get().add(listener, this);
}

void BoardLayer::dropListener() {
    // The member is emptied first, so a call that comes back here finds nothing to do. The local
    // reference keeps the listener alive until the dispatcher has let go of it.
    const auto listener = std::exchange(listener_, nullptr);
    if (!listener) return;
    listener->detach();
    engine::InputDispatcher::get().remove(listener);
}

void BoardLayer::destroy() {
    // First, while the board is still there for the listener to clean up.
    dropListener();
    if (gridContainer_) gridContainer_->removeFromParent();
    gridContainer_.reset();
    grid_.reset();
    shapes_.clear();
    viewShapes_.clear();
    model_.reset();
}

// The container goes with the level, and its actions with it.
void BoardLayer::runLater(float seconds, std::function<void()> step) {
    // Outside a level there is no container, and the step is dropped without a call.
    if (gridContainer_) actionhelper::newaction()->sequence()->delay(seconds)->func(step)->end()->run(gridContainer_);
}

// Where things are

IntPoint BoardLayer::getGridSize() const { return grid_ ? IntPoint(grid_->width, grid_->height) : IntPoint(); }

float BoardLayer::getCellSize() const { return gridContainer_ ? CELL_SIZE * gridContainer_->getScale() : CELL_SIZE; }

Vec2 BoardLayer::convertGridToWorld(const Vec2& cell) const {
    if (!gridContainer_) return {};
    // With the container at (100, 50) and cells of 40, cell (2, 0) has its middle at (200, 70).
    return gridContainer_->getPosition() + (cell + Vec2(0.5f, 0.5f)) * getCellSize();
}

IntPoint BoardLayer::convertWorldToGrid(const Vec2& at) const {
    // Without a board, or at scale 0, where the division would fail, the answer is a cell off the
    // board.
    if (!gridContainer_ || getCellSize() <= 0) return {-1, -1};
    const Vec2 cells = (at - gridContainer_->getPosition()) / getCellSize();
    // Rounds down, not towards 0: a touch 10 units left of a board with cells of 40 is at -0.25
    // and gives column -1. A plain cast would make it column 0.
    return IntPoint().set(std::floor(cells.x), std::floor(cells.y));
}

view::Shape* BoardLayer::getShapeAt(const IntPoint& cell) const {
    const view::GridCell* found = getCell(cell.x, cell.y);
    return found ? found->shape.get() : nullptr;
}

BoardLayer::Block* BoardLayer::getBlockAt(const IntPoint& cell) const {
    const view::GridCell* found = getCell(cell.x, cell.y);
    return found ? found->joinable.get() : nullptr;
}

// Shapes

view::Shape* BoardLayer::createShape(model::Shape* modelShape, bool joinNow) {
    view::Shape* shape = view::Shape::create(modelShape->points);
    shape->modelShape = modelShape;
    viewShapes_.insert(modelShape, shape);
    shapes_.pushBack(shape);
    for (const IntPoint& point : shape->points) {
        view::GridCell* cell = grid_->getCell(point);
        if (Assertion::make(cell != nullptr)) cell->shape = shape;
    }
    // Joins what the cells hold at this moment; a block put into its cell later is left out.
    if (joinNow) joinAll(getJoinablesForShape(shape));
    return shape;
}

BoardLayer::Block* BoardLayer::createBlock(int x, int y, ColorRgb color, int z) {
    // Changes the local copy of the colour, so it has to run before the block is painted.
    transformColorForCell(x, y, color);
    Block* block = Block::create(blockStyle_);
    block->setGridPosition(Vec2(x, y));
    block->setColor(color);
    gridContainer_->addChild(block, z);
    return block;
}

std::vector<BoardLayer::Block*> BoardLayer::getJoinablesForShape(const view::Shape* shape) const {
    std::vector<Block*> blocks;
    for (const IntPoint& point : shape->points) {
        // Cells without a block are skipped, so the list may be shorter than the points, and its
        // indices needn't match theirs.
        if (Block* block = getBlockAt(point)) blocks.push_back(block);
    }
    return blocks;
}

void BoardLayer::setShapeColor(const view::Shape* shape, ShapeColorState state) {
    // In the order of ShapeColorState, whose value is the index. Change both together.
    const ColorRgb colors[] = {shape->color.color, lighter(shape->color.color, -30), ColorRgb::WHITE};
    for (Block* block : getJoinablesForShape(shape)) block->setColor(colors[static_cast<int>(state)]);
}

void BoardLayer::removeShape(view::Shape* shape) {
    if (!Assertion::make(shapes_.contains(shape))) return;
    model_->removeShape(shape->modelShape);
    // The cells are free at once, while their old blocks stay in the container for the 0.15
    // seconds of the fade.
    vacate(shape, [color = getBackgroundColor()](Block* block) {
        actionhelper::newaction()->sequence()->tintto(0.15f, color)->removeself()->end()->run(block);
    });
}

void BoardLayer::removeStaleShapes() {
    // Loops over a copy, because vacate() takes shapes out of shapes_.
    for (view::Shape* shape : view::Shapes(shapes_)) {
        if (shape->modelShape->points.empty()) vacate(shape, [](Block* block) { block->removeFromParent(); });
    }
}

void BoardLayer::vacate(view::Shape* shape, const std::function<void(Block*)>& removeBlock) {
    forgetShape(shape);
    // Goes by the view's own points, since the model shape's may be empty by now.
    for (const IntPoint& point : shape->points) {
        view::GridCell* cell = grid_->getCell(point);
        if (!cell) continue;
        cell->shape.reset();
        // The cell lets go first, and the local reference keeps the block alive while removeBlock
        // works on it.
        if (const auto block = std::exchange(cell->joinable, nullptr)) removeBlock(block);
    }
}

void BoardLayer::forgetShape(view::Shape* shape) {
    // Has to come first: the two collections may hold the last references, and vacate() still
    // reads the points afterwards.
    engine::keepForFrame(shape);
    viewShapes_.erase(shape->modelShape);
    shapes_.eraseObject(shape);
}

// Joints

void BoardLayer::joinBlocks(const view::Shape* shape, Context* context) {
    const std::vector<Block*> blocks = getJoinablesForShape(shape);
    for (std::size_t i = 0; i < blocks.size(); ++i) {
        // Each pair is tried once: 4 blocks make 6 tries.
        for (std::size_t k = i + 1; k < blocks.size(); ++k) GridJoinable::tryJoin(blocks[i], blocks[k], context);
    }
}

void BoardLayer::joinShapes(const view::Shape* a, const view::Shape* b, Context* context) {
    if (a == b) return;
    for (const IntPoint& ofB : b->points) {
        for (const IntPoint& ofA : a->points) GridJoinable::tryJoin(getBlockAt(ofB), getBlockAt(ofA), context);
    }
}

void BoardLayer::unjoinShapes(const view::Shape* a, const view::Shape* b) {
    // redrawShapes() also pairs each shape with itself; without this its own body would be taken
    // apart.
    if (a == b) return;
    for (const IntPoint& ofA : a->points) {
        for (const IntPoint& ofB : b->points) GridJoinable::tryUnjoin(getBlockAt(ofA), getBlockAt(ofB));
    }
}

void BoardLayer::redrawShapes(const view::Shapes& shapes, Context* context) {
    // All joints between the shapes are undone before any block is redrawn, so none is drawn still
    // tied to a neighbour that is about to be parted from it.
    for (const view::Shape* a : shapes) {
        for (const view::Shape* b : shapes) unjoinShapes(a, b);
    }
    for (const view::Shape* shape : shapes) {
        for (Block* block : getJoinablesForShape(shape)) block->redraw(context);
    }
}

void BoardLayer::redrawShape(const view::Shape* shape, const Context* context,
                             const std::function<void()>& onBlockDone) {
    // The callback comes once for each block, not once for the shape: 4 blocks give 4 calls, at
    // once or as each tint ends.
    for (Block* block : getJoinablesForShape(shape)) {
        if (context->animated) {
            actionhelper::newaction()
                ->sequence()
                ->tintto(0.25f, shape->color.color)
                ->func(onBlockDone)
                ->end()
                ->run(block);
            continue;
        }
        block->setColor(shape->color.color);
        if (onBlockDone) onBlockDone();
    }
}

}  // namespace shapes
