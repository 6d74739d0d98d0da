/*
 * Builds a hidden board for one stage of a level, brings the piece in and sets up a solution
 * search on it. layStage has to come first: it makes the board and the piece and notes the stage,
 * and createSearch works from these. playByChance goes further and plays a stage to its end, by
 * turns laying a block at a chance place, searching a way to it and letting the piece grow by it.
 * Board, piece and search stay between calls until the next layStage replaces them.
 */
#include "quorvel/model/editor/LevelRehearsal.h"

#include "engine/base/Random.h"
#include "muvex/model/core/vars/AtomicRef.h"
#include "quorvel/model/board/block/BoardPlacementGenerator.h"
#include "quorvel/model/board/block/SpawnBlocksIterator.h"

#include <cstdlib>

namespace quorvel {

using muvex::autoreleased;
using Type = BoardStageType;

bool LevelRehearsal::layStage(int index, bool withEarlierBlocks) {
    search_.reset();
    stage_ = index;
    const int size = level_->getBoardSize();
    board_ = autoreleased(new GameBoard(size, size));
    board_->initBoard();
    for (const auto& set : level_->getSpecialBlocks()) {
        for (const engine::Vec2& cell : set->points) {
            const int x = static_cast<int>(cell.x), y = static_cast<int>(cell.y);
            set->type == BoardGameSpecialBlockSet::SpecialBlockType::Spike ? board_->addSpikeBlockAt(x, y)
                                                                           : board_->addGrayBlockAt(x, y);
        }
    }

    const Type type = level_->getBoardStage(index)->type;
    // The last stage whose blocks lie on the board. In a level of three stages, stage 0 is laid
    // with the blocks of stages 0 and 1 for DoubleCollective, of 0 to 2 for AllCollective and
    // BlankCollective, and of 0 alone for the other types. At the last stage index + 1 doesn't
    // exist, and hasBoardStage ends the loop.
    const int shown = type == Type::DoubleCollective                                 ? index + 1
                      : type == Type::AllCollective || type == Type::BlankCollective ? level_->getBoardStageCount() - 1
                                                                                     : index;
    for (int i = withEarlierBlocks ? 0 : index; i <= shown && level_->hasBoardStage(i); ++i) {
        const BoardStage* stage = level_->getBoardStage(i);
        const bool held = i > index && type != Type::BlankCollective;
        // List 0 is the piece, so the blocks begin at 1. The tag joins the cells of one list and
        // tells lists apart: list 2 of stage 1 gets 202. That stays unique while a stage has fewer
        // than 100 lists.
        for (std::size_t list = 1; list < stage->spawnPoints.size(); ++list) {
            lay(stage->spawnPoints[list], held ? BlockType::Held : BlockType::Regular,
                (i + 1) * 100 + static_cast<int>(list));
        }
    }
    // The last lesson of the first pack switches it off by itself.
    board_->setWallBounceEnabled(type != Type::NoBounceIterative && type != Type::NoBounceCollective &&
                                 level_->getTag() != "lastIntroTutorialLevel");
    piece_ = createPiece(level_->getBoardStage(index));
    board_->setCurrentBlockSet(piece_);
    return piece_->enter();
}

// Unlike the blocks of a piece, these are attached to the board as well as added; playByChance has
// to undo that when the piece takes one over.
void LevelRehearsal::lay(const Points& cells, BlockType type, int groupTag) {
    for (const engine::Vec2& cell : cells) {
        Block* block = Block::create(BlockColor::Blue);
        block->setGridPosition(cell);
        block->stop();
        block->setType(type);
        block->setGroupTag(groupTag);
        board_->addBlock(block, false);
        board_->attachBlock(block);
    }
}

BlockSet* LevelRehearsal::createPiece(const BoardStage* stage) {
    Points shape = stage->spawnPoints.empty() ? Points{{0, 0}} : stage->spawnPoints[0];
    const auto* entry =
        BoardPlacementGenerator::create(shape, stage->blockSetOffset, board_->getWidth(), BlockSet::ENTRY_MARGIN);
    auto* piece = autoreleased(new BlockSet(board_));
    piece->setParameters({entry->getDirection(), entry->getPos(), entry->getSize()});
    // The blocks go to the cells of the placement, not to those of the shape, which have no place
    // on the board yet.
    for (const engine::Vec2& cell : entry->getPoints()) {
        Block* block = Block::create(BlockColor::Red);
        block->setGridPosition(cell);
        block->setParentBlockSet(piece);
        board_->addBlock(block, false);
        piece->getBlocks().push_back(block);
    }
    return piece;
}

BoardSolutionContext* LevelRehearsal::createSearch() {
    using Goal = BoardSolutionContext::Goal;
    const BoardStage* stage = level_->getBoardStage(stage_);
    search_.reset();  // the board has room for one
    // Where blocks appear one by one, the search can only reach for the one that lies there, as
    // the next isn't laid yet.
    const Goal goal = stage->isIterative()                   ? Goal::OneBlock
                      : stage->type == Type::BlankCollective ? Goal::AllShapes
                                                             : Goal::Shape;
    search_ = search_.adopt(new BoardSolutionContext(board_, goal));
    search_->setByHand(true);
    search_->initSolutionBlockSet(piece_, stage->points);
    // A blank level is solved in one go, so the later pieces and their shapes are handed over too,
    // in stage order and before init. With the other goals the loop ends at once.
    for (int i = stage_ + 1; goal == Goal::AllShapes && i < level_->getBoardStageCount(); ++i) {
        const BoardStage* next = level_->getBoardStage(i);
        search_->initSolutionBlockSet(createPiece(next), next->points);
    }
    search_->init();
    return search_;
}

// --- Stages whose blocks appear one by one ---

int LevelRehearsal::playByChance(int stage) {
    if (!layStage(stage)) return -1;
    const std::size_t size = level_->getBoardStage(stage)->points.size();
    int length = 0;
    // Each round adds one block: a shape of 5 cells begun with a piece of 2 takes 3 rounds.
    while (piece_->getBlocks().size() < size) {
        Block* next = layByChance();
        if (!next) return -1;
        auto* search = createSearch();
        search->search(INT_MAX, 1);
        if (search->getSolutions().empty()) return -1;

        // Held by a pointer of its own, since the search that found it is dropped before its state
        // is restored.
        const engine::RefPtr<BoardSolutionSummary> solution = search->getSolutions()[0];
        search_.reset();
        board_->deattachBlock(next);
        piece_->getBlocks().push_back(next);
        solution->getStates().front()->restore(piece_);
        length += solution->getTotal();
    }
    return length;
}

// Where the game would let it appear: not at the edge and not beside the piece.
Block* LevelRehearsal::layByChance() {
    const float size = static_cast<float>(board_->getWidth());
    SpawnBlocksIterator places;
    places.reset({size, size}, 4, std::max(board_->getHeight() - 5, 6));
    // A bad place costs one of 200 draws. When none fits, the null makes playByChance give up with
    // −1.
    for (int i = 0; i < 200; ++i) {
        places.advance(static_cast<float>(engine::uniformInt(5, 14)));
        const engine::Vec2 cell = places.getOffsetPosition(engine::uniformFloat(0, 1));
        const int x = static_cast<int>(cell.x), y = static_cast<int>(cell.y);
        if (piece_->isCloseTo(x, y) || !board_->blockInRange(x, y) || board_->getBlockAt(x, y)) continue;
        lay({cell}, BlockType::Regular, 0);
        return board_->getBlockAt(x, y);
    }
    return nullptr;
}

}  // namespace quorvel
