/*
 * Keeps a stack of board snapshots, on which counting, trimming, replaying and undo all work.
 * update() polls the sources and, when one reports a change, either replaces the top step or
 * pushes a new one; undo() pops the top and restores the one below. The sources have to be added
 * before the first update(), since without them no change is ever noticed.
 */
#include "quorvel/model/history/StateChangeMonitor.h"

#include "muvex/utils/Assertion.h"
#include "quorvel/model/Running.h"
#include "quorvel/model/board/block/DisplayBlock.h"
#include "quorvel/model/history/BlockSetStateAware.h"
#include "quorvel/model/history/BoardDynamicBlocksStateAware.h"
#include "quorvel/model/history/BoardMoveConstraintState.h"
#include "quorvel/model/history/GameLevelStageMoves.h"
#include "quorvel/model/history/RemoveIterativeBoardBlockState.h"
#include "quorvel/model/modes/MissionGameMode.h"

#include <map>

namespace quorvel {

namespace {

// Joints are drawn anew: blocks may have come together or been torn apart.
void redrawJoints(const BlockList& blocks) {
    for (Block* block : blocks) {
        auto* display = dynamic_cast<DisplayBlock*>(block);
        if (!display) continue;
        display->setJoinMask({});
        display->redraw(false);
    }
    // The joining waits until the loop has emptied the masks; done inside it, a later turn would
    // wipe joints just made.
    DisplayBlock::joinBlocks(blocks, blocks, false);
}

}  // namespace

void StateChangeMonitor::init() {
    muvex::Assertion::make(sources_.empty());
    addStateChangeAware(engine::autoreleased(new BlockSetStateAware));
    addStateChangeAware(engine::autoreleased(new BoardDynamicBlocksStateAware));
}

void StateChangeMonitor::addStateChangeAware(StateChangeAware* source) {
    muvex::Assertion::make(!sources_.contains(source));
    sources_.pushBack(source);
}

// Each step is the whole board. What hasn't changed is shared with the step before.
StateChangeMonitor::Step StateChangeMonitor::record() const {
    auto* records = engine::autoreleased(new BoardGroupedState);
    for (const auto& source : sources_) {
        for (const auto& state : source->getCurrentState()) records->append(state);
    }
    records->add<BoardMoveConstraintState>();
    return {records, records->find<BoardBlockSetState>(), records->find<BoardDynamicBlocksState>()};
}

void StateChangeMonitor::update() {
    if (gameOver_ || !running::blockSet()) return;
    if (auto* mission = dynamic_cast<MissionGameMode*>(running::mode())) stageIndex_ = mission->getCurrentStageIndex();
    bool changed = false;
    // Not a short-circuiting "or": each source has to refresh its own records, even after another
    // has reported a change.
    for (const auto& source : sources_) changed |= source->update();
    if (!changed) return;

    // What happens while the set stays where it is, such as a new loose block, belongs to the move before.
    if (!history_.empty() && !history_.back().set->isChanged()) history_.pop_back();
    // The top step is now the board before this change. A loose block that it doesn't hold came
    // later, so the step gets a record that takes the block away when it is restored.
    for (const Block* block : running::mode()->getSpawnedBlocks()) {
        if (history_.empty() || history_.back().loose->holds(block)) continue;
        history_.back().records->add<RemoveIterativeBoardBlockState>(block);
    }
    history_.push_back(record());
}

void StateChangeMonitor::clear() {
    history_.clear();
    for (const auto& source : sources_) source->clear();
    gameOver_ = false;
}

void StateChangeMonitor::trimStates() {
    for (std::size_t i = 0; i < history_.size(); ++i) {
        // Looks from the end for the latest step that equals step i and drops those from i up to
        // it. With A B C B D and i = 1 the match is at 3, so steps 1 and 2 go and A B D is left.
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
        // Neighbouring steps that no single action explains add no code, so the list can be
        // shorter than getNumberOfMoves().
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
    // The sources still hold records of the undone board. Without this the next update() would
    // take the restored board for a change.
    for (const auto& source : sources_) source->init();

    std::map<int, BlockList> shapes;  // by group tag
    for (Block* block : running::mode()->getSpawnedBlocks()) {
        // Blocks with the same positive tag are joined as one shape; another block is redrawn
        // alone and gets no joint to its neighbours.
        if (block->getGroupTag() > 0) {
            shapes[block->getGroupTag()].push_back(block);
        } else {
            redrawJoints({block});
        }
    }
    for (const auto& [tag, blocks] : shapes) redrawJoints(blocks);
    redrawJoints(running::blockSet()->getBlocks());
    return history_.back().records;
}

}  // namespace quorvel
