/*
 * Finds free cells on a walk round the board and puts blocks there. places_ holds the walk:
 * advance() moves it on and random() feeds the choice of the cell, so spawn() and spawnShape()
 * step and try by turns until something fits or the tries run out. left_ is the budget of these
 * two; the try functions and spawnShapeWithExactPositions() leave it alone. Each success sets the
 * blocks gliding and then sends ON_SPAWNED. init() must come first, since it makes both the walk
 * and the generator.
 */
#include "quorvel/model/spawn/SpawnBlockManager.h"

#include "engine/base/Dictionary.h"
#include "engine/base/Random.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/utils/Assertion.h"
#include "quorvel/model/Display.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/model/Running.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/board/block/DisplayBlock.h"

#include <algorithm>
#include <cstdlib>

namespace quorvel {

using engine::uniformInt;
using engine::Vec2;

namespace {

constexpr int TRIES = 201;  // places looked at after the first

using running::board;

// Where a new block glides in from, by the side of the board that it is nearest to.
constexpr Vec2 BLOCK_FROM[] = {{0, -50}, {0, 50}, {-50, 0}, {50, 0}};
// Indexed by the side like BLOCK_FROM, but with the opposite signs and twice the distance.
constexpr Vec2 SHAPE_FROM[] = {{0, 100}, {0, -100}, {100, 0}, {-100, 0}};

// The block already stands at its final place, which is read before the block is shifted; the move
// then leads back to it.
void glideIn(DisplayBlock* block, const Vec2& from, engine::EaseType ease) {
    const Vec2 place = block->getPositionOnBoard();
    block->setPosition(place + from);
    block->moveToPosition(0.5f, place, ease);
    block->setExpanded(true);
}

}  // namespace

SpawnBlockManager* SpawnBlockManager::create() {
    auto* manager = engine::autoreleased(new SpawnBlockManager);
    manager->init();
    return manager;
}

bool SpawnBlockManager::init() {
    // Only one init() per manager: places_ must still be empty here.
    muvex::Assertion::make(!places_);
    generator_ = running::display().recordedChance();
    // Without a recorded generator, a new one starts from a random seed.
    if (!generator_) generator_ = muvex::random::Generator::create(uniformInt(100, 10000));
    places_ = engine::autoreleased(new SpawnBlocksIterator);
    setSpawnParameters({static_cast<float>(board()->getWidth()), static_cast<float>(board()->getHeight())}, 2, 7);
    return true;
}

void SpawnBlockManager::setSpawnParameters(const engine::Size& boardSize, int inset, int depth) {
    places_->reset(boardSize, inset, depth);
}

float SpawnBlockManager::random() { return engine::uniformFloat(generator_->twister, 0, 1); }

// With no moving set, every cell counts as far enough away.
bool SpawnBlockManager::isCloseToBlocks(int x, int y) const {
    const BlockSet* set = board()->getCurrentBlockSet();
    return set && set->isCloseTo(x, y);
}

// --- Single blocks ---

Block* SpawnBlockManager::spawn() {
    if (left_ <= 0) return nullptr;
    --left_;
    advance(uniformInt(5, 14));
    Block* block = trySpawn();
    for (int i = 0; i < TRIES && !block; ++i) {
        advance(1);
        block = trySpawn();
    }
    return block;
}

Block* SpawnBlockManager::trySpawn() { return trySpawnAt(places_->getOffsetPosition(random()), true); }

// Returns null without a trace when the cell is too close to the moving set or the board makes no
// block there, so callers can simply try the next place.
Block* SpawnBlockManager::trySpawnAt(const Vec2& cell, bool avoidSet) {
    const int x = static_cast<int>(cell.x), y = static_cast<int>(cell.y);
    if (avoidSet && isCloseToBlocks(x, y)) return nullptr;
    auto* block = static_cast<DisplayBlock*>(board()->createBlock(x, y, color_, true));
    if (!block) return nullptr;

    glideIn(block, BLOCK_FROM[places_->getClosestSide(cell)], engine::EaseType::BounceOut);
    // The event carries the block itself here but an array for a shape, so a listener has to check
    // which it got.
    muvex::EventDispatcher::dispatchEvent(QrvEvent::ON_SPAWNED, block);
    return block;
}

// --- Shapes ---

bool SpawnBlockManager::spawnShape(BlockList& blocks, const Points& shape, int groupTag) {
    if (left_ < static_cast<int>(shape.size())) return false;
    advance(uniformInt(5, 14));
    // Counts up to and including TRIES, which gives 202 attempts, as many as spawn() makes with
    // its first try and its loop.
    for (int i = 0; i <= TRIES; ++i) {
        if (trySpawnShape(blocks, shape, true, true, groupTag)) {
            left_ -= static_cast<int>(shape.size());
            return true;
        }
        advance(2);
    }
    return false;
}

// The points are taken as board cells, and closeness to the moving set doesn't matter. Each cell
// must still be free and on the board.
bool SpawnBlockManager::spawnShapeWithExactPositions(BlockList& blocks, const Points& shape, int groupTag) {
    return trySpawnShape(blocks, shape, false, false, groupTag);
}

// Tests the whole shape before making the first block, so a shape that doesn't fit leaves the
// board and the list as they were. Both passes add the same offset: point (1, 0) with offset (4,
// 7) is tested, and later filled, as cell (5, 7).
bool SpawnBlockManager::trySpawnShape(BlockList& blocks, const Points& shape, bool avoidSet, bool randomPlace,
                                      int groupTag) {
    const Vec2 offset = randomPlace ? places_->getOffsetPosition(random()) : Vec2();
    const bool fits = std::all_of(shape.begin(), shape.end(), [&](const Vec2& point) {
        const int x = static_cast<int>(point.x + offset.x), y = static_cast<int>(point.y + offset.y);
        return board()->blockInRange(x, y) && !board()->getBlockAt(x, y) && !(avoidSet && isCloseToBlocks(x, y));
    });
    // An empty shape passes the test above, but shape[0] below needs at least one point.
    if (!fits || shape.empty()) return false;

    auto* spawned = engine::Array::create(shape.size());
    // Chosen once, from the first point, so that all blocks of the shape glide in side by side.
    const Vec2& from = SHAPE_FROM[places_->getClosestSide(shape[0] + offset)];
    for (const Vec2& point : shape) {
        const Vec2 cell = point + offset;
        auto* block = static_cast<DisplayBlock*>(
            board()->createBlock(static_cast<int>(cell.x), static_cast<int>(cell.y), color_, true));
        if (!block) continue;  // the shape names a cell twice
        block->setGroupTag(groupTag);
        blocks.push_back(block);
        spawned->add(block);
        glideIn(block, from, engine::EaseType::BackOut);
    }
    // The whole list goes in, along with blocks that the caller had put there before.
    DisplayBlock::joinBlocks(blocks, blocks, false);
    muvex::EventDispatcher::dispatchEvent(QrvEvent::ON_SPAWNED, spawned);
    return true;
}

}  // namespace quorvel
