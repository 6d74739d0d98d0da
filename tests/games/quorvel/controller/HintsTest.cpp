/*
 * Checks how hints are spent, given back and earned by waiting, on a board without the whole game
 * around it. use() asks for a hint and collects its outcome, and answer() ends the search that the
 * autopilot has begun, so a test decides when a solution is found and which one.
 */
#include "muvex/model/core/vars/Cancellable.h"
#include "quorvel/controller/hints/HintManager.h"
#include "quorvel/controller/steering/BoardAutopilotSolveControl.h"
#include "quorvel/model/hearts/DopamineManager.h"
#include "tests/games/quorvel/PlayingBoard.h"

#include <gmock/gmock.h>

namespace quorvel {
namespace {

using testing::ElementsAre;

struct Hints : PlayingBoard {
    void SetUp() override {
        PlayingBoard::SetUp();
        hints = model->getHintManager();
        hints->enable();
    }

    muvex::Cancellable* use() {
        // A refused hint gives null and reports false at once, so outcomes can grow without a
        // search.
        return hints->useHint([this](bool solved) { outcomes.push_back(solved); });
    }
    // What the search for a solution finds.
    void answer(std::vector<BoardSolutionSummary*> solutions) {
        auto* calculator = static_cast<AskedCalculator*>(mode->getSolutionCalculator());
        // A copy, so that the loop stays valid if a monitor changes the calculator's list.
        const auto monitors = calculator->monitors;
        for (const auto& [owner, monitor] : monitors) {
            if (dynamic_cast<BoardAutopilotSolveControl*>(owner)) monitor(solutions);
        }
    }

    HintManager* hints = nullptr;
    std::vector<bool> outcomes;
};

}  // namespace

TEST_F(Hints, AHintThatHelpedNobodyComesBack) {
    EXPECT_EQ(hints->getCount(), 1) << "one to begin with";
    ASSERT_TRUE(use());
    EXPECT_EQ(hints->getCount(), 0);
    EXPECT_FALSE(use()) << "one at a time";
    EXPECT_THAT(outcomes, ElementsAre(false));
    answer({});
    EXPECT_THAT(outcomes, ElementsAre(false, false));
    EXPECT_EQ(hints->getCount(), 1);
    EXPECT_EQ(stored(AppSession::HintCount)->getint(), 1);
    EXPECT_FALSE(controller->isSolving());

    const engine::RefPtr<muvex::Cancellable> cancelled = use();
    cancelled->cancel();
    EXPECT_EQ(hints->getCount(), 1);
    EXPECT_FALSE(controller->isSolving());

    const engine::RefPtr<muvex::Cancellable> left = use();
    // Unloading gives the hint back by itself. The cancel that follows is for the same hint and
    // must not return it twice.
    muvex::EventDispatcher::dispatchEvent(QrvEvent::ON_LEVEL_UNLOADED);
    EXPECT_EQ(hints->getCount(), 1);
    left->cancel();
    wait(60);
    EXPECT_EQ(hints->getCount(), 1) << "once is enough";
    // The refused use and the empty answer; neither cancelling nor leaving reports an outcome.
    EXPECT_EQ(outcomes.size(), 2u);
}

TEST_F(Hints, AUsedHintTakesLongerToComeBackWhenAllGoesWell) {
    const auto waitingTime = [this] {
        // One hint and no wait, so what is read below is the wait that this use has started.
        hints->setAvailability(1, 0);
        use();
        answer({engine::autoreleased(new BoardSolutionSummary)});  // no moves are left to make
        board->update();
        const float seconds = hints->getAvailability();
        controller->stopSolving();
        return seconds;
    };
    model->getDopamineManager()->punish(1000);
    EXPECT_NEAR(waitingTime(), 15, 0.1f);
    model->getDopamineManager()->reward(1000);
    EXPECT_NEAR(waitingTime(), 40, 0.5f);
    EXPECT_EQ(hints->getCount(), 0);

    hints->addHints(3);
    EXPECT_EQ(hints->getCount(), 3);
    EXPECT_NEAR(hints->getAvailability(), 40, 0.5f) << "the used one still comes";
    // 41 seconds are more than the 40 left, so 3 hints become 4 and nothing is due any more. A
    // value below 0 then says that time brings no hints.
    wait(41);
    EXPECT_EQ(hints->getCount(), 4);
    EXPECT_EQ(hints->getAvailability(), 0);
    hints->setTimeEnabled(false);
    EXPECT_LT(hints->getAvailability(), 0);
}

}  // namespace quorvel
