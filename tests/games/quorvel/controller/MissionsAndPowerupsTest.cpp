/*
 * Drives missions and powerups with the events that play would send, on a board without the whole
 * game. Missions listen for rings, points and time and complete themselves. The powerup manager
 * counts placed blocks until it is charged and gives the charge away when a powerup is activated.
 * Both managers are handed to the shared session in SetUp, before any event is sent.
 */
#include "engine/base/Dictionary.h"
#include "quorvel/controller/missions/MissionManager.h"
#include "quorvel/controller/missions/MissionObjective.h"
#include "quorvel/controller/missions/MissionSet.h"
#include "quorvel/controller/powerups/ManualDragPowerup.h"
#include "quorvel/controller/powerups/PowerupManager.h"
#include "quorvel/controller/powerups/QrvSmashPowerup.h"
#include "quorvel/controller/powerups/SpinPowerup.h"
#include "quorvel/model/board/rings/CompleteBlockGroup.h"
#include "tests/games/quorvel/PlayingBoard.h"

#include <algorithm>

namespace quorvel {
namespace {

using engine::Vec2;
using muvex::EventDispatcher;

class MissionsAndPowerups : public PlayingBoard {
protected:
    void SetUp() override {
        PlayingBoard::SetUp();
        missions = engine::autoreleased(new MissionManager);
        powerups = engine::autoreleased(new PowerupManager);
        powerups->bootstrap();
        QRVGameplaySession::getInstance()->setMissionManager(missions);
        QRVGameplaySession::getInstance()->setPowerupManager(powerups);
    }
    static void completeRing(int ring) {
        EventDispatcher::dispatchEvent(QrvEvent::ON_RING_COMPLETE, engine::autoreleased(new CompleteRing(ring, 1)));
    }
    // An objective needs its mission when it is made, so the caller passes a function and not a
    // finished objective. The mission is activated last, when its objective is in place. The
    // result is autoreleased: callers keep it in a RefPtr before frames run.
    static Mission* begin(const std::function<MissionObjective*(Mission*)>& make) {
        auto* mission = engine::autoreleased(new Mission("A mission"));
        mission->setObjective(engine::autoreleased(make(mission)));
        mission->activate();
        return mission;
    }

    // Keep the managers alive while frames run, since they are created autoreleased.
    engine::RefPtr<MissionManager> missions;
    engine::RefPtr<PowerupManager> powerups;
};

TEST_F(MissionsAndPowerups, AreCompleteWhenEnoughHasHappened) {
    // The number of rings and then which ring, with -1 for whichever comes. Ring 1 twice is enough
    // for this mission, while the next one waits for ring 3.
    const engine::RefPtr<Mission> anyTwo = begin([](Mission* m) { return new RingClear(m, 2, -1); });
    const engine::RefPtr<Mission> third = begin([](Mission* m) { return new RingClear(m, 1, 3); });
    const engine::RefPtr<Mission> score = begin([](Mission* m) { return new ScoreReached(m, 100); });
    const engine::RefPtr<Mission> time = begin([](Mission* m) { return new TimedPlay(m, 3); });
    // A time of 0 doesn't count as reached at once, nor later on.
    const engine::RefPtr<Mission> noTime = begin([](Mission* m) { return new TimedPlay(m, 0); });
    completeRing(1);
    EXPECT_FALSE(anyTwo->isCompleted());
    completeRing(1);
    EXPECT_TRUE(anyTwo->isCompleted());
    EXPECT_FALSE(third->isCompleted());
    completeRing(3);
    EXPECT_TRUE(third->isCompleted());

    EventDispatcher::dispatchEvent(QrvEvent::ON_SCORE_REACHED, engine::IntObject::create(99));
    EXPECT_FALSE(score->isCompleted());
    EventDispatcher::dispatchEvent(QrvEvent::ON_SCORE_REACHED, engine::IntObject::create(100));
    EXPECT_TRUE(score->isCompleted());

    // At 60 frames a second 170 frames are about 2.8 seconds and 190 are about 3.2, so the limit
    // of 3 lies between the two checks.
    run.frames(170);
    EXPECT_FALSE(time->isCompleted());
    run.frames(20);
    EXPECT_TRUE(time->isCompleted());
    EXPECT_FALSE(noTime->isCompleted());
}

TEST_F(MissionsAndPowerups, ComeInSets) {
    missions->addListeners();
    Mission* ring = missions->getLoadedSet()->getMissionAt(0);
    completeRing(1);
    EXPECT_TRUE(ring->isCompleted());
    EXPECT_EQ(missions->getLoadedSet()->getMissionAt(2), nullptr);
    missions->reload();
    // The same object, and not just an equal one: a reload with an unchanged index must not begin
    // the missions anew.
    EXPECT_EQ(missions->getLoadedSet()->getMissionAt(0), ring) << "the set hasn't changed";
    // The reload for index 1 reports an error, so it is allowed beforehand.
    run.allowError("loadCurrentSet");
    missions->setCurrentIndex(1);
    missions->reload();
}

TEST_F(MissionsAndPowerups, TenBlocksMakeAPowerup) {
    const auto showsTrail = [this] {
        const auto& children = board->getChildren();
        return std::any_of(children.begin(), children.end(),
                           [](const auto& child) { return dynamic_cast<muvex::Particle*>(child.get()); });
    };
    for (int i = 0; i < 9; ++i) EventDispatcher::dispatchEvent(QrvEvent::ON_BLOCK_PLACED);
    EXPECT_FALSE(powerups->isCharged());
    // Eleven blocks in all: one more than needed must not undo the charge.
    for (int i = 0; i < 2; ++i) EventDispatcher::dispatchEvent(QrvEvent::ON_BLOCK_PLACED);
    EXPECT_TRUE(powerups->isCharged());
    EXPECT_TRUE(showsTrail());
    run.frames(90);
    EXPECT_FALSE(showsTrail()) << "it is short";
    // A request that can't be met must not use up the charge.
    powerups->activatePowerup(static_cast<PowerupName>(4));  // there is no such thing
    EXPECT_TRUE(powerups->isCharged());
    powerups->activatePowerup(PowerupName::Spin);
    EXPECT_FALSE(powerups->isCharged());
    // The board stands still while the powerup is at work and goes on by itself within 120 frames.
    EXPECT_FALSE(board->isUpdateEnabled());
    run.frames(120);
    EXPECT_TRUE(board->isUpdateEnabled());
    EXPECT_FALSE(powerups->getPowerup(PowerupName::Spin)->isActive());
    // The loss grows much more slowly than the number of blocks. The four pairs fit the square
    // root rounded up: for 40 that is 6.3 and so 7, for 400 exactly 20.
    for (const auto& [blocks, loss] : std::map<int, int>{{2, 2}, {5, 3}, {40, 7}, {400, 20}}) {
        EXPECT_EQ(SpinPowerup::getLoss(blocks), loss);
    }
}

TEST_F(MissionsAndPowerups, TheGloveStaysOverTheBoardAndHitsWhatIsBelowIt) {
    const Block* below = board->createBlock(9, 4, BlockColor::Red, true);
    const Block* aside = board->createBlock(4, 4, BlockColor::Red, true);
    powerups->activatePowerup(PowerupName::Smash);
    auto* smash = static_cast<QrvSmashPowerup*>(powerups->getPowerup(PowerupName::Smash));
    // Twenty steps are more than the way across, so the glove has to stop at the edge, at column 3
    // on the left and 9 on the right. There it is over the first block and far from the second.
    for (int i = 0; i < 20; ++i) EventDispatcher::dispatchEvent(QrvEvent::ON_INPUT_MOVE_BLOCK_LEFT);
    EXPECT_EQ(smash->getColumn(), 3);
    for (int i = 0; i < 20; ++i) EventDispatcher::dispatchEvent(QrvEvent::ON_INPUT_MOVE_BLOCK_RIGHT);
    EXPECT_EQ(smash->getColumn(), 9);
    // A blow right after the activation is ignored and leaves the powerup active. After 70 frames
    // it counts, and it also ends the powerup.
    smash->smashBlocks();
    EXPECT_TRUE(smash->isActive()) << "too soon";
    run.frames(70);
    smash->smashBlocks();
    EXPECT_FALSE(smash->isActive());
    EXPECT_TRUE(below->isCleared());
    EXPECT_FALSE(aside->isCleared());
}

TEST_F(MissionsAndPowerups, TheGloveGoesWithItsPowerup) {
    // The glove is a child of the stage and not of the board, so it shows in this count and has to
    // be taken away when the powerup ends.
    const std::size_t before = stage->getChildrenCount();
    powerups->activatePowerup(PowerupName::Smash);
    EXPECT_GT(stage->getChildrenCount(), before);
    powerups->getPowerup(PowerupName::Smash)->deactivate();
    EXPECT_EQ(stage->getChildrenCount(), before);
}

TEST_F(MissionsAndPowerups, APieceIsCarriedWhereThereIsRoom) {
    powerups->activatePowerup(PowerupName::ManualDrag);
    auto* drag = static_cast<ManualDragPowerup*>(powerups->getPowerup(PowerupName::ManualDrag));
    const Vec2 start = place();
    drag->onBlockMovedUp();
    // Rows count downwards, so one step up takes 1 from y.
    EXPECT_EQ(place(), start - Vec2(0, 1));
    const Block* left = board->getCurrentBlockSet()->getBlocks().front();
    // Fills the cell to the left of the piece's first block. The step to the left is then refused,
    // and the piece stays where it was.
    board->addGrayBlockAt(left->getColumn() - 1, left->getRow());
    drag->onBlockMovedLeft();
    EXPECT_EQ(place(), start - Vec2(0, 1));
    // More steps than there are columns: the piece has to stop at the side of the board.
    for (int i = 0; i < 20; ++i) drag->onBlockMovedRight();
    EXPECT_LT(place().x, 12);
    drag->deactivate();
}

}  // namespace
}  // namespace quorvel
