/*
 * Drives the menus, panels, messages and advertisements around a level by taps, drags and the back
 * key, and checks which page is in front and what the model holds afterwards. Most tests start
 * with begin(), which leaves a level ready to play, and a further begin() shows what was kept in
 * the store. Timing matters throughout: the waits decide whether a tap meets a page that is
 * coming, resting or leaving. Level ends are often forced with completeLevel(), and video answers
 * are set on the shared Ads object.
 */
#include "SausageGame.h"
#include "engine/app/InputQueue.h"
#include "engine/files/Files.h"
#include "engine/input/Event.h"
#include "engine/scene/Label.h"
#include "engine/services/Ads.h"
#include "muvex/utils/render/nodehelper.h"
#include "muvex/view/widgets/ScrollItemListWidget.h"

namespace dranbe {
namespace {

using model::BoostType;
using muvex::audiohelper;

struct Menu : SausageGame {
    void openSettings() { ASSERT_TRUE(tap("pauseButton") && tap("settingsButton") && untilShown("settingsLayer")); }
    // The wait lets a page that has just been opened come to rest before its button is tapped, so
    // calls can follow each other directly.
    void choose(const std::string& name) {
        seconds(0.7f);
        ASSERT_TRUE(tap(name));
    }
    // The share is a part of the view's width and its sign the direction: -0.3 drags to the left
    // by three tenths of it. The second afterwards lets the list stop, so that positions read next
    // are final.
    void slide(const std::string& list, float share) {
        const Vec2 middle = centreOf(find(list));
        drag(middle, middle + Vec2(share * muvex::nodehelper::vs.width, 0), 40);
        seconds(1);
    }
    // Two fingers come down together, and are lifted one after the other.
    void tapBoth(const char* first, const char* second, int liftedFirst = 0) {
        seconds(0.7f);
        // Both places are taken before the first press, so nothing that a finger sets off can move
        // the other's target. The lifts are a frame apart, which lets the game deal with the first
        // one alone.
        const Vec2 places[] = {centreOf(find(first)), centreOf(find(second))};
        for (int finger : {0, 1}) run().press(places[finger], finger);
        run().frame();
        for (int finger : {liftedFirst, 1 - liftedFirst}) {
            run().release(finger);
            run().frame();
        }
        seconds(0.7f);
    }
};

TEST_F(Menu, MutingLanguageAndHandColourAreKept) {
    begin();
    openSettings();
    EXPECT_FALSE(find("privacy-policy")) << "it would lead nowhere";
    EXPECT_TRUE(find("rate")) << "it asks whether one likes the game";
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

    // Starting again is the real test: the muted music, the German hint and the colour of the hand
    // must now come from what was stored.
    begin();
    EXPECT_TRUE(audiohelper::ismusicmuted() && !audiohelper::issfxmuted());
    EXPECT_EQ(static_cast<engine::Label*>(find("hint"))->getString(), "Ziel hierhin");
    EXPECT_EQ(find("hand")->getColor(), rgb(0x8E5623));
}

TEST_F(Menu, ANoToTheGameStaysANo) {
    begin();
    engine::Files::get().writeText("services.txt", "services\n-StorePage http://127.0.0.1/store\n");
    openSettings();
    // The order matters: the yes comes second and must not take back the no that was given before
    // it.
    for (const char* answer : {"noButton", "yesButton"}) {
        choose("rate");
        choose(answer);
        ASSERT_TRUE(until([this] { return !find("do-you-likePanel"); }));
        EXPECT_TRUE(game()->doesUserNotLikeGame());
    }
}

TEST_F(Menu, TheBackKeyClosesOnlyWhatLiesInFront) {
    // begin() would not do here, since it dismisses the intro that the first back key has to
    // remove.
    ASSERT_TRUE(start() && settle());
    back();
    EXPECT_FALSE(find("pauseLayer") || level()->isIntroVisible()) << "the title goes, and the level can be played";

    // False also when the page was not there to begin with, so a true proves that it was open,
    // that the key closed it and that the same key did not open the pause menu.
    const auto closes = [this](const std::string& page) {
        seconds(0.7f);
        if (!find(page)) return false;
        back();
        return untilGone(page, 0.5f) && !find("pauseLayer");
    };
    level()->activateBoost(BoostType::Magnet);
    EXPECT_TRUE(closes("boost-awardPanel"));
    Mvc::controller()->createInfoScene("", "");
    EXPECT_TRUE(closes("infoPanel"));
}

TEST_F(Menu, TheBackKeyIsTheMenusUntilItHasGone) {
    begin();
    ASSERT_TRUE(tap("pauseButton"));
    seconds(0.5f);
    engine::InputQueue keys;
    // The first key closes the menu and the second arrives five frames later, while it is still
    // leaving. Both must be used up, and the second must not bring the menu back, or the pause
    // button would stay away.
    for (int i = 0; i < 2; ++i) {
        for (const bool down : {true, false}) keys.key(int(engine::KeyCode::Escape), down);
        for (int frame = 0; frame < 2; ++frame) keys.deliver();
        EXPECT_FALSE(keys.takeUnusedBackKey()) << "it would end the full screen";
        run().frames(5);
    }
    EXPECT_TRUE(untilShown("pauseButton", 0.5f));
}

TEST_F(Menu, TheBoostOnOfferWaitsBehindTheMenu) {
    begin();
    // The offer is made once before the menu opens and once while it is open. Either way the
    // button has to stay away until the menu has gone, and it is removed at the end so that the
    // next round starts without one.
    for (const bool offeredBefore : {true, false}) {
        if (offeredBefore) model::display()->createBoostButton(BoostType::Magnet, {});
        ASSERT_TRUE(tap("pauseButton") && untilShown("pauseLayer"));
        if (!offeredBefore) model::display()->createBoostButton(BoostType::Magnet, {});
        EXPECT_FALSE(find("boostButton"));
        seconds(0.5f);
        back();
        EXPECT_TRUE(untilShown("boostButton", 0.5f));
        model::display()->destroyBoostButton();
    }
}

TEST_F(Menu, TwoFingersOpenOneThing) {
    begin();
    ASSERT_TRUE(tap("pauseButton"));
    // The list is lifted first and opens its panel, so the cross must not close the menu beneath
    // it.
    tapBoth("boostList", "cross");
    ASSERT_TRUE(find("boostPanel") && find("pauseLayer"));
    back();
    // Both fingers are on the same list, and a single back key has to be enough afterwards, which
    // shows that only one panel was opened.
    tapBoth("boostList", "boostList");
    back();
    EXPECT_TRUE(untilGone("boostPanel", 0.5f));
    tapBoth("boostList", "settingsButton");
    EXPECT_FALSE(find("settingsLayer"));
    back();
    // The card is lifted first and starts a level, so the boost list must no longer react to its
    // own finger.
    tapBoth("levelCardList", "boostList");
    EXPECT_TRUE(untilShown("levelIntro"));
    EXPECT_FALSE(find("boostPanel")) << "it would lie over the next level";
}

TEST_F(Menu, ATapOnTheBoostBesideTheBigOneDoesNotUseTheBigOne) {
    begin();
    // Each boost gets one piece, so an unchanged state later is not due to having nothing to use.
    for (const BoostType type : {BoostType::Magnet, BoostType::Freeze}) {
        game()->getBoost(type)->setEnabled(true);
        game()->getBoost(type)->addCount(1);
    }
    ASSERT_TRUE(tap("pauseButton") && untilShown("boostList"));
    seconds(1);
    auto* boosts = dynamic_cast<muvex::ScrollItemListWidget*>(find("boostList"));
    const Vec2 big = centreOf(boosts->getItemAtIndex(0)), small = centreOf(boosts->getItemAtIndex(1));
    // This lies a tenth of the distance beyond the centre of the small one. With centres at 100
    // and 200 the tap is at 210, well away from the big one.
    tap(big + (small - big) * 1.1f);
    seconds(0.7f);
    EXPECT_TRUE(find("pauseLayer"));
    EXPECT_FALSE(level()->isBoostActive());
}

TEST_F(Menu, OfTwoButtonsTheFirstThatIsLetGoOpensItsPage) {
    for (const bool language : {true, false}) {
        begin();
        openSettings();
        // The rating button is let go first in both cases, once as the second finger that came
        // down and once as the first. Its panel must open, and the page of the other button must
        // not.
        language ? tapBoth("language", "rate", 1) : tapBoth("rate", "customize");
        EXPECT_TRUE(find("do-you-likePanel"));
        EXPECT_FALSE(untilShown(language ? "languagePanel" : "handColorScreen", 1));
    }
    // Here the button is lifted before the badge, so its page opens and the badge must not start
    // the way to the boss.
    for (const auto& [button, page] : {std::pair("boostButton", "boostPanel"), {"pauseButton", "pauseLayer"}}) {
        beginWithWins(10);
        model::display()->createBoostButton(BoostType::Magnet, {});
        ASSERT_TRUE(untilFlyingBadge());
        tapBoth(button, "flyingBadge");
        EXPECT_TRUE(find(page));
        EXPECT_FALSE(find("bossTransitionLayer")) << "the boss would come behind it";
    }
}

TEST_F(Menu, ASecondTapOnWhatHasJustLeftDoesntDropTheSausage) {
    constexpr std::pair<const char*, bool> LEAVING[] = {
        {"pauseLayer/cross", true}, {"pauseLayer/boostList", true}, {"boostButton", false}, {"notification", false}};
    for (const auto& [name, isInMenu] : LEAVING) {
        begin();
        for (const int count : {5, 4}) game()->getBoost(BoostType::Magnet)->setCount(count);  // the first opens a panel
        model::display()->createBoostButton(BoostType::Magnet, {});
        ASSERT_TRUE(!isInMenu || tap("pauseButton"));
        // Without this wait the sausage would stay on the pin whatever the taps did, and the check
        // would prove nothing.
        seconds(1.2f);  // until the hand may let go
        // The place is worked out once, before the first tap, because the node may be gone by the
        // second. That second tap then falls where the node has just been and must not reach the
        // hand.
        const Vec2 place = centreOf(find(name)) - Vec2(isInMenu ? 0 : 27, 15);
        for (int taps = 0; taps < 2; ++taps) tap(place);
        EXPECT_TRUE(untilGone(name, 0.5f) && level()->getPin()->getSausage()) << name;
    }

    begin();
    Mvc::controller()->showAchievement("thank-you-casual", 3);
    seconds(1.2f);
    tap(centreOf(find("notification")));
    tap(centreOf(find("pauseButton")));
    EXPECT_TRUE(find("pauseLayer")) << "beside a message the corners are free";
}

TEST_F(Menu, AMessageThatLeavesByItselfMakesRoomForATapAtOnce) {
    begin();
    seconds(1.2f);
    Mvc::controller()->showAchievement("thank-you-casual", 1);
    // The manager has let go of the message here, but its node can still be found on its way out.
    // A tap on that node has to pass through and drop the sausage, unlike one that follows a tap
    // on the message itself.
    ASSERT_TRUE(until([] { return !common::modal::NotificationManager::getInstance()->getCurrent(); }));
    tap(centreOf(find("notification")));
    EXPECT_FALSE(level()->getPin()->getSausage());
}

TEST_F(Menu, AWinIsntHiddenByWhatWasOpenedWhileTheSausageFlew) {
    for (const char* panel : {"boostPanel", "settingsLayer"}) {
        begin();
        model::display()->createBoostButton(BoostType::Magnet, {});
        // The comparison goes through std::string because comparing two char pointers would
        // compare addresses, not text.
        panel == std::string("boostPanel") ? tap(centreOf(find("boostButton"))) : openSettings();
        ASSERT_TRUE(untilShown(panel));
        level()->completeLevel(true);
        ASSERT_TRUE(untilShown("levelComplete"));
        EXPECT_TRUE(untilGone(panel, 0.5f)) << panel;
    }
}

TEST_F(Menu, WhoLovesTheGameIsAskedAgainWhereItHasNoPageInAStore) {
    begin();
    openSettings();
    // The second round only works if the first yes did not put an end to the question.
    for (int i = 0; i < 2; ++i) {
        choose("rate");
        choose("yesButton");
        ASSERT_TRUE(untilGone("do-you-likePanel"));
    }
}

TEST_F(Menu, AMessageLeavesTheCornersToTheirButtons) {
    begin();
    Mvc::controller()->showAchievement("thank-you-casual", 3);
    seconds(1);
    ASSERT_TRUE(find("notification") && tap("pauseButton"));
    EXPECT_TRUE(untilShown("pauseLayer", 0.5f));
}

TEST_F(Menu, CardsOpenWhatIsWonAndTheNextButNotTheLockedOne) {
    // Cards 0 and 1 are won, 2 is the next one and 3 is locked.
    beginWithWins(2);
    ASSERT_TRUE(tap("pauseButton"));
    seconds(0.5f);
    slide("levelCardList", -0.3f);
    tap(centreOf(find("card3/lock")));
    seconds(1);
    ASSERT_TRUE(game()->isPlaying() && find("pauseLayer"));

    // The list was moved to the left to reach card 3, so it is dragged back until card 0 can be
    // tapped.
    for (int i = 0; i < 3; ++i) slide("levelCardList", 0.3f);
    tap(centreOf(find("card0")));
    ASSERT_TRUE(untilShown("levelIntro") && settle());
    EXPECT_EQ(levelName(), "levelGrillUtencils");
    EXPECT_FALSE(find("pauseLayer"));
}

TEST_F(Menu, ALevelThatWasWonOutOfTurnMovesToTheFront) {
    begin();
    store().setBool("levelBbq", true);
    // The new start puts the won level at index 0, but the level to play is still the first one
    // that has not been won.
    begin();
    EXPECT_EQ(game()->getLevelName(0), "levelBbq");
    EXPECT_EQ(levelName(), "levelGrillUtencils");
}

TEST_F(Menu, StoredNonsenseIsReportedAndPlayGoesOn) {
    const char* keys[] = {"SkinToneIndex", "cG93ZXJ1cENvdW50UGVyc2lzdGVuY2VLZXk=", "Attempts-levelTree"};
    settings.allowedErrors = {std::begin(keys), std::end(keys)};
    beginWithWins(1);
    // One value is negative and the other the largest an int can hold, so both ends are tried.
    // Each time the same level, hand colour and a count of 0 must come out, whatever was stored.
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
    // The first round has no video to show: the player gets the information panel and the count
    // stays 0. The second round has one ready and must end with a count of exactly 1.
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

TEST_F(Menu, TheNextLevelComesTwoSecondsAfterTheTouchThatGoesOn) {
    begin();
    level()->completeLevel(true);
    ASSERT_TRUE(untilShown("levelComplete"));
    seconds(1);
    // The touches fall at 0, 0.6 and 1.2 seconds and the old level is still there at 1.8. At 2.1
    // the next one has come, so the later touches neither hurry the change nor start the wait
    // again; counted from the last touch it would come at 3.2.
    for (int touches = 0; touches < 3; ++touches) {
        flings.touch();
        seconds(0.6f);
        ASSERT_EQ(levelName(), "levelGrillUtencils");
    }
    seconds(0.3f);
    EXPECT_EQ(levelName(), "levelTree");
}

TEST_F(Menu, ASausageCanBeGivenUpOnceTheHandHasGone) {
    begin();
    seconds(1.5f);
    flings.touch();
    // True if a sausage hangs on the pin again shortly after the reset button was tapped. While
    // the hand is still visible the tap must do nothing, and once it is hidden the same tap must
    // work.
    const auto giveUp = [this] {
        tap(centreOf(find("resetButton")));
        return until([] { return level()->getPin()->getSausage() != nullptr; }, 0.1f);
    };
    ASSERT_FALSE(level()->getPin()->isHidden());
    EXPECT_FALSE(giveUp());
    ASSERT_TRUE(until([] { return level()->getPin()->isHidden(); }, 1));
    EXPECT_TRUE(giveUp());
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
        // The listener is put back before it is called by hand, so the game is in its usual state
        // when the answer comes.
        ads.setListener(listener);
        if (fails) listener->onAdFailed("rewarded", "");
        listener->onAdDismissed("rewarded");
        seconds(1);
        // A failure is followed here by a dismissal as well, yet the callback must have run
        // exactly once and with false.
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
    // The next level is already loaded after 4 seconds while the music is still off. The settings
    // are opened in this state, so their mark must change by itself when the music returns, no
    // later than 7.5 seconds after the touch.
    seconds(4);
    EXPECT_EQ(levelName(), "levelTree");
    ASSERT_TRUE(call("settings"));
    EXPECT_TRUE(find("music/muted"));
    seconds(3.5f);
    EXPECT_FALSE(find("music/muted"));
    EXPECT_FALSE(audiohelper::ismusicmuted());
}

TEST_F(Menu, AnAdvertisementIsDueAfterSeventySecondsOrSoonerOnEveryFifthLevel) {
    begin();
    // Only the index is given, and the other fields of the state keep their defaults.
    const auto isDueAt = [](int index) { return Mvc::controller()->canShowAd(model::LevelState{.current = index}); };
    EXPECT_TRUE(isDueAt(10));
    EXPECT_FALSE(isDueAt(11) || isDueAt(0));  // with 0 this run has begun
    seconds(26);
    EXPECT_TRUE(isDueAt(11));
    // The delay holds back both kinds of level. Six seconds later index 10 is due again but 11 is
    // not, so the wait is shorter for the first.
    Mvc::controller()->delayAds();
    EXPECT_FALSE(isDueAt(10) || isDueAt(11));
    seconds(6);
    EXPECT_TRUE(isDueAt(10) && !isDueAt(11));
}

TEST_F(Menu, TheFlyingBadgeLeadsToTheBossAndBackAndHisBadgeIsKept) {
    begin();
    beginWithWins(10);
    // The name is noted before the badge is tapped, because winning against the boss has to lead
    // back to this very level.
    const std::string left = levelName();
    game()->setDoubleSausageEnabled(true);  // which a boss is never played with
    game()->setDoubleSausageActive(true);
    ASSERT_TRUE(tapFlyingBadge());
    back();
    EXPECT_FALSE(find("pauseLayer")) << "it would open within the black";
    ASSERT_TRUE(until([this] { return levelName() == "levelScaredKing" && !find("bossTransitionLayer"); }));
    flings.dismissIntro();
    ASSERT_TRUE(win());
    // Several touches in a row must still lead back only once, without skipping a level.
    for (int impatient = 0; impatient < 3; ++impatient) flings.touch();
    ASSERT_TRUE(untilShown("levelIntro"));
    EXPECT_EQ(levelName(), left);

    // After a new start the badge must still be in the list of the menu, and tapping it must open
    // the boss again.
    begin();
    ASSERT_TRUE(tap("pauseButton"));
    seconds(0.5f);
    slide("badgeList", 0.25f);
    tap(centreOf(find("badgeList/levelScaredKing")));
    EXPECT_TRUE(until([] { return levelName() == "levelScaredKing"; }));
}

TEST_F(Menu, AfterTheLastLevelTheDoubleSausageStartsItAllAgain) {
    // Only rows that exist are marked, so a count above the number of levels simply means that all
    // are won.
    beginWithWins(1000);
    open(game()->getLevels().back().name);
    level()->completeLevel(true);
    ASSERT_TRUE(untilShown("levelComplete"));
    flings.touch();
    ASSERT_TRUE(untilShown("levelCardList"));
    // No next level is left, so the list of cards is shown, and the badge gets time to fly into
    // view.
    seconds(5);
    tap(centreOf(find("flyingBadge")));
    ASSERT_TRUE(untilShown("levelIntro") && settle());
    EXPECT_TRUE(level()->getPin()->getSausage()->isDouble());

    flings.dismissIntro();
    ASSERT_TRUE(win());
    // The win with the double sausage has to survive a new start, noted for index 0 alone.
    begin();
    EXPECT_EQ(game()->getLevelState().doubles, std::set{0});
}

}  // namespace
}  // namespace dranbe
