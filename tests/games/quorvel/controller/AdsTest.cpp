/*
 * Checks when the controller agrees to an ad and how often a watched video pays. The ad service is
 * a shared object whose answer the tests choose, and wait moves the time that the intervals are
 * measured by. Asking has effects of its own: a refusal or a yes changes what the next call
 * answers, so the order of the checks can't be altered freely.
 */
#include "common/services/ADListener.h"
#include "engine/services/Ads.h"
#include "muvex/audio/audiohelper.h"
#include "tests/games/quorvel/PuzzleStage.h"

#include <gmock/gmock.h>

namespace quorvel {
namespace {

using engine::Ads;
using testing::ElementsAre;

struct Advertisements : PuzzleStage {
    void TearDown() override {
        // The answer outlives a test, so it is put back for those that follow.
        Ads::get().setAnswer(Ads::Answer::NotAvailable);
        PuzzleStage::TearDown();
    }
    // The id is set first, so that the state asked for afterwards belongs to the level being
    // entered.
    void enter(int pack, int level) {
        model->getGameLevelId()->setPack(pack);
        model->getGameLevelId()->setLevel(level);
        model->getOrCreateGameLevelState(nullptr, true);
    }
};

}  // namespace

TEST_F(Advertisements, ComeSeldomBetweenLevels) {
    enter(0, 4);
    // Too short for the first question. That refusal lowers the bound to 30 s, so the same moment
    // passes when asked again.
    wait(44);
    EXPECT_FALSE(controller->canShowAd(false));
    EXPECT_TRUE(controller->canShowAd(false)) << "30 s are enough after a miss";
    EXPECT_FALSE(controller->canShowAd(false));

    wait(2);
    enter(0, 2);
    EXPECT_FALSE(controller->canShowAd(false)) << "not on the first steps";
    enter(0, 5);
    EXPECT_TRUE(controller->canShowAd(false));
    Ads::get().setAnswer(Ads::Answer::Everything);
    controller->showAd(false);
    // Long enough for the interval to be over, so the refusal that follows comes from the level
    // having had its ad.
    wait(60);
    EXPECT_FALSE(controller->canShowAd(false)) << "one on a level";
    enter(0, 6);
    EXPECT_TRUE(controller->canShowAd(false));
    model->getGameLevelState()->onShowReviewRequest();
    enter(0, 7);
    EXPECT_FALSE(controller->canShowAd(false)) << "nor right after a request";
    enter(0, 8);
    EXPECT_TRUE(controller->canShowAd(false));
    controller->delayAds();
    EXPECT_FALSE(controller->canShowAd(false));
}

TEST_F(Advertisements, AVideoPaysOnce) {
    std::vector<bool> rewards;
    const auto onDone = [&](bool rewarded) { rewards.push_back(rewarded); };
    Ads::get().setAnswer(Ads::Answer::NotAvailable);
    controller->showVideoAd(onDone);
    EXPECT_THAT(rewards, ElementsAre(false)) << "there is none";
    EXPECT_TRUE(modal::MessageRegistry::getInstance()->getDisplayedMessage("custom-modal"));
    rewards.clear();

    common::ADListener listener({});
    Ads::get().setAnswer(Ads::Answer::Everything);
    controller->showVideoAd(onDone);
    ASSERT_TRUE(run.runUntil([&] { return !rewards.empty(); }, 120));
    // A second reward and a late dismissal for a video that has already paid. The list must still
    // hold a single true.
    listener.reward("rewarded", "reward", 1);
    wait(0.05f);
    listener.onAdDismissed("rewarded");
    wait(2);
    EXPECT_THAT(rewards, ElementsAre(true));
    EXPECT_FALSE(muvex::audiohelper::ismusicmuted());
    EXPECT_FALSE(scene->getChildByName("transition")) << "the player can go on";
}

}  // namespace quorvel
