#pragma once

#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/modes/GameMode.h"
#include "tests/games/quorvel/QuorvelGame.h"

namespace quorvel {

// Somebody who has never seen the game, and does what it shows.
class Learner : public QuorvelGame {
protected:
    static MainGameBoard* board() { return session()->getScene()->getMainGameBoard(); }
    static BlockSet* piece() { return board()->getCurrentBlockSet(); }

    void drag(const engine::Vec2& way) {
        const engine::Vec2 from(160, 240);
        run().press(from);
        run().frame();
        run().move(from + way, 40);
        run().release();
        seconds(0.2f);
    }
    // Step by step, until the piece is there or can't go on.
    void steerTo(float column) {
        for (int i = 0; i < 20 && seenColumn(piece()->getPivot()) != column; ++i) {
            drag({seenColumn(piece()->getPivot()) < column ? 24.0f : -24.0f, 0});
        }
    }
    void drop() {
        drag({0, -80});
        seconds(1.5f);
    }
    // The first lesson, as far as "Swipe down to drop".
    void learnToMove() {
        leadBesideBlock();
        seconds(4);
    }
    // From there the lesson makes the last step.
    void leadBesideBlock() {
        steerTo(2);
        seconds(2);
        steerTo(7);
        seconds(3);
        ASSERT_TRUE(looseBlock());
        steerTo(seenColumn(looseBlock()->getGridPosition()) + 1);
    }
    static float seenColumn(const engine::Vec2& cell) {
        return board()->getMath().transformFrom(piece()->getDirection(), cell).x;
    }
    static bool isPlaying() {
        return controller()->getLifecycleManager()->getState() == QRVGameplayLifecycleManager::State::Playing;
    }
    static Block* looseBlock() {
        const auto& loose = session()->getScene()->getCurrentMode()->getSpawnedBlocks();
        return loose.empty() ? nullptr : loose.back();
    }
};

}  // namespace quorvel
