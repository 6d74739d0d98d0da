/*
 * Drives scene panels and the language panel through taps and waiting time, on a stage with a
 * notched screen. The fixture writes a text file for each language code and then loads the
 * languages, so that a chosen flag has texts to show. The tests follow a panel from opening to
 * closing and compare the number of nodes in the scene with the number at the start, which reveals
 * a dim or a panel that was left behind.
 */
#include "common/view/LanguagePanel.h"
#include "engine/files/Files.h"
#include "engine/files/KeyValueStore.h"
#include "muvex/utils/stringhelper.h"
#include "tests/components/ComponentStage.h"

namespace {

using common::LanguagePanel;
using common::Languages;
using common::ScenePanel;
using engine::KeyValueStore;
using engine::RefPtr;
using muvex::stringhelper;

constexpr Languages::Fonts PANEL_FONTS{"GameSans-Bold"};

struct PanelsTest : ComponentStage {
    // The base class has built the scene by the time its children are counted here, before a test
    // opens a panel. The files must be written before load() reads them.
    PanelsTest() : ComponentStage(notched()), nodesAtFirst(scene->getChildren().size()) {
        for (const std::string& code : Languages::codes()) {
            engine::Files::get().writeText("lang/" + code, "dialogs\n-language Language " + code + "\n-close Close\n");
        }
        Languages::load(PANEL_FONTS);
    }
    static RefPtr<ScenePanel> make(const ScenePanel::Settings& settings = {}) {
        return ScenePanel::create("scenes/language", settings);
    }
    void tapBackground(ScenePanel* panel) {
        const engine::Node* background = panel->getSprite("bg");
        // Aims at the middle of the width, 20 units above the background's lower edge.
        run.tap(background->convertToWorldSpace({background->getContentSize().width / 2, 20}));
    }
    bool isStageClear() { return scene->getChildren().size() == nodesAtFirst; }
    static std::string font() { return muvex::labelhelper::helper()->getdefaultfontname(); }

    std::size_t nodesAtFirst;
};

TEST_F(PanelsTest, ButtonsRespondFromWhenTheDimIsThereUntilThePanelCloses) {
    const auto panel = make({.rises = true});
    engine::Node* button = panel->getSprite("thaiFlag");
    const float scale = button->getScale();
    int clicks = 0, closings = 0;
    panel->addButton(button, [&] { ++clicks; });
    panel->whenClosed([&] { ++closings; });
    panel->show();
    // After 0.3 s the panel is still opening, so the tap must not count; 0.5 s later the same
    // button answers.
    wait(0.3f);
    run.tap(middleOf(button));
    EXPECT_EQ(clicks, 0);

    wait(0.5f);
    EXPECT_LT(middleOf(panel).distance(muvex::view::getVisibleRect(false).getCenter()), 0.1f);
    run.press(middleOf(button));
    wait(0.3f);
    EXPECT_NEAR(button->getScale(), 0.9f * scale, 0.001f);
    run.release();
    wait(0.3f);
    EXPECT_NEAR(button->getScale(), scale, 0.001f);
    EXPECT_EQ(clicks, 1);

    // No time is let pass between these taps. The first one starts the closing, so the second must
    // not report another closing, nor may the button count a second click.
    tapBackground(panel);
    tapBackground(panel);
    run.tap(middleOf(button));
    wait(1);
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(closings, 1);
    EXPECT_TRUE(isStageClear());
}

TEST_F(PanelsTest, TheBackgroundMayWaitBeforeItCloses) {
    const auto panel = make({.dimAlpha = 0, .backgroundDelay = 2});
    panel->show();
    // The taps come 1.5 s and 3 s after the panel is shown, on either side of the delay of 2 s.
    for (const bool closes : {false, true}) {
        wait(1.5f);
        tapBackground(panel);
        EXPECT_EQ(panel->isClosing(), closes);
    }
}

TEST_F(PanelsTest, TheDimNeverStaysBehind) {
    // Ends the panel once while it is still opening and once when it is open, by close() and by
    // plain removal from its parent.
    for (const float seconds : {0.1f, 1.0f}) {
        for (const bool removed : {false, true}) {
            ScenePanel* panel = make();
            panel->show();
            wait(seconds);
            removed ? panel->removeFromParent() : panel->close();
            wait(1.5f);
            EXPECT_TRUE(isStageClear()) << seconds << " s, removed: " << removed;
        }
    }
}

TEST_F(PanelsTest, AMissingFileLocksNobodyIn) {
    run.allowError("scenes/lost");
    ScenePanel::create("scenes/lost", {})->show();
    wait(1);
    run.tap({160, 240});
    wait(1);
    EXPECT_TRUE(isStageClear());
}

TEST_F(PanelsTest, AFlagChangesTextsAndFontAndIsMarkedNextTime) {
    const struct {
        const char *flag, *code, *font;
    } cases[] = {{"brazilianFlag", "pt-BR", "GameSans-Bold"},
                 {"thaiFlag", "th", "Kanit-Thin"},
                 {"chineseFlag", "zh-Hans", "NotoSansSC-Thin"}};
    std::string marked = "englishFlag", changes;
    // Collects each change as "from>to", so the string checked at the end also proves that every
    // choice was reported once and in order.
    const auto note = [&](const std::string& from, const std::string& to) { changes += from + ">" + to + " "; };
    for (const auto& one : cases) {
        auto* panel = LanguagePanel::open({.fonts = PANEL_FONTS, .textSection = "dialogs", .onChosen = note});
        wait(1);
        EXPECT_EQ(panel->getSprite("highlight")->getPosition(), panel->getSprite(marked)->getPosition());
        // Remembers the tapped flag while tapping it: the next round expects the highlight there.
        // The first round expects it on the English flag, as the language at the start is en.
        run.tap(middleOf(panel->getSprite(marked = one.flag)));
        wait(1);
        EXPECT_EQ(KeyValueStore::get().getString("languageCode"), one.code);
        EXPECT_EQ(stringhelper::get("dialogs", "language"), std::string("Language ") + one.code);
        EXPECT_EQ(font(), one.font);
        EXPECT_TRUE(isStageClear());
    }
    EXPECT_EQ(changes, "en>pt-BR pt-BR>th th>zh-Hans ");
}

TEST_F(PanelsTest, AStoredLanguageThatIsNoneGivesEnglish) {
    run.allowError("languageCode");
    // Loading may settle on another language than the stored one, but it must leave the stored
    // value as it is: "../lang/fr" loads en and stays in the store.
    for (const auto& [stored, loaded] : {std::pair{"zh", "zh"}, {"../lang/fr", "en"}, {"", "en"}}) {
        KeyValueStore::get().setString("languageCode", stored);
        Languages::load(PANEL_FONTS);
        EXPECT_EQ(stringhelper::getlang(), loaded);
        EXPECT_EQ(KeyValueStore::get().getString("languageCode"), stored);
    }
}

}  // namespace
