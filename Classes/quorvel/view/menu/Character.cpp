/*
 * Builds a small shape on a layer and animates it. The constructor creates hidden blocks and
 * queues the whole course at once on node_: flyIn() for one block after the other, then finish(),
 * which adds the rider, starts the bobbing and tells the caller. The order of the cells matters
 * throughout, as each block after the first flies towards an earlier one. The queued actions call
 * back into this object, so the destructor and leave() stop them before node_ is given up.
 */
#include "quorvel/view/menu/Character.h"

#include "engine/base/Random.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "quorvel/view/character/BlockSetCharacter.h"
#include "quorvel/view/flow/ChosenCharacter.h"

namespace quorvel::menu {

using engine::Vec2;
using muvex::actionhelper;
using muvex::nodehelper;

namespace {

constexpr int BOX = 3;  // cells across
constexpr Vec2 MIDDLE{1, 1};
constexpr float FLIGHT = 100;  // units that a block comes from
constexpr float STEP_TIME = 0.25f;

// Cells that share an edge: (0, 1) and (1, 1) give 1, while the diagonal pair (0, 0) and (1, 1)
// gives 2.
bool isNextTo(const Vec2& a, const Vec2& b) { return std::abs(a.x - b.x) + std::abs(a.y - b.y) == 1; }

bool touches(const Points& shape, const Vec2& cell) {
    return std::any_of(shape.begin(), shape.end(), [&](const Vec2& other) { return isNextTo(cell, other); });
}

}  // namespace

Points Character::createRandomShape() {
    Points shape = {MIDDLE}, free;
    for (int x = 0; x < BOX; ++x) {
        for (int y = 0; y < BOX; ++y) {
            const Vec2 cell(static_cast<float>(x), static_cast<float>(y));
            if (cell != MIDDLE) free.push_back(cell);
        }
    }
    const auto count = static_cast<std::size_t>(engine::uniformInt(3, 6));
    while (shape.size() < count) {
        const auto cell = free.begin() + engine::uniformInt(0, static_cast<int>(free.size()) - 1);
        // Draws again until a cell fits. This ends, since fewer than 6 of the 9 cells are taken
        // here and some free one borders on them. The cells thus come in the order that flyIn()
        // needs.
        if (!touches(shape, *cell)) continue;
        shape.push_back(*cell);
        free.erase(cell);
    }
    return shape;
}

Character* Character::create(engine::Node* layer, Settings settings) {
    // The layer holds node_ but not this object, so the caller needs a reference of its own for
    // the assembly to go on.
    return engine::autoreleased(new Character(layer, std::move(settings)));
}

Character::Character(engine::Node* layer, Settings settings)
    : settings_(std::move(settings)), node_(engine::Node::create()) {
    nodehelper::set(node_)->cascadeOpacity(false)->add(layer)->center(layer);
    addBlocks();
    assemble();
}

Character::~Character() {
    if (node_) node_->stopAllActions();  // they would go on with this
}

void Character::addBlocks() {
    for (const Vec2& cell : settings_.cells) {
        auto* block = DisplayBlock::createWithSpriteSheet(settings_.color, false);
        block->setGridPosition(cell);
        blocks_.pushBack(block);
        nodehelper::set(block->getTopSprite())
            ->scaleBy(settings_.blockWidth / Block::size)
            ->pos((cell - MIDDLE) * settings_.blockWidth)
            ->visible(false)
            ->add(node_);
    }
    for (const auto& block : blocks_) {
        for (const auto& other : blocks_) {
            if (block->trySetDarkened(other)) break;
        }
    }
}

void Character::assemble() {
    auto* steps = actionhelper::newaction()->sequence()->delay(0.5f);
    // Three blocks start at 0.5, 0.75 and 1 second, and finish() follows at 1.25.
    for (std::size_t i = 0; i < blocks_.size(); ++i) steps->func([this, i] { flyIn(i); })->delay(STEP_TIME);
    steps->func([this] { finish(); })->end()->run(node_);
}

void Character::popIn(DisplayBlock* block) {
    engine::Node* sprite = block->getTopSprite();
    const float scale = sprite->getScale();
    sprite->setScale(0);
    actionhelper::newaction()->scaleto(STEP_TIME, scale)->easebackout()->run(sprite);
}

void Character::flyIn(std::size_t index) {
    DisplayBlock* block = blocks_[index];
    block->getTopSprite()->setVisible(true);
    if (index == 0) return popIn(block);

    const Vec2 cell = block->getGridPosition();
    // Given the order of the cells, the first match is an earlier block. A cell without a
    // neighbour would leave nothing to dereference below.
    const auto neighbour = std::find_if(blocks_.begin(), blocks_.end(),
                                        [&](const auto& other) { return isNextTo(cell, other->getGridPosition()); });
    const Vec2 way = (*neighbour)->getGridPosition() - cell;
    // For cell (2, 1) beside (1, 1) the way is (-1, 0): the block starts 100 units to the right
    // and moves left into its place.
    nodehelper::set(block->getTopSprite())->addpos(way * -FLIGHT);
    actionhelper::newaction()->moveby(STEP_TIME, way * FLIGHT)->easesinein()->run(block->getTopSprite());

    const auto join = [this, index] {
        if (!settings_.silent) muvex::audiohelper::play("audio/joinblocks.wav", false, true);
        const BlockList placed(blocks_.begin(), blocks_.begin() + static_cast<std::ptrdiff_t>(index));
        DisplayBlock::joinBlock(blocks_[index], placed, false);
    };
    // The shape gives way to the push, then finds its new middle.
    actionhelper::newaction()
        ->sequence()
        ->delay(STEP_TIME)
        ->func(join)
        ->moveby(0.1f, way * 10)
        ->easesinein()
        ->moveto(0.25f, getRestingPlace(index + 1))
        ->easesineout()
        ->end()
        ->run(node_);
}

engine::Rect Character::getBox(std::size_t blockCount) const {
    const auto end = settings_.cells.begin() + static_cast<std::ptrdiff_t>(blockCount);
    return muvex::positionhelper::getbounds({settings_.cells.begin(), end}, 1);
}

engine::Size Character::getSize() const { return getBox(blocks_.size()).size * settings_.blockWidth; }

Vec2 Character::getRestingPlace(std::size_t blockCount) const {
    const engine::Rect box = getBox(blockCount);
    const Vec2 middle = box.origin + Vec2(box.size - engine::Size(1, 1)) * 0.5f;
    // Cells (1, 1) and (2, 1) have their middle at (1.5, 1), so with blocks 25 wide node_ goes
    // 12.5 to the left. The 5 units down let the bob of 10 swing about the layer's middle.
    return Vec2(node_->getParent()->getContentSize()) * 0.5f - (middle - MIDDLE) * settings_.blockWidth - Vec2(0, 5);
}

void Character::finish() {
    addRider();
    actionhelper::newaction()
        ->forever()
        ->sequence()
        ->moveby(0.75f, Vec2(0, 10))
        ->easesinein()
        ->moveby(0.3f, Vec2(0, -10))
        ->easesineout()
        ->end()
        ->end()
        ->run(node_);
    // Last, so that getRider() is set for the callback.
    if (settings_.onAssembled) settings_.onAssembled(this);
}

void Character::addRider() {
    flow::chosenCharacter()->loadCharacterDefinition();
    rider_ = BlockSetCharacter::createOnShape({blocks_.begin(), blocks_.end()},
                                              flow::chosenCharacter()->getCharacterDefinition());
    rider_->eatCorrectBlock();
}

void Character::leave(float seconds) {
    // Taking node_ out makes a second call do nothing and keeps the destructor from stopping the
    // fade.
    const engine::RefPtr<engine::Node> node = std::exchange(node_, nullptr);
    if (!node) return;
    node->stopAllActions();
    // The constructor switched this off; without it the blocks would not fade along with the node.
    nodehelper::set(node)->cascadeOpacity(true);
    actionhelper::newaction()->sequence()->fadeout(seconds)->removeself()->end()->run(node);
}

}  // namespace quorvel::menu
