/*
 * Notes when and why one level was entered, loaded, unloaded and completed, with all times taken
 * from the same running clock so that they can be subtracted.
 */
#include "quorvel/model/levels/GameLevelState.h"

#include "muvex/utils/TimerUtils.h"

namespace quorvel {

using muvex::timehelper;

int GameLevelState::playSequenceCounter = 0;

int64_t GameLevelState::getTimeSinceFirstLoaded() const {
    // Zero stands for a level that hasn't been entered yet.
    return firstLoadedAt_ == 0 ? 0 : timehelper::getSinceStartMillis() - firstLoadedAt_;
}

void GameLevelState::onLevelLoadedFirstTime() {
    playSequence_ = playSequenceCounter++;
    firstLoadedAt_ = timehelper::getSinceStartMillis();
}

void GameLevelState::onLevelLoaded(GameLevelLoadSource source) {
    loadSource_ = source;
    loadedAt_ = timehelper::getSinceStartMillis();
    loaded_ = true;
}

void GameLevelState::onLevelUnloaded(GameLevelUnloadSource source) {
    unloadSource_ = source;
    // A second unload changes the reason but not the time, so the duration stays that of the
    // first.
    if (!loaded_) return;
    loaded_ = false;
    unloadedAt_ = timehelper::getSinceStartMillis();
}

void GameLevelState::onCompleted() {
    completed_ = true;
    // The next attempt then begins with the first stage again.
    completedStages_ = 0;
}

GameLevelStageMovesIterator* GameLevelState::createLastStageMovesIterator() const {
    return lastStageMoves_ ? lastStageMoves_->iterator() : nullptr;
}

}  // namespace quorvel
