#include "quorvel/model/history/StateChangeMonitor.h"

#include "quorvel/Play.h"
#include "quorvel/model/history/GameLevelStageMoves.h"

namespace quorvel {

void StateChangeMonitor::update() {
    if (gameOver_ || !play::blockSet()) return;
    if (!history_.empty()) {
        if (!history_.back()->isChanged()) return;
        // New loose blocks belong to the move before.
        if (!history_.back()->isSetChanged()) history_.erase(history_.size() - 1);
    }
    history_.pushBack(BoardState::create());
}

void StateChangeMonitor::clear() {
    history_.clear();
    gameOver_ = false;
}

void StateChangeMonitor::trimStates() {
    for (std::size_t i = 0; i < history_.size(); ++i) {
        std::size_t last = history_.size() - 1;
        while (last > i && !history_[i]->equals(history_[last])) --last;
        for (; last > i; --last) history_.erase(i);
    }
}

int StateChangeMonitor::getNumberOfMoves() const {
    return history_.empty() ? 0 : static_cast<int>(history_.size()) - 1;
}

GameLevelStageMoves* StateChangeMonitor::createMoves() const {
    std::vector<int> codes;
    for (std::size_t i = 1; i < history_.size(); ++i) {
        const auto action = history_[i - 1]->getMoveTo(history_[i]);
        if (action != BlockSolver::AdvancedByAction::None) codes.push_back(static_cast<int>(action));
    }
    return codes.empty() ? nullptr : GameLevelStageMoves::create(std::move(codes));
}

BoardState* StateChangeMonitor::undo() {
    if (history_.size() < 2) return nullptr;
    history_.erase(history_.size() - 1);
    gameOver_ = false;
    history_.back()->restore();
    return history_.back();
}

}  // namespace quorvel
