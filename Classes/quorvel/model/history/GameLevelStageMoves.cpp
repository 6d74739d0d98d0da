/*
 * Holds a stage's move codes and hands out iterators that read the same list, so a pop() shows in
 * them too.
 */
#include "quorvel/model/history/GameLevelStageMoves.h"

namespace quorvel {

GameLevelStageMoves* GameLevelStageMoves::create(std::vector<int> codes) {
    auto* moves = engine::autoreleased(new GameLevelStageMoves);
    moves->codes = std::move(codes);
    return moves;
}

void GameLevelStageMoves::pop() {
    if (!codes.empty()) codes.pop_back();
}

GameLevelStageMovesIterator* GameLevelStageMoves::iterator() {
    return engine::autoreleased(new GameLevelStageMovesIterator(this));
}

int GameLevelStageMovesIterator::next() {
    const int code = peek();
    // At the end the index stays put, so a code appended later is still read.
    if (hasNext()) ++index_;
    return code;
}

}  // namespace quorvel
