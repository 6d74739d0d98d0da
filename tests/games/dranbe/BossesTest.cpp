#include "SausageGame.h"
#include "dranbe/model/machinery/Props.h"

#include <algorithm>

namespace dranbe {
namespace {

struct Bosses : SausageGame {
    // Drops the next sausage, and sticks it on the first free spike without a fling.
    void pinSausage() {
        ASSERT_TRUE(until([] { return level()->getPin()->getSausage(); }, 10));
        seconds(1.2f);
        flings.touch();
        run().frames(2);
        model::Sausage* sausage = level()->getPin()->getReleasedSausage();
        const auto spike = std::ranges::find_if(level()->getSpikes(), [](const auto& each) { return !each->taken; });
        ASSERT_TRUE(sausage && spike != level()->getSpikes().end());
        const b2Vec2 way = (*spike)->body->GetPosition() - sausage->getBodies()[6]->GetPosition();
        for (b2Body* body : sausage->getBodies()) body->SetTransform(body->GetPosition() + way, body->GetAngle());
        sausage->attachToSpike(*spike, sausage->getBodies()[6], (*spike)->getSpikeLine());
        run().frame();
    }

    static bool isShown(const char* name) { return model::nodeOf(level()->levelHelper.getObstacle(name))->isVisible(); }
};

TEST_F(Bosses, EachBadgeLeadsToItsStoryWhichEndsInTimeAndLeadsBack) {
    constexpr std::pair<const char*, float> STORIES[] = {
        {"levelScaredKing", 0},  {"levelCaveResearcher", 3.5f}, {"levelSurfer", 0}, {"levelBartender", 0},
        {"levelMountaineer", 6}, {"levelSanta", 4.25f},         {"levelArab", 5},
    };
    begin();
    beginWithWins(game()->getLevels().size() - 1);
    const std::string left = levelName();
    for (const auto& [name, length] : STORIES) {
        SCOPED_TRACE(name);
        ASSERT_TRUE(tapFlyingBadge());
        ASSERT_TRUE(until([this, name = name] { return levelName() == name && !find("bossTransitionLayer"); }));
        flings.dismissIntro();
        for (std::size_t i = 0; i < level()->getSpikes().size(); ++i) pinSausage();
        if (length > 0) {
            seconds(length - 0.2f);
            EXPECT_TRUE(game()->isPlaying());
        }
        seconds(0.5f);
        EXPECT_FALSE(game()->isPlaying());

        ASSERT_TRUE(untilShown("levelComplete"));
        EXPECT_TRUE(store().getBool(name));
        seconds(1.5f);
        const float person =
            model::parser::LevelParser::create(name)->cameraRect.getMidX() - muvex::nodehelper::vs.width / 2;
        EXPECT_NEAR(model::display()->getWorldNode()->convertToWorldSpace({person, 0}).x, middle().x, 2)
            << "the picture is of a person, wherever the sausage went";
        flings.touch();
        ASSERT_TRUE(untilShown("levelIntro"));
        ASSERT_EQ(levelName(), left);
        flings.dismissIntro();
    }
}

TEST_F(Bosses, WhoIsLeftInTheMiddleOfHisStoryIsBeaten) {
    begin();
    store().setBool("levelScaredKing", true);
    beginWithWins(15);
    open("levelCaveResearcher");
    for (int torch = 0; torch < 2; ++torch) {
        EXPECT_FALSE(store().getBool("levelCaveResearcher"));
        pinSausage();
    }
    EXPECT_TRUE(game()->isPlaying() && store().getBool("levelCaveResearcher"));
    open(game()->getLevelName(25));
    EXPECT_FALSE(untilShown("flyingBadge", 1)) << "he is asked for once more";
}

TEST_F(Bosses, TheResearcherGetsHerFirstSausageAfterHerTalkAndEachPutsOutItsOwnTorch) {
    begin();
    open("levelCaveResearcher");
    ASSERT_TRUE(until([] { return !level()->isIntroVisible(); }));
    seconds(6.8f);
    EXPECT_FALSE(level()->getPin()->getSausage());
    const model::Obstacle* guard = level()->levelHelper.getObstacle("guardStatic");
    EXPECT_NEAR(b2::fromMeters(guard->body->GetPosition()).x, guard->position.x, 0.1f);
    seconds(0.4f);
    EXPECT_TRUE(level()->getPin()->getSausage());

    pinSausage();
    seconds(5);
    EXPECT_FALSE(isShown("flame1"));
    EXPECT_TRUE(isShown("flame2"));
    EXPECT_TRUE(game()->isPlaying());
}

TEST_F(Bosses, ASnowflakeDrawsEachSausageToATorchThatStillBurns) {
    begin();
    for (const int count : {2, 1}) game()->getBoost(model::BoostType::Freeze)->setCount(count);
    open("levelCaveResearcher");
    ASSERT_TRUE(until([] { return level()->getPin()->getSausage(); }, 10));
    ASSERT_TRUE(level()->activateBoost(model::BoostType::Freeze));
    pinSausage();
    ASSERT_TRUE(until([] { return level()->getPin()->getSausage(); }));
    seconds(1.2f);
    flings.touch();
    model::Sausage* second = level()->getPin()->getReleasedSausage();
    second->setFrozen(true);
    second->setGravityScale(0);
    EXPECT_TRUE(until([&] { return second->isStuck(); }));
}

TEST_F(Bosses, ABoostOutlastsTheSpikeThatSantaTakesDownTheChimney) {
    using enum model::BoostType;
    for (const model::BoostType type : {Magnet, Freeze}) {
        begin();
        for (const int count : {2, 1}) game()->getBoost(type)->setCount(count);  // the first use would open a panel
        open("levelSanta");
        ASSERT_TRUE(level()->activateBoost(type));
        pinSausage();
        level()->getPin()->getReleasedSausage()->setFrozen(type == Freeze);
        EXPECT_TRUE(untilShown("levelComplete"));
    }
}

}  // namespace
}  // namespace dranbe
