#pragma once

#include "engine/base/Containers.h"
#include "quorvel/model/board/block/Block.h"

namespace quorvel {

class GameBoard;

// Blocks that the board has marked as cleared and that vanish together after some ticks. The board collects them;
// whoever runs a clearing effect ticks and executes them.
class CompleteBlockGroup : public engine::Ref {
public:
    explicit CompleteBlockGroup(int ticks) : ticks_(ticks) {}

    virtual void update() { --ticks_; }
    bool isComplete() const { return ticks_ == 0; }
    virtual void execute(GameBoard* board) = 0;

protected:
    int ticks_;
};

// A whole ring: the blocks outside it close up.
class CompleteRing : public CompleteBlockGroup {
public:
    CompleteRing(int ring, int ticks) : CompleteBlockGroup(ticks), ring_(ring) {}

    int getRing() const { return ring_; }
    void setComplete() { ticks_ = 0; }
    void execute(GameBoard* board) override;

private:
    int ring_;
};

class CompleteSimpleGroup : public CompleteBlockGroup {
public:
    using CompleteBlockGroup::CompleteBlockGroup;

    void add(Block* block) { blocks_.pushBack(block); }
    bool isEmpty() const { return blocks_.empty(); }
    const engine::RefVector<Block>& getBlocks() const { return blocks_; }
    void execute(GameBoard* board) override;

private:
    engine::RefVector<Block> blocks_;
};

class CompleteSingleBlock : public CompleteBlockGroup {
public:
    CompleteSingleBlock(int ticks, Block* block) : CompleteBlockGroup(ticks), block_(block) {}

    void execute(GameBoard* board) override;

private:
    engine::RefPtr<Block> block_;
};

}  // namespace quorvel
