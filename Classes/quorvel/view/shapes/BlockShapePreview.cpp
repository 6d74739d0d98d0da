/*
 * Shows the coming shapes as a row of discs, turns the latest one to match its solution, and lets
 * the player pick one. shapes_ maps ids to discs, whose tags give their places; currentShape_ and
 * the point lists belong to the shape set last. setShape drops the old solution, so
 * setSolutionShapePoints must come after it for the blocks to turn. For a choice, setSelectionMode
 * comes before setShape, because it changes where the discs are placed.
 */
#include "quorvel/view/shapes/BlockShapePreview.h"

#include "engine/input/InputDispatcher.h"
#include "engine/input/Touch.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/ContentLoader.h"
#include "muvex/utils/RenderUtils.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "quorvel/model/Running.h"
#include "quorvel/model/board/BoardMath.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/board/block/Block.h"
#include "quorvel/model/board/block/BlockSet.h"
#include "quorvel/model/modes/GameBoardManager.h"
#include "quorvel/view/QRVGameplayScene.h"

namespace quorvel {

using namespace engine;
using namespace muvex;

namespace {

const char* const BLOCK_IMAGE = "block_full_64.png";

// The disc removes itself when it has shrunk. Until then its parent holds it, so callers can drop
// it from shapes_ at once.
void shrinkAway(Node* disc, EaseType ease) {
    RenderUtils::setEnableRecursiveCascading(disc, true);
    actionhelper::newaction()->sequence()->scaleto(0.25f, 0)->ease(ease)->removeself()->end()->run(disc);
}

}  // namespace

bool BlockShapePreview::init() { return Sprite::init(); }

Vec2 BlockShapePreview::getPositionAtIndex(int index) {
    const Size size = getContentSize();
    const auto place = static_cast<float>(index);
    // With a width of 100, places 0 and 1 are centred at x 50 and 150.
    if (!selecting_) return {size.width * (place + 0.5f), size.height / 2};
    // With a width of 100 and three shapes, the places are at x -50, 50 and 150, around the node's
    // own middle at 50.
    return {size.width * (place + 1 - static_cast<float>(selectionCount_) / 2), 0};  // centred as a whole
}

Node* BlockShapePreview::getShape(int id) {
    const auto found = shapes_.find(id);
    return found == shapes_.end() ? nullptr : found->second.get();
}

void BlockShapePreview::setShape(int id, Points points, BlockColor color) {
    // The solution belonged to the shape before. While it is empty, refreshRotationState leaves
    // the new blocks unturned.
    solutionPoints_.clear();
    orientedShape_.clear();
    if (Node* shown = getShape(id)) {
        shown->removeFromParent();
        shapes_.erase(id);
    }

    const Size cells = BoardMath::normalizePoints(points).size;
    const Size image = ContentLoader::getContentSize(BLOCK_IMAGE);
    const float width = getContentSize().width;
    // The longer side of the shape fills 67 percent of the disc: at a width of 100 and three
    // cells, each cell gets about 22 units.
    const float scale = width * 0.67f / std::max(cells.width, cells.height) / image.width;
    // Three cells have their middle at (3 - 1) / 2 = 1, so they lie at -1, 0 and 1. The blocks
    // then turn around their centre.
    const Vec2 middle((cells.width - 1) / 2, (cells.height - 1) / 2);
    auto* blocks = Node::create();
    for (const Vec2& point : points) {
        const Vec2 cell = point - middle;
        spritehelper::newsprite(BLOCK_IMAGE)->scale(scale)->color(Block::getColorRGB(color))->zorder(1);
        spritehelper::helper()->pos({cell.x * image.width * scale, cell.y * image.height * scale})->add(blocks);
    }

    const int place = static_cast<int>(shapes_.size());
    Node* disc = spritehelper::newsprite()->init()->size(width)->pos(getPositionAtIndex(place))->tag(place)->get();
    spritehelper::newsprite("circle.png")->color(backgroundColor_)->stw(width)->add(disc)->center(nullptr);
    // The blocks have a node of their own, so they can turn and mirror without the disc.
    nodehelper::set(blocks)->pos({width / 2, width / 2})->add(disc);
    addChild(disc);

    shapes_[id] = disc;
    currentShape_ = blocks;
    shapePoints_ = std::move(points);
    refreshRotationState(false);
}

void BlockShapePreview::removeById(int id) {
    if (Node* disc = getShape(id)) {
        shrinkAway(disc, EaseType::Linear);
        shapes_.erase(id);
    }
    // Expects the removed shape to have been at place 0: the disc at 1 goes to 0, the one at 2 to
    // 1. The tag is lowered first because the new position is read from it.
    for (auto& [other, disc] : shapes_) {
        disc->setTag(disc->getTag() - 1);
        actionhelper::newaction()->moveto(0.5f, getPositionAtIndex(disc->getTag()))->run(disc);
        // The disc now in front gets full scale, whatever scale it had while waiting.
        if (disc->getTag() == 0) actionhelper::newaction()->scaleto(0.5f, 1)->run(disc);
    }
}

// currentShape_ holds its own reference, so the blocks set last outlive their disc.
void BlockShapePreview::removeAll() {
    for (auto& [id, disc] : shapes_) disc->removeFromParent();
    shapes_.clear();
}

void BlockShapePreview::reset() {
    endSelection();
    removeAll();
}

void BlockShapePreview::transitionIn() {
    setScale(0);
    // Half a turn back, so that turning by 180 ends upright.
    setRotation(-180);
    actionhelper::newaction()->spawn()->rotateby(1, 180)->easebackout()->scaleto(1, 1)->easeelasticout()->end();
    actionhelper::helper()->run(this);
}

void BlockShapePreview::transitionOut() {
    for (auto& [id, disc] : shapes_) shrinkAway(disc, EaseType::BackIn);
    // Emptied while the discs still shrink: getShape no longer finds them, and the next shape
    // starts at place 0.
    shapes_.clear();
}

void BlockShapePreview::setSolutionShapePoints(Points points, bool animate) {
    // A solution with more cells than the shape cannot be one of it, so the old solution stays.
    if (shapePoints_.size() < points.size()) return;
    if (solutionPoints_.size() == points.size()) BoardMath::normalizePoints(points);
    solutionPoints_ = std::move(points);
    refreshRotationState(animate);
}

void BlockShapePreview::refreshRotationState(bool animate) {
    if (!currentShape_ || solutionPoints_.empty()) return;
    // The match works on copies, which leaves the stored points as they are.
    Points shape = shapePoints_;
    Points solution = solutionPoints_;
    int rotations = 0;
    bool mirrored = false;
    // Without a match the blocks keep the turn they have; the same holds below when there is no
    // board, block set or direction.
    if (!GameBoardManager::doesMatchShape(shape, solution, true, rotations, mirrored)) return;

    MainGameBoard* board = running::board();
    const BlockSet* set = board ? board->getCurrentBlockSet() : nullptr;
    if (!set || set->getDirection() == BlockDirection::NONE) return;

    // The set's own direction and the turns found by the match add up: 1 + 2 gives 3 quarter
    // turns, or 270 degrees. The sum is not reduced, so 3 + 2 gives 450.
    const int turns = BoardMath::getQuarterTurns(set->getDirection()) + rotations;
    const auto angle = static_cast<float>(turns * 90);
    const float scaleX = mirrored ? -1 : 1;
    // Exact comparison works because a finished turn leaves precisely these values. In the middle
    // of an animation they differ, and the code goes on.
    if (currentShape_->getScaleX() == scaleX && currentShape_->getRotation() == angle) return;

    Points oriented = GameBoardManager::transformShape(shapePoints_, turns, mirrored);
    GameBoardManager::sortPoints(oriented);
    // Sorted first, so that the order of the cells does not count as a change. If the cells equal
    // those last shown, the blocks take the angle at once, which also cuts short a running turn to
    // the same solution.
    const bool changed = !GameBoardManager::isEqualShapes(oriented, orientedShape_);
    orientedShape_ = std::move(oriented);

    // An earlier turn still running would pull against the new one.
    currentShape_->stopAllActions();
    if (animate && changed) {
        actionhelper::newaction()->rotateto(0.25f, angle)->easebackout()->run(currentShape_);
        actionhelper::newaction()->scaleto(0.25f, scaleX, 1)->run(currentShape_);
    } else {
        currentShape_->setRotation(angle);
        currentShape_->setScaleX(scaleX);
    }
}

void BlockShapePreview::setSelectionMode(int count, std::function<void(int)> onSelect) {
    // A running choice must be ended by select or reset before the next one starts.
    Assertion::make(!selecting_);
    endSelection();
    selecting_ = true;
    selectionCount_ = count;
    onSelect_ = std::move(onSelect);
    setOpacity(0);

    picker_ = TouchListener::create();
    picker_->setSwallowTouches(true);
    // Claims touches wherever they fall; selectAt decides at the end of the touch whether a disc
    // was hit.
    picker_->onTouchBegan = [](Touch*, engine::Event*) { return true; };
    picker_->onTouchEnded = [this](Touch* touch, engine::Event*) { selectAt(touch->getLocation()); };
    InputDispatcher::get().add(picker_, this);
}

// Also called when no choice is running; picker_ is null then and there is nothing to remove.
// onSelect_ may remain, but select ignores it while selecting_ is false.
void BlockShapePreview::endSelection() {
    selecting_ = false;
    if (picker_) InputDispatcher::get().remove(picker_);
    picker_ = nullptr;
}

void BlockShapePreview::selectAt(const Vec2& worldPoint) {
    // The discs are children of this node, so their boxes are in its space.
    const Vec2 point = convertToNodeSpace(worldPoint);
    for (const auto& [id, disc] : shapes_) {
        // Leaves the loop with the call, since the owner's callback may change shapes_. A touch
        // beside the discs selects nothing and the choice goes on.
        if (disc->getBoundingBox().containsPoint(point)) return select(id);
    }
}

void BlockShapePreview::select(int id) {
    if (!selecting_) return;
    endSelection();
    // The choice is over and the callback moved out before it is called, so the owner can start a
    // new choice from inside it without overwriting the function that is running.
    if (auto onSelect = std::exchange(onSelect_, nullptr)) onSelect(id);
}

}  // namespace quorvel
