/*
 * Plays the shared effects on a tall screen with insets and checks them by time: when a strip, a
 * handful of confetti or a burst of emojis is to be seen, and when it has removed itself. Waiting
 * runs on the scripted clock, so the margins can be a few frames wide.
 */
#include "common/view/effects/Confetti.h"
#include "common/view/effects/EffectManager.h"
#include "common/view/effects/EmojiEffect.h"
#include "engine/scene/ParticleEmitter.h"
#include "muvex/view/effects/Particle.h"
#include "tests/components/ComponentStage.h"

#include <algorithm>

namespace {

using common::EffectManager;
using engine::Node;
using engine::RefPtr;

struct EffectsTest : ComponentStage {
    EffectsTest() : ComponentStage(notched()) {}
};

TEST_F(EffectsTest, EveryStripPlaysOnceWhenTheSheetHasCome) {
    const RefPtr effects(EffectManager::create(0.025f));
    // Null while the sheet is still loading; the next line asks again until an effect comes.
    EXPECT_FALSE(effects->createEffect(EffectManager::Name::Splash, true));
    ASSERT_TRUE(run.runUntil([&] { return effects->createEffect(EffectManager::Name::Splash, false); }, 600));

    // The index is the value of EffectManager::Name, so the order here has to follow that enum.
    const float seconds[] = {0.4f,      0.4f,       0.28f,      14 / 30.f, 20 / 30.f, 11 / 30.f, 0.4f,
                             15 / 30.f, 19 / 30.0f, 23 / 30.0f, 11 / 30.f, 0.35f,     0.3f};
    for (int name = 0; name < std::ssize(seconds); ++name) {
        // Holds on to the node, which leaves the scene by itself and is still asked for its parent
        // afterwards.
        const RefPtr<Node> sprite(effects->createEffect(static_cast<EffectManager::Name>(name), true)->getNode());
        scene->addChild(sprite);
        // A strip of 0.4 seconds is 24 frames: still there after 23, gone after 27.
        wait(seconds[name] - 0.02f);
        EXPECT_TRUE(sprite->getParent()) << name;
        wait(0.07f);
        EXPECT_FALSE(sprite->getParent()) << name;
    }
}

TEST_F(EffectsTest, AHandfulOfConfettiFliesUpAndIsSoonGone) {
    Node* layer = addScreenLayer();
    common::throwConfetti(layer);
    wait(0.6f);
    const auto flies = [](const Node* piece) { return piece->isVisible() && piece->getPositionY() > 0; };
    EXPECT_EQ(std::ranges::count_if(layer->getChildren(), flies), 20);
    wait(1.5f);
    EXPECT_TRUE(layer->getChildren().empty());
}

TEST_F(EffectsTest, TheFountainChangesItsColour) {
    engine::ColorRgb color{255, 0, 0};
    // The fountain gets a function, not a colour, and asks it again as it runs: one frame after
    // the change its settings are green.
    auto* fountain = common::confettiFountain(addScreenLayer(), {[&] { return color; }});
    wait(0.5f);
    color = {0, 255, 0};
    run.frame();
    EXPECT_GT(fountain->getEmitter()->getParticleCount(), 0);
    EXPECT_EQ(fountain->getEmitter()->settings().endColor.r, 0);
    EXPECT_EQ(fountain->getEmitter()->settings().startColor.g, 1);
}

TEST_F(EffectsTest, ABurstOfEmojisRisesFromBelowTheScreenAndEnds) {
    const RefPtr burst(common::EmojiEffect::showBurst({{"konfetti/eff1.png"}, 0.5f, 0.75f, true}));
    ASSERT_TRUE(run.runUntil([&] { return !burst->getChildren().empty(); }, 3));
    // The first emoji starts out of sight, its middle more than 15 units below the visible area.
    EXPECT_LT(middleOf(burst->getChildren()[0]).y + 15, muvex::view::getVisibleRect(true).origin.y);
    wait(1.9f);
    EXPECT_GE(burst->getChildren().size(), 4u);
    EXPECT_GT(middleOf(burst->getChildren()[0]).y, muvex::nodehelper::vo.y);
    wait(1);
    // The emojis go first, and the burst leaves its parent only after them.
    EXPECT_TRUE(burst->getChildren().empty());
    wait(1.2f);
    EXPECT_FALSE(burst->getParent());
}

}  // namespace
