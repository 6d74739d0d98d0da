/*
 * Checks the two actions that lead back to the home screen: choosing another language and starting
 * over. Both tests launch with preset values that skip the first-time lesson, tap through the real
 * menus and then compare texts, settings and stored values with what is expected.
 */
#include "muvex/audio/audiohelper.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/utils/stringhelper.h"
#include "quorvel/view/boxes/ModalMessageRegistry.h"
#include "quorvel/view/screens/ChapterSelectLayer.h"
#include "tests/games/quorvel/QuorvelGame.h"

using namespace quorvel;

namespace {

// What sends the player back to the home screen, because everything looks different afterwards.
struct NewStartTest : QuorvelGame {
    void tap(const char* button) {
        engine::Node* node = muvex::nodehelper::set(session()->getScene())->findChild(button, true);
        ASSERT_TRUE(node) << button;
        run().tap(centreOf(node));
    }
    bool isHome() {
        const auto isHere = [] {
            return muvex::nodehelper::set(session()->getScene())->findchildbyclass<ChapterSelectLayer>() != nullptr;
        };
        // Whether a level is loaded is asked only once the chapter screen is there, because the
        // way home takes some time.
        return until(isHere) && !controller()->isLevelLoaded();
    }
};

}  // namespace

TEST_F(NewStartTest, AnotherLanguageIsSpokenFromTheHomeScreenOn) {
    launch("-FirstTimePlay 0");
    seconds(3);
    controller()->showLanguageLayer();
    seconds(1);
    tap("de");
    EXPECT_TRUE(isHome());
    EXPECT_EQ(muvex::stringhelper::get("menu", "play"), "Spielen");
    EXPECT_TRUE(modal::MessageRegistry::getInstance()->getAllDisplayedMessages().empty());
    quit();
    // This launch gets no presets, so the language can only come from what the first one stored.
    launch();
    EXPECT_EQ(muvex::stringhelper::getlang(), "de") << "it is remembered";
}

TEST_F(NewStartTest, StartingOverForgetsStarsAndSettings) {
    launch("-FirstTimePlay 0\n-Language de\n-HintCount 5\n-MusicEnabled 0\n-LevelStarPercentage 2 1000 100");
    seconds(3);
    // Proves that the presets took hold; otherwise the check at the end, that music is on, would
    // pass without any reset.
    ASSERT_TRUE(muvex::audiohelper::ismusicmuted());
    controller()->showMoreOptionsLayer(PauseContext::Play);
    seconds(1);
    tap("reset_btn");
    seconds(1);
    auto* question = modal::MessageRegistry::getInstance()->getDisplayedMessage("confirm-state-load");
    ASSERT_TRUE(question);
    // The tap is reckoned from the message's position: 50 short of its width and 22.5 up.
    run().tap(question->getPosition() + engine::Vec2(question->getContentSize().width - 50, 22.5f));
    EXPECT_TRUE(isHome());
    EXPECT_EQ(muvex::stringhelper::getlang(), "en") << "the device's language";
    EXPECT_EQ(stored(Key::LevelStarPercentage)->index(1000)->getint(), 0);
    EXPECT_EQ(stored(Key::HintCount)->getint(), 0);
    EXPECT_FALSE(muvex::audiohelper::ismusicmuted());
}
