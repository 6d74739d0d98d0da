#include "SausageGame.h"
#include "engine/files/Files.h"
#include "engine/scene/Label.h"
#include "engine/services/Ads.h"
#include "muvex/utils/render/nodehelper.h"

namespace dranbe {
namespace {

using model::BoostType;
using muvex::audiohelper;

struct Menu : SausageGame {
    void openSettings() { ASSERT_TRUE(tap("pauseButton") && tap("settingsButton") && untilShown("settingsLayer")); }
    void choose(const std::string& name) {
        seconds(0.7f);
        ASSERT_TRUE(tap(name));
    }
    void slide(const std::string& list, float share) {
        const Vec2 middle = centreOf(find(list));
        drag(middle, middle + Vec2(share * muvex::nodehelper::vs.width, 0), 40);
        seconds(1);
    }
};

TEST_F(Menu, MutingLanguageAndHandColourAreKept) {
    begin();
    openSettings();
    EXPECT_FALSE(find("rate") || find("privacy-policy")) << "they would lead nowhere";
    choose("music");
    choose("language");
    choose("germanFlag");
    ASSERT_TRUE(settle() && tap("settingsButton"));
    choose("customize");
    choose("tone3");
    ASSERT_TRUE(settle() && tap("tone1"));
    flings.touch();
    ASSERT_TRUE(untilShown("levelIntro"));
    EXPECT_EQ(levelName(), "levelGrillUtencils");

    begin();
    EXPECT_TRUE(audiohelper::ismusicmuted() && !audiohelper::issfxmuted());
    EXPECT_EQ(static_cast<engine::Label*>(find("hint"))->getString(), "Ziel hierhin");
    EXPECT_EQ(find("hand")->getColor(), rgb(0x8E5623));
}

TEST_F(Menu, ANoToTheGameStaysANo) {
    begin();
    engine::Files::get().writeText("services.txt", "services\n-StorePage http://127.0.0.1/store\n");
    openSettings();
    for (const char* answer : {"noButton", "yesButton"}) {
        choose("rate");
        choose(answer);
        ASSERT_TRUE(until([this] { return !find("do-you-likePanel"); }));
        EXPECT_TRUE(game()->doesUserNotLikeGame());
    }
}

TEST_F(Menu, CardsOpenWhatIsWonAndTheNextButNotTheLockedOne) {
    beginWithWins(2);
    ASSERT_TRUE(tap("pauseButton"));
    seconds(0.5f);
    slide("levelCardList", -0.3f);
    tap(centreOf(find("card3/lock")));
    seconds(1);
    ASSERT_TRUE(game()->isPlaying() && find("pauseLayer"));

    for (int i = 0; i < 3; ++i) slide("levelCardList", 0.3f);
    tap(centreOf(find("card0")));
    ASSERT_TRUE(untilShown("levelIntro") && settle());
    EXPECT_EQ(levelName(), "levelGrillUtencils");
    EXPECT_FALSE(find("pauseLayer"));
}

TEST_F(Menu, ALevelThatWasWonOutOfTurnMovesToTheFront) {
    begin();
    store().setBool("levelBbq", true);
    begin();
    EXPECT_EQ(game()->getLevelName(0), "levelBbq");
    EXPECT_EQ(levelName(), "levelGrillUtencils");
}

TEST_F(Menu, StoredNonsenseIsReportedAndPlayGoesOn) {
    const char* keys[] = {"SkinToneIndex", "cG93ZXJ1cENvdW50UGVyc2lzdGVuY2VLZXk=", "Attempts-levelTree"};
    settings.allowedErrors = {std::begin(keys), std::end(keys)};
    beginWithWins(1);
    for (const int value : {-3, INT_MAX}) {
        for (const char* key : keys) store().setInt(key, value);
        begin();
        EXPECT_EQ(levelName(), "levelTree");
        EXPECT_EQ(find("hand")->getColor(), rgb(0xF9C1A5));
        EXPECT_EQ(game()->getBoost(BoostType::Magnet)->getCount(), 0);
    }
}

TEST_F(Menu, AVideoPaysOnceAndWithoutOneThePlayerIsToldSo) {
    begin();
    model::display()->createBoostButton(BoostType::Magnet, {});
    const auto askForVideo = [this] {
        tap(centreOf(find("boostButton")));
        choose("watchAdButton");
    };
    engine::Ads::get().setAnswer(engine::Ads::Answer::NotAvailable);
    askForVideo();
    choose("infoPanel/okButton");
    ASSERT_TRUE(settle());
    EXPECT_EQ(game()->getBoost(BoostType::Magnet)->getCount(), 0);

    engine::Ads::get().setAnswer(engine::Ads::Answer::Everything);
    engine::Ads::get().cache("rewarded");
    seconds(1);
    askForVideo();
    ASSERT_TRUE(untilShown("boost-awardPanel") && settle());
    choose("boost-awardPanel/button");
    seconds(3);
    EXPECT_EQ(game()->getBoost(BoostType::Magnet)->getCount(), 1);
    EXPECT_TRUE(level()->isBoostActive() && !audiohelper::ismusicmuted() && !find("boostButton"));
}

TEST_F(Menu, TheMenuHelpsThoseWhomTheLevelHasOfferedHelp) {
    begin();
    engine::Ads::get().setAnswer(engine::Ads::Answer::Rewards);
    const auto askForHelp = [this] {
        choose("pauseButton");
        seconds(0.7f);
        tap(centreOf(find("boostList")));
    };
    askForHelp();
    choose("infoPanel/okButton");
    choose("cross");
    for (int misses = 0; misses < 2; ++misses) {
        ASSERT_TRUE(until([] { return level()->getPin()->getSausage(); }));
        seconds(1.5f);
        flings.touch();
        seconds(0.5f);
        tap("resetButton");
    }
    askForHelp();
    choose("watchAdButton");
    EXPECT_TRUE(until([] { return level()->isBoostActive(); }, 1));
}

TEST_F(Menu, AfterAWinASecondTouchBringsTheNextLevelAtOnce) {
    begin();
    level()->completeLevel(true);
    ASSERT_TRUE(untilShown("levelComplete"));
    seconds(1);
    flings.touch();
    seconds(1.1f);
    ASSERT_EQ(levelName(), "levelGrillUtencils");
    flings.touch();
    EXPECT_EQ(levelName(), "levelTree");
}

TEST_F(Menu, WhoGivesASausageUpAtOnceNeedNotWaitForTheHandToLeave) {
    begin();
    seconds(1.5f);
    flings.touch();
    ASSERT_TRUE(until([] { return !level()->getPin()->getSausage(); }, 0.5f));
    ASSERT_FALSE(level()->getPin()->isHidden());
    tap(centreOf(find("resetButton")));
    EXPECT_TRUE(until([] { return level()->getPin()->getSausage() != nullptr; }, 1));
}

TEST_F(Menu, AVideoThatFailsOrIsClosedEarlyPaysNothingAndPlayGoesOn) {
    begin();
    auto& ads = engine::Ads::get();
    for (const bool fails : {true, false}) {
        SCOPED_TRACE(fails ? "fails" : "closed early");
        std::vector<bool> answers;
        ads.setAnswer(engine::Ads::Answer::Everything);
        Mvc::controller()->showVideoAd([&](bool watched) { answers.push_back(watched); });
        engine::AdsListener* listener = ads.getListener();
        ads.setListener(nullptr);  // the video runs until it is answered here
        ASSERT_TRUE(until([] { return audiohelper::ismusicmuted(); }));
        seconds(1);
        ads.setListener(listener);
        if (fails) listener->onAdFailed("rewarded", "");
        listener->onAdDismissed("rewarded");
        seconds(1);
        EXPECT_EQ(answers, std::vector{false});
        EXPECT_FALSE(audiohelper::ismusicmuted());
        ASSERT_EQ(find("infoPanel") != nullptr, fails);
        if (fails) choose("infoPanel/okButton");
        ASSERT_TRUE(settle());
    }
    EXPECT_TRUE(tap("pauseButton") && untilShown("pauseLayer"));
}

TEST_F(Menu, TheMusicComesBackAfterAnAdvertisementBetweenLevels) {
    begin();
    engine::Ads::get().setAnswer(engine::Ads::Answer::Everything);
    seconds(26);
    level()->completeLevel(true);
    ASSERT_TRUE(untilShown("levelComplete"));
    flings.touch();
    EXPECT_TRUE(audiohelper::ismusicmuted());
    seconds(7.5f);
    EXPECT_EQ(levelName(), "levelTree");
    EXPECT_FALSE(audiohelper::ismusicmuted());
}

TEST_F(Menu, AnAdvertisementIsDueAfterSeventySecondsOrSoonerOnEveryFifthLevel) {
    begin();
    const auto isDueAt = [](int index) { return Mvc::controller()->canShowAd(model::LevelState{.current = index}); };
    EXPECT_TRUE(isDueAt(10));
    EXPECT_FALSE(isDueAt(11) || isDueAt(0));  // with 0 this run has begun
    seconds(26);
    EXPECT_TRUE(isDueAt(11));
    Mvc::controller()->delayAds();
    EXPECT_FALSE(isDueAt(10) || isDueAt(11));
    seconds(6);
    EXPECT_TRUE(isDueAt(10) && !isDueAt(11));
}

TEST_F(Menu, TheFlyingBadgeLeadsToTheBossAndBackAndHisBadgeIsKept) {
    begin();
    beginWithWins(std::min<std::size_t>(10, game()->getLevels().size() - 1));
    const std::string left = levelName();
    game()->setDoubleSausageEnabled(true);  // which a boss is never played with
    game()->setDoubleSausageActive(true);
    ASSERT_TRUE(tapFlyingBadge());
    ASSERT_TRUE(until([this] { return levelName() == "levelScaredKing" && !find("bossTransitionLayer"); }));
    flings.dismissIntro();
    ASSERT_TRUE(win());
    for (int impatient = 0; impatient < 3; ++impatient) flings.touch();
    ASSERT_TRUE(untilShown("levelIntro"));
    EXPECT_EQ(levelName(), left);

    begin();
    ASSERT_TRUE(tap("pauseButton"));
    seconds(0.5f);
    slide("badgeList", 0.25f);
    tap(centreOf(find("badgeList/levelScaredKing")));
    EXPECT_TRUE(until([] { return levelName() == "levelScaredKing"; }));
}

TEST_F(Menu, AFlyingBadgeFadesWhereOneAimsAndLeavesTheTapToTheThrow) {
    begin();
    open("levelCactus");
    ASSERT_TRUE(call("boss-badge"));
    seconds(2);
    engine::Node* badge = find("flyingBadge");
    badge->stopAllActions();
    const auto putOn = [&](const b2Body* body, const Vec2& aside) {
        const Vec2 place = b2::fromMeters(body->GetPosition()) + aside;
        badge->setPosition(
            badge->getParent()->convertToNodeSpace(model::display()->getWorldNode()->convertToWorldSpace(place)));
        seconds(0.5f);
    };
    const b2Body* tip = level()->getSpikes().front()->body;
    putOn(tip, {0, b2::fromMeters(2.0f)});
    EXPECT_EQ(badge->getOpacity(), 255);
    putOn(tip, {});
    EXPECT_LT(badge->getOpacity(), 60);

    run().press(centreOf(badge));
    seconds(0.5f);
    run().release();
    EXPECT_FALSE(level()->getPin()->getSausage()) << "the hand has let go";
    putOn(tip, {0, b2::fromMeters(2.0f)});
    EXPECT_LT(badge->getOpacity(), 60) << "while the sausage flies";
    ASSERT_TRUE(until([] { return level()->getPin()->getSausage(); }));
    seconds(1);
    EXPECT_EQ(badge->getOpacity(), 255);

    const Vec2 thumb = centreOf(badge);
    putOn(tip, {});
    tap(thumb);
    EXPECT_FALSE(level()->getPin()->getSausage());
    ASSERT_TRUE(until([] { return level()->getPin()->getSausage(); }));
    seconds(1);
    putOn(tip, {0, b2::fromMeters(2.0f)});
    EXPECT_LT(badge->getOpacity(), 60) << "where the thumb taps for its throws";
    EXPECT_EQ(levelName(), "levelCactus");
}

TEST_F(Menu, AfterTheLastLevelTheDoubleSausageStartsItAllAgain) {
    beginWithWins(1000);
    open(game()->getLevels().back().name);
    level()->completeLevel(true);
    ASSERT_TRUE(untilShown("levelComplete"));
    flings.touch();
    ASSERT_TRUE(untilShown("levelCardList"));
    seconds(5);
    tap(centreOf(find("flyingBadge")));
    ASSERT_TRUE(untilShown("levelIntro") && settle());
    EXPECT_TRUE(level()->getPin()->getSausage()->isDouble());

    flings.dismissIntro();
    ASSERT_TRUE(win());
    begin();
    EXPECT_EQ(game()->getLevelState().doubles, std::set{0});
}

}  // namespace
}  // namespace dranbe
