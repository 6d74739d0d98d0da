#pragma once

#include "engine/base/Containers.h"
#include "engine/scene/Sprite.h"
#include "muvex/model/core/vars/AtomicRef.h"
#include "quorvel/model/board/BoardGridTransition.h"
#include "quorvel/model/board/block/Block.h"

#include <memory>
#include <utility>
#include <vector>

namespace quorvel {

class BlockGridCell;
class GameBoard;

// A small mark on an empty cell that the moving set takes away when it passes: the dots of a drawn hint.
class BoardCollectible : public engine::Sprite {
public:
    static constexpr float WIDTH = 6;  // units, in a cell

    using engine::Sprite::init;
    bool init(const engine::Vec2& cell);

    const engine::Vec2& getCell() const { return cell_; }
    engine::Ref* getOwner() const { return owner_; }
    void setOwner(engine::Ref* owner) { owner_ = owner; }  // kept alive until the mark is taken

    void removeSelfFromBlockGridCell(GameBoard* board);

private:
    engine::Vec2 cell_;
    muvex::AtomicRef<engine::Ref*> owner_;
};

// One cell of the grid with what is drawn in it. Its block is found through the grid.
class BlockGridCell {
public:
    const engine::Vec2& getPosition() const { return position_; }
    engine::Sprite* getSprite() const { return sprite_; }  // null on the border

    BoardCollectible* getCollectible() const { return collectible_; }
    BoardCollectible* getOrCreateCollectible(engine::Ref* owner);
    BoardCollectible* createCollectible(engine::Ref* owner);  // null when there is one, or no sprite to put it on
    BoardCollectible* removeCollectible();                    // null when there is none

    // The search's marks, see BoardGrid. Setting one returns whether it has changed.
    bool setStaticFlag(bool on, BlockDirection direction) { return mark(on, bitOf(direction)); }
    bool setDynamicFlag(bool on, BlockDirection direction) { return mark(on, bitOf(direction) << 4); }
    bool getStaticFlag(BlockDirection direction) const { return marks_ & bitOf(direction); }
    void clearFlags() { marks_ = 0; }

private:
    friend class BoardGrid;

    static int bitOf(BlockDirection direction) { return 1 << static_cast<int>(direction); }
    bool mark(bool on, int bit) {
        const int before = std::exchange(marks_, on ? marks_ | bit : marks_ & ~bit);
        return marks_ != before;
    }

    int marks_ = 0;  // a bit for each direction: four static ones, four dynamic

    engine::Vec2 position_;
    engine::Sprite* sprite_ = nullptr;  // the grid keeps it
    muvex::AtomicRef<BoardCollectible*> collectible_;
};

// The cells of a board in two layers: the blocks that lie there, and the copies that the solution search moves about.
// While the grid is "solving", reads and writes mean the second layer, in which border, held and spike blocks of the
// first one stay visible. Looking up a cell costs the same in both and allocates nothing.
class BoardGrid : public engine::Ref {
public:
    BoardGrid(int width, int height);
    ~BoardGrid() override;

    int getWidth() const { return width_; }
    int getHeight() const { return height_; }

    void initCellSprites(GameBoard* board);  // every cell but the border, column by column
    const engine::RefVector<engine::Sprite>& getBoardBlockSprites() const { return sprites_; }

    bool isOnGrid(int x, int y) const {
        return static_cast<unsigned>(x) < static_cast<unsigned>(width_) &&
               static_cast<unsigned>(y) < static_cast<unsigned>(height_);
    }
    // These two expect a cell on the grid. A null block empties it.
    Block* getBlockAt(int x, int y) const {
        Block* block = blocks_[index(x, y)];
        if (!solving_ || (block && block->isFixedForSearch())) return block;
        return simulated_[index(x, y)];
    }
    void setBlockAt(int x, int y, Block* block);
    BlockGridCell* getBlockCellAt(int x, int y);  // null off the grid

    static engine::Vec2 convertToGridCoord(const engine::Vec2& point);
    static engine::Vec2 convertFromGridCoord(const engine::Vec2& cell);

    // The search marks where a set has been, and on which way. Returns whether the mark is new.
    // Static marks are for places, dynamic ones for the drops that were tried from them.
    bool setStaticFlag(int x, int y, BlockDirection direction) { return toMark(x, y).setStaticFlag(true, direction); }
    bool setDynamicFlag(int x, int y, BlockDirection direction) { return toMark(x, y).setDynamicFlag(true, direction); }
    bool getStaticFlag(int x, int y, BlockDirection direction) const {
        return cells_[index(x, y)].getStaticFlag(direction);
    }
    void clearFlags();

    void setSolving(bool solving) { solving_ = solving; }
    bool isSolving() const { return solving_; }

    void setTransition(BoardGridTransition* transition) { transition_ = transition; }
    void transitionIn(float seconds);
    void transitionOut(float seconds);
    void cleanup() {}

private:
    int index(int x, int y) const { return x * height_ + y; }
    BlockGridCell& toMark(int x, int y);  // and to be cleared with all others

    const int width_;
    const int height_;
    bool solving_ = false;
    std::vector<Block*> blocks_;     // kept alive by the board
    std::vector<Block*> simulated_;  // kept alive by the search
    std::vector<int> marked_;        // the cells that have marks
    std::unique_ptr<BlockGridCell[]> cells_;
    engine::RefVector<engine::Sprite> sprites_;
    muvex::AtomicRef<BoardGridTransition*> transition_;
};

}  // namespace quorvel
