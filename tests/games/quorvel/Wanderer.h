#pragma once

#include "quorvel/model/editor/LevelRehearsal.h"
#include "quorvel/model/modes/ShapeMatcher.h"

#include <array>
#include <map>
#include <utility>
#include <vector>

namespace quorvel {

// Brings a stage's piece to every place that a finger can, and picks up whatever fits there.
class Wanderer {
public:
    Wanderer(BoardGameLevelDefinition* level, int stage)
        : rehearsal_(level), shape_(level->getBoardStage(stage)->points) {
        rehearsal_.layStage(stage);
        for (const auto& block : board()->getBlocks()) {
            if (!block->isGray()) blocks_.push_back(block);
        }
        note();
        // First all that is reached without a drag upwards, so that these places have the lowest numbers.
        for (std::size_t i = 0; i < places_.size(); ++i) tryMoves(i, LEFT, UP);
        reached_ = places_.size();
        for (std::size_t i = 0; i < places_.size(); ++i) tryMoves(i, i < reached_ ? UP : LEFT, MOVES);
    }

    // One gets there without a drag upwards, and needs one to get on to the shape.
    int countPlacesThatOnlyADragUpwardsLeaves() const {
        const std::vector<bool> taught = findWinning(UP), all = findWinning(MOVES);
        int count = 0;
        for (std::size_t i = 0; i < reached_; ++i) count += all[i] && !taught[i];
        return count;
    }

private:
    enum Move { LEFT, RIGHT, DOWN, UP, MOVES };
    static constexpr int NOWHERE = -1, WON = -2;

    struct Place {
        BlockSetParameters piece;
        BlockList members;
        std::vector<BlockData> blocks;
        std::array<int, MOVES> next;  // places
    };

    GameBoard* board() const { return rehearsal_.getBoard(); }
    BlockSet* piece() const { return rehearsal_.getPiece(); }

    // Where the piece is now, and with what.
    int note() {
        std::vector<int> key = {static_cast<int>(piece()->getDirection())};
        for (const Block* block : blocks_) {
            key.push_back(block->isStopped() ? 0 : block->getColumn() * board()->getHeight() + block->getRow());
        }
        const auto [known, isNew] = numbers_.emplace(key, static_cast<int>(places_.size()));
        if (!isNew) return known->second;
        Place& place = places_.emplace_back(Place{piece()->getParameters(), piece()->getBlocks(), {}, {}});
        for (const Block* block : blocks_) place.blocks.push_back(block->getData());
        return known->second;
    }

    void goTo(const Place& place) {
        for (Block* block : blocks_) {
            if (block->isStopped()) board()->deattachBlock(block);
        }
        for (std::size_t i = 0; i < blocks_.size(); ++i) {
            blocks_[i]->setData(place.blocks[i]);
            if (blocks_[i]->isStopped()) board()->attachBlock(blocks_[i]);
        }
        piece()->getBlocks() = place.members;
        piece()->setParameters(place.piece);
    }

    void tryMoves(std::size_t place, int from, int to) {
        for (int move = from; move < to; ++move) {
            goTo(places_[place]);
            const int next = make(static_cast<Move>(move));
            places_[place].next[static_cast<std::size_t>(move)] = next;
        }
    }

    int make(Move move) {
        const bool moved = move == LEFT    ? piece()->moveLeft(true)
                           : move == RIGHT ? piece()->moveRight(true)
                                           : drop(move == UP ? BlockDirection::UP : BlockDirection::DOWN);
        if (!moved || piece()->isStopped() || !shape_.fit(piece()->getBlocks())) return NOWHERE;
        return isWhole() ? WON : note();
    }

    bool drop(BlockDirection way) {
        // Beside a wall a swipe leads round the corner.
        const bool turns = piece()->isGrayBeside(BlockDirection::LEFT) || piece()->isGrayBeside(BlockDirection::RIGHT);
        if (turns && board()->isWallBounceEnabled()) return false;
        bool moved = false;
        piece()->beginFall();
        while (piece()->isFalling() && !isWhole() && piece()->moveFall(way, true)) moved = true;
        piece()->endFall();
        return moved;
    }

    bool isWhole() const { return static_cast<int>(piece()->getBlocks().size()) == shape_.getSize(); }

    // The places from which the first so many kinds of moves lead to the shape.
    std::vector<bool> findWinning(std::size_t moves) const {
        std::vector<bool> wins(places_.size());
        for (bool more = true; std::exchange(more, false);) {
            for (std::size_t i = places_.size(); i-- > 0;) {
                for (std::size_t move = 0; move < moves && !wins[i]; ++move) {
                    const int next = places_[i].next[move];
                    if (next == WON || (next != NOWHERE && wins[static_cast<std::size_t>(next)])) wins[i] = more = true;
                }
            }
        }
        return wins;
    }

    LevelRehearsal rehearsal_;
    const ShapeMatcher shape_;
    BlockList blocks_;
    std::vector<Place> places_;
    std::map<std::vector<int>, int> numbers_;
    std::size_t reached_ = 0;  // places, without a drag upwards
};

}  // namespace quorvel
