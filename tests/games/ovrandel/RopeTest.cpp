/*
 * Checks the geometry of two ropes in the running game. The tests on Weaving set the free end
 * directly and read back the rope's points: the first is where the rope starts and each further
 * one is a bend on a peg, so a single point means a straight rope. The tests on Chain look at a
 * row of Box2D bodies instead, and change it by finger or by adding and taking off links. Within a
 * test the steps build on each other, so their order matters.
 */
#include "engine/physics/Physics.h"
#include "ovrandel/Mvc.h"
#include "tests/Game.h"

namespace {

using namespace ovrandel;
using engine::Vec2;

struct Weaving : GameTest {
    Weaving() : GameTest("ovrandel") {}
    void SetUp() override {
        ASSERT_TRUE(start());
        seconds(3);
    }

    static model::Rope* rope() { return Mvc::model()->getRope(); }
    static const auto& points() { return rope()->getPoints(); }
};

TEST_F(Weaving, ABendLiesOnTheRimNearestToTheRope) {
    const struct {
        Vec2 end;
        std::optional<Vec2> bend;
    } drags[] = {
        {{50, 400}, {}},                    // past the pegs
        {{80, 140}, {}},                    // short of them
        {{100, 200}, {}},                   // into one
        {{90, 330}, Vec2(70.3f, 204.24f)},  // through its left side
        {{250, 450}, Vec2(126.83f, 186.58f)},
        {{170, 350}, Vec2(127.85f, 188.86f)},  // through both: the first one only
        {{125, 275}, Vec2(128.46f, 190.51f)},  // through the very middle
    };
    for (const auto& [end, bend] : drags) {
        SCOPED_TRACE(end.x);
        rope()->setEndPosition(end);
        ASSERT_EQ(points().size(), bend ? 2u : 1u);
        if (bend) {
            // Through the middle either side is right.
            const Vec2 other = Vec2(200, 400) - *bend, is = points()[1].position;
            // The peg's middle is (100, 200), so taking a bend from (200, 400) mirrors it:
            // (128.46, 190.51) becomes (71.54, 209.49). Only the drag to x = 125 may end on either
            // side; for the others 99 is far beyond the limit and leaves the listed bend to
            // decide.
            EXPECT_LT(std::min(is.distance(*bend), end.x == 125 ? is.distance(other) : 99), 0.02f);
            // Takes the bend off on the side where the rope lies, since the next drag counts on a
            // straight rope.
            rope()->setEndPosition(is.x < 100 ? Vec2(0, 100) : Vec2(200, 50));
        }
    }
}

TEST_F(Weaving, ItWindsEitherWayRoundAndComesOffAgain) {
    const std::size_t nodes = Mvc::layer()->getChildrenCount();
    for (const float way : {1.0f, -1.0f}) {
        const auto leadTo = [&](int degrees) {
            rope()->setEndPosition(Vec2(100, 200) + Vec2(-16, -48).rotated(way * float(degrees) * 0.017453f));
        };
        // The end circles about 50.6 units from the peg's middle, outside the rim at 30, and moves
        // some 2.6 units a step, so the rope is led round the peg and not pulled across it.
        for (int degrees = 0; degrees <= 720; degrees += 3) leadTo(degrees);
        float wound = 0;
        // Point 0 lies off the peg, so the first angle is the one between points 1 and 2. The sum
        // has the sign of the direction, which the factor way cancels below.
        for (std::size_t i = 2; i < points().size(); ++i) {
            wound += (points()[i - 1].position - Vec2(100, 200)).angleTo(points()[i].position - Vec2(100, 200));
        }
        EXPECT_NEAR(wound * way, 10.1f, 0.4f) << "two turns, less the two free ends";

        for (int degrees = 720; degrees >= 0; degrees -= 3) leadTo(degrees);
        EXPECT_EQ(points().size(), 1u);
        EXPECT_EQ(Mvc::layer()->getChildrenCount(), nodes);
    }
}

TEST_F(Weaving, ThePiecesMeetAndTheirTwistGoesWithTheFreeEnd) {
    rope()->setEndPosition({90, 330});
    const engine::Sprite *first = points()[0].segment, *last = points()[1].segment;
    const auto tipOf = [](const engine::Sprite* piece) {
        return piece->convertToWorldSpace(Vec2(piece->getContentSize()) * Vec2(1, 0.5f));
    };
    EXPECT_LT(tipOf(first).distance(points()[1].position), 0.1f);
    EXPECT_LT(tipOf(last).distance({90, 330}), 0.1f);
    // The last piece's texture ends at 0 and the piece before carries on from its start,
    // overlapping by half a unit, which the scale turns into texture units.
    EXPECT_NEAR(last->getTextureRect().getMaxX(), 0, 0.01f);
    EXPECT_NEAR(first->getTextureRect().getMaxX(), last->getTextureRect().getMinX() + 0.5f / last->getScale(), 0.01f);
}

struct Chain : Weaving {
    void SetUp() override {
        Weaving::SetUp();
        ASSERT_TRUE(call("chain"));
        chain = Mvc::model()->getChain();
    }

    // In units, between neighbours.
    float widestGap() const {
        float widest = 0;
        const b2Body* before = chain->getStartPivot().body;
        for (const b2Body* link : chain->getLinks()) {
            // The exchange hands back the previous body while storing this one, so the first gap
            // is measured from the start pivot. The factor 32 turns metres into units.
            widest = std::max(widest, 32 * b2Distance(std::exchange(before, link)->GetPosition(), link->GetPosition()));
        }
        return widest;
    }

    model::physics::Rope* chain = nullptr;
};

TEST_F(Chain, FeedsOutALinkEachStepWhileTheEndIsTooFarAway) {
    EXPECT_NEAR(32 * chain->getLinks().back()->GetPosition().x, 210, 0.01f);
    seconds(1);
    EXPECT_EQ(chain->getLinks().size(), 20u);

    drag({260, 240}, {300, 260}, 1);
    EXPECT_EQ(chain->getLinks().size(), 20u);
    run().press({300, 260});
    run().move({300, 470}, 1);
    const std::size_t fed = chain->getLinks().size();
    run().frames(5);
    // Ten links in five frames make two a frame.
    EXPECT_NEAR(double(chain->getLinks().size() - fed), 10, 1);

    seconds(20);
    EXPECT_EQ(chain->getReserveCount(), 0u);
    EXPECT_GT(32 * chain->getLinks().back()->GetPosition().y, 290) << "it has turned towards the finger";
    EXPECT_LT(widestGap(), 5);
}

TEST_F(Chain, StaysInOnePieceWhenLinksAreAddedAndTakenOff) {
    // Thirty pops are more than the twenty links counted in the test above; the last link stays.
    for (int i = 0; i < 30; ++i) chain->popBody();
    EXPECT_EQ(chain->getLinks().size(), 1u);
    chain->addBody({300, 240});
    EXPECT_NEAR(32 * chain->getLinks().back()->GetPosition().x, 167.5f, 0.01f);

    drag({260, 240}, {315, 470}, 1);
    seconds(10);
    EXPECT_EQ(chain->getLinks().size(), 22u);
    EXPECT_LT(widestGap(), 6);
}

}  // namespace
