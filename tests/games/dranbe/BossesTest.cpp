/*
 * Plays the levels that flying badges lead to, from the first sausage to the end of the story,
 * without depending on aim. The fixture lets a sausage go, carries it to a free spike and attaches
 * it there, so a test decides when each spike is taken. From then on the game runs by itself, and
 * the tests watch the clock, the stored wins, the flames and the boosts. The order is wait,
 * release, carry, attach: a sausage has to be on the pin before a touch can release it.
 */
#include "SausageGame.h"
#include "dranbe/model/machinery/Props.h"

#include <algorithm>
#include <ranges>

namespace dranbe {
namespace {

struct Bosses : SausageGame {
    // Shifts the whole sausage by the way that body 6 has to go, so its shape is kept: if that
    // body goes from (1, 2) to (3, 5), the others move by (2, 3) too. Speeds are cleared, or it
    // would fly on from the new place.
    static void carry(const model::Sausage* sausage, const b2Vec2& place) {
        const b2Vec2 way = place - sausage->getBodies()[6]->GetPosition();
        for (b2Body* body : sausage->getBodies()) {
            body->SetTransform(body->GetPosition() + way, body->GetAngle());
            body->SetLinearVelocity(b2Vec2_zero);
        }
    }

    // Drops the next sausage, and sticks it on the first free spike without a fling.
    void pinSausage() {
        // A failed ASSERT leaves only this helper, not the test that called it, so the caller goes
        // on with the spike still free.
        ASSERT_TRUE(until([] { return level()->getPin()->getSausage(); }, 10));
        seconds(1.2f);
        flings.touch();
        run().frames(2);
        model::Sausage* sausage = level()->getPin()->getReleasedSausage();
        const auto spike = std::ranges::find_if(level()->getSpikes(), [](const auto& each) { return !each->taken; });
        ASSERT_TRUE(sausage && spike != level()->getSpikes().end());
        // Carried first, so that body 6 is already at the spike when it is attached there.
        carry(sausage, (*spike)->body->GetPosition());
        sausage->attachToSpike(*spike, sausage->getBodies()[6], (*spike)->getSpikeLine());
        run().frame();
    }

    static bool isShown(const char* name) { return model::nodeOf(level()->levelHelper.getObstacle(name))->isVisible(); }
};

TEST_F(Bosses, EachBadgeLeadsToItsStoryWhichEndsInTimeAndLeadsBack) {
    // The number is how many seconds the story goes on after the last sausage. For 3.5 the game
    // must still be playing at 3.3 and be over at 3.8; for 0 it must be over within half a second.
    // The rows stand in the order in which the badges come, since each tap is expected to open the
    // next one.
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
        // The camera rectangle counts x from the left, the world from the middle, hence half a
        // width less: a middle of 300 in a width of 480 is 60 in the world.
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
    // The win may be stored only with the second torch, but then at once, while the story is still
    // being played.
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
    // Together with the 0.4 below, this pins the first sausage's arrival to between 6.8 and 7.2
    // seconds after the intro has gone.
    seconds(6.8f);
    EXPECT_FALSE(level()->getPin()->getSausage());
    const model::Obstacle* guard = level()->levelHelper.getObstacle("guardStatic");
    EXPECT_NEAR(b2::fromMeters(guard->body->GetPosition()).x, guard->position.x, 0.1f);
    seconds(0.4f);
    EXPECT_TRUE(level()->getPin()->getSausage());

    pinSausage();
    const auto& torches = level()->getSpikes();
    model::Sausage* first = level()->levelHelper.sausages.front();
    // This sausage already sticks to the first torch, so a second attachment has to be refused.
    first->attachToSpike(torches.back(), first->getBodies()[9], {0, -20});  // a double one can lie across both
    EXPECT_FALSE(torches.back()->taken) << "or nobody could put it out";
    seconds(5);
    EXPECT_FALSE(isShown("flame1"));
    EXPECT_TRUE(isShown("flame2"));
    EXPECT_TRUE(game()->isPlaying());
}

TEST_F(Bosses, WheneverABoostIsTakenItLeadsToTheTorchesThatStillBurnAndIsPaidOnce) {
    using enum model::BoostType;
    for (const model::BoostType type : {Magnet, Freeze, Bubble}) {
        for (const int torchesBefore : {0, 1}) {
            SCOPED_TRACE(std::to_string(int(type)) + " after torches: " + std::to_string(torchesBefore));
            begin();
            for (const int count : {2, 1}) game()->getBoost(type)->setCount(count);  // the first use opens a panel
            open("levelCaveResearcher");
            for (int torch = 0; torch < 2; ++torch) {
                ASSERT_TRUE(until([] { return level()->getPin()->getSausage(); }, 10));
                // The condition before || lets the boost be switched on in one round only: before
                // the first sausage is pinned, or after one torch is out.
                ASSERT_TRUE(torch != torchesBefore || level()->activateBoost(type));
                // The second round leaves its sausage on the pin, for the fling below.
                if (torch == 0) pinSausage();
            }

            // A fling that comes near the second torch, and would fall short of it.
            seconds(1.2f);
            flings.touch();
            model::Sausage* second = level()->getPin()->getReleasedSausage();
            if (type == Bubble) {  // as one that is caught
                second->setFrozen(true);
                second->setGravityScale(0);
            } else {
                ASSERT_TRUE(until([&] { return second->didTouchSurface(); }));
                const b2Vec2 aside = level()->getSpikes().back()->body->GetPosition() + b2::toMeters(Vec2(-70, 70));
                // Puts the sausage back beside the last torch, 70 to the left and 70 above, at
                // each poll until it counts as flung. A single move would let it fall away before
                // that.
                ASSERT_TRUE(until([&] { return carry(second, aside), second->isFlung(); }));
            }
            EXPECT_TRUE(until([&] { return second->isStuck(); }, 4));
            ASSERT_TRUE(untilShown("levelComplete"));
            seconds(0.1f);
            EXPECT_EQ(game()->getBoost(type)->getCount(), 0);
        }
    }
}

TEST_F(Bosses, ABubbleThatHasBroughtASausageToItsTorchLetsTheNextOnePass) {
    begin();
    open("levelCaveResearcher");
    ASSERT_TRUE(until([] { return level()->getPin()->getSausage(); }, 10));
    ASSERT_TRUE(level()->activateBoost(model::BoostType::Bubble) && tap("boost-awardPanel/button"));
    const auto bubbles = level()->levelHelper.getObstacles("bubble");
    // Leaves the first bubble as the only one that can catch anything, so the result can't come
    // from a neighbour.
    for (model::Obstacle* other : bubbles | std::views::drop(1)) model::meetNothing(other);
    const auto release = [&] {
        seconds(1.2f);
        flings.touch();
        model::Sausage* sausage = level()->getPin()->getReleasedSausage();
        carry(sausage, bubbles.front()->body->GetPosition());
        run().frames(5);
        return sausage;
    };
    model::Sausage* first = release();
    ASSERT_TRUE(first->isFrozen());
    first->attachToSpike(level()->getSpikes().front(), first->getBodies()[6], {0, -20});
    ASSERT_TRUE(until([] { return level()->getPin()->getSausage(); }, 1));
    // The second sausage is carried to the same bubble as the first and must stay unfrozen there.
    EXPECT_FALSE(release()->isFrozen());
}

TEST_F(Bosses, ABoostOutlastsTheSpikeThatSantaTakesDownTheChimney) {
    using enum model::BoostType;
    for (const model::BoostType type : {Magnet, Freeze}) {
        begin();
        for (const int count : {2, 1}) game()->getBoost(type)->setCount(count);  // the first use would open a panel
        open("levelSanta");
        ASSERT_TRUE(level()->activateBoost(type));
        pinSausage();
        // Gives the sausage the state that goes with the boost, since it was stuck on without
        // being pulled.
        level()->getPin()->getReleasedSausage()->setFrozen(type == Freeze);
        EXPECT_TRUE(untilShown("levelComplete"));
    }
}

}  // namespace
}  // namespace dranbe
