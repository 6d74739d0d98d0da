#include "quorvel/model/history/StateChangeMonitor.h"

#include <map>
#include "quorvel/Play.h"
#include "quorvel/model/board/block/DisplayBlock.h"
#include "quorvel/model/history/BoardBlockState.h"
#include "quorvel/model/history/BoardMoveConstraintState.h"
#include "quorvel/model/history/GameLevelStageMoves.h"
#include "quorvel/model/history/RemoveIterativeBoardBlockState.h"
#include "quorvel/model/modes/GameMode.h"

namespace quorvel {

namespace {

// Joints are drawn anew: blocks may have come together or been torn apart.
void redrawJoints(const BlockList& blocks) {
    for (Block* block : blocks) {
        if (auto* display = dynamic_cast<DisplayBlock*>(block)) display->redraw(false);
    }
    DisplayBlock::joinBlocks(blocks, blocks, false);
}

}  // namespace

StateChangeMonitor::Step StateChangeMonitor::record() {
    const auto& loose = play::mode()->getSpawnedBlocks();
    auto* records = engine::autoreleased(new BoardGroupedState);
    const Step step{records, records->add<BoardBlockSetState>(play::blockSet()),
                    records->add<BoardDynamicBlocksState>(loose)};
    for (Block* block : play::blockSet()->getBlocks()) records->add<BoardBlockState>(block);
    for (Block* block : loose) records->add<BoardBlockState>(block);
    records->add<BoardMoveConstraintState>();
    return step;
}

void StateChangeMonitor::update() {
    if (gameOver_ || !play::blockSet()) return;
    if (!history_.empty() && !history_.back().set->isChanged()) {
        if (!history_.back().loose->isChanged()) return;
        history_.pop_back();  // new loose blocks belong to the move before
    }
    for (const Block* block : play::mode()->getSpawnedBlocks()) {
        if (history_.empty() || history_.back().loose->holds(block)) continue;
        history_.back().records->add<RemoveIterativeBoardBlockState>(block);
    }
    history_.push_back(record());
}

void StateChangeMonitor::clear() {
    history_.clear();
    gameOver_ = false;
}

void StateChangeMonitor::trimStates() {
    for (std::size_t i = 0; i < history_.size(); ++i) {
        std::size_t last = history_.size() - 1;
        while (last > i && !history_[i].records->compare(history_[last].records)) --last;
        history_.erase(history_.begin() + static_cast<long>(i), history_.begin() + static_cast<long>(last));
    }
}

int StateChangeMonitor::getNumberOfMoves() const {
    return history_.empty() ? 0 : static_cast<int>(history_.size()) - 1;
}

GameLevelStageMoves* StateChangeMonitor::createMoves() const {
    std::vector<int> codes;
    for (std::size_t i = 1; i < history_.size(); ++i) {
        const auto action = history_[i - 1].set->getMoveTo(history_[i].set);
        if (action != BlockSolver::AdvancedByAction::None) codes.push_back(static_cast<int>(action));
    }
    return codes.empty() ? nullptr : GameLevelStageMoves::create(std::move(codes));
}

BoardGroupedState* StateChangeMonitor::undo() {
    if (history_.size() < 2) return nullptr;
    if (history_.back().set->isChanged()) history_.back().records->restore();  // a drop is under way
    history_.pop_back();
    gameOver_ = false;
    history_.back().records->restore();

    std::map<int, BlockList> shapes;  // by group tag
    for (Block* block : play::mode()->getSpawnedBlocks()) shapes[block->getGroupTag()].push_back(block);
    for (const auto& [tag, blocks] : shapes) redrawJoints(blocks);
    redrawJoints(play::blockSet()->getBlocks());
    return history_.back().records;
}

}  // namespace quorvel
