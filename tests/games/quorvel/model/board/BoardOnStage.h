/*
 * Provides a board for tests that records its callbacks as words in a string, and a fixture that
 * puts it on a stage. A test brings in a red set with enter, adds blue blocks with lay, acts, and
 * compares takeNotes, which also empties the record. Changes of direction happen inside the
 * callbacks, so a moving set is turned while its move is still being reported.
 */
#pragma once

#include "engine/render/SpriteFrame.h"
#include "quorvel/model/board/GameBoard.h"
#include "quorvel/model/board/block/BlockSet.h"
#include "tests/Stage.h"

namespace quorvel {

// A board that writes down what its set reports, and lets it go round corners and turn round at the far side as the
// playing board does.
class NotedBoard : public GameBoard {
public:
    // Called in this body, initBoard finds the overrides below in force and notes already
    // constructed.
    explicit NotedBoard(int size = 12) : GameBoard(size, size) { initBoard(); }

    void movedDown() override { notes += "down "; }
    void movedLeft() override { notes += "left "; }
    void movedRight() override { notes += "right "; }
    void stopSpeedMove() override { notes += "landed "; }
    void pickedUpHoveringBlock() override { notes += "picked "; }
    void gameOver() override { notes += "over "; }
    void blockStopped(BlockSet* set) override {
        GameBoard::blockStopped(set);
        notes += "stopped ";
    }
    void turnAround(BlockSet* set) override {
        notes += "around ";
        set->setDirection(BoardMath::getOpposite(set->getDirection()));
    }
    void wallDetected(BlockSet* set, BlockDirection way, bool) override {
        notes += "wall ";
        // Each wall is noted, but only the gray border turns the set. A set that falls DOWN and
        // meets the border on its right turns clockwise and falls LEFT from then on.
        if (!set->isGrayBeside(way)) return;
        set->setDirection(way == BlockDirection::RIGHT ? BoardMath::turnClockwise(set->getDirection())
                                                       : BoardMath::turnCounterClockwise(set->getDirection()));
    }
    void nonRegularBlockCollisionDetected(BlockSet*, BlockDirection, BlockType type, const BlockList& hit) override {
        // The number is how many blocks were hit, as in "spike2 ". Types other than Spike are
        // noted as held.
        notes += (type == BlockType::Spike ? "spike" : "held") + std::to_string(hit.size()) + " ";
    }

    std::string takeNotes() { return std::exchange(notes, ""); }

    std::string notes;
};

// The puzzle's pictures are there, and an empty board of 12 x 12 cells on stage.
class BoardOnStage : public Stage {
protected:
    BoardOnStage()
        : Stage({.assets = {TEST_ASSETS "/quorvel", TEST_ASSETS "/shared"}}),
          board((engine::SpriteFrameCache::get().addSheet("spritesheets/block0.plist"),
                 engine::RefPtr<NotedBoard>::adopt(new NotedBoard))) {
        scene->addChild(board);
    }

    BlockSet* enter(const Points& shape, int placement) {
        BlockSet* set = BlockSet::create(board, shape, placement, BlockColor::Red);
        board->setCurrentBlockSet(set);
        // Falls until the first step is counted, beginning the fall again if it has ended by
        // itself. The way in must be free, or the count stays 0 and the loop goes on. The notes of
        // the entry are dropped, so a test sees just what it causes itself.
        while (set->getFallSteps() == 0) {
            if (!set->isFalling()) set->beginFall();
            set->moveDown(true);
        }
        set->endFall();
        board->takeNotes();
        return set;
    }

    Block* lay(int x, int y, int groupTag = 0, BlockType type = BlockType::Regular) {
        Block* block = board->createBlock(x, y, BlockColor::Blue, true);
        block->setGroupTag(groupTag);
        block->setType(type);
        return block;
    }

    engine::RefPtr<NotedBoard> board;
};

}  // namespace quorvel
