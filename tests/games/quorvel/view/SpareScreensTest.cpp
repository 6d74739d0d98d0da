// Screens and widgets that wait for an owner.

#include "engine/scene/Label.h"
#include "engine/scene/Sprite.h"
#include "quorvel/model/color/ColorPaletteManager.h"
#include "quorvel/view/hearts/HeartNotificationWidget.h"
#include "quorvel/view/hearts/HeartsNotificationCustomHandler.h"
#include "quorvel/view/hud/CountBox.h"
#include "quorvel/view/hud/CurrencyWidget.h"
#include "quorvel/view/hud/ScoreDisplay.h"
#include "quorvel/view/hud/StarCountWidget.h"
#include "quorvel/view/hud/TopPanel.h"
#include "quorvel/view/screens/GameplaySelectLayer.h"
#include "tests/games/quorvel/PuzzleStage.h"

namespace quorvel {
namespace {

using engine::Node;
using engine::Vec2;
using muvex::nodehelper;

struct SpareScreens : PuzzleStage {
    template <typename Widget>
    Widget* add(Widget* widget) {
        // init() comes before addChild(), so a widget is set up by the time it is on stage.
        engine::autoreleased(widget)->init();
        stage->addChild(widget);
        return widget;
    }
    // Compares the whole string and doesn't ask whether a label is visible. The result can be
    // empty, so whoever calls front() on it needs to be sure of a match.
    std::vector<Node*> findTexts(const std::string& text) {
        std::vector<Node*> found;
        nodehelper::enumerateChildren(stage, [&](Node* node) {
            const auto* label = dynamic_cast<engine::Label*>(node);
            if (label && label->getString() == text) found.push_back(node);
            return true;
        });
        return found;
    }
};

}  // namespace

// --- Screens ---

TEST_F(SpareScreens, AThemeIsPaidForAndThenChosen) {
    controller->showThemeLayer();
    wait(1);
    const auto* palettes = model->getColorPaletteManager();
    const engine::ColorRgb day = palettes->getBlockColor(BlockColor::Green);
    // One theme needs no paying for at the start, so there is one price fewer than there are
    // palettes.
    const std::size_t locked = palettes->getPalettes().size() - 1;
    EXPECT_EQ(findTexts("55 coins").size(), locked);

    // Both places are worked out before anything is bought. Afterwards this price is gone, and the
    // first match would belong to another row.
    const Vec2 price = middleOf(findTexts("55 coins").front()), row = price - Vec2(100, 9);
    run.tap(row);
    EXPECT_EQ(palettes->getBlockColor(BlockColor::Green), day) << "it isn't paid for";
    run.tap(price);
    wait(0.5f);
    EXPECT_EQ(findTexts("55 coins").size(), locked - 1);
    // Paying takes one price away but leaves the colours alone; it takes a second tap, on the row,
    // to choose the theme.
    EXPECT_EQ(palettes->getBlockColor(BlockColor::Green), day);

    const float ticked = middleOf(find("checkmark")).y;
    run.tap(row);
    wait(1);
    EXPECT_NE(palettes->getBlockColor(BlockColor::Green), day);
    EXPECT_NEAR(middleOf(find("checkmark")).y, ticked - 50, 0.1f) << "the next row has the tick";
}

TEST_F(SpareScreens, AnUnlockedCharacterCanBeChosen) {
    stored(AppSession::CurrentCharacter)->setint(3);
    // Index 1 is the character that the swipe below leads to from number 3, and it has to be
    // unlocked for the tap on Select to store it.
    stored(AppSession::CharacterUnlocked)->index(1)->setbool(true);
    controller->showCharacterSelection();
    wait(1.5f);
    EXPECT_FALSE(findTexts("Bear").empty());
    EXPECT_FALSE(findTexts("Unavailable").empty());

    swipe({160, 240}, {70, 0});
    EXPECT_FALSE(findTexts("Piggy").empty());
    run.tap(middleOf(findTexts("Select").at(0)));
    EXPECT_EQ(stored(AppSession::CurrentCharacter)->getint(), 1);
    wait(1);
    // A choice also closes the message, which is out of the registry a second later.
    EXPECT_FALSE(modal::MessageRegistry::getInstance()->getDisplayedMessage("select-character"));
}

TEST_F(SpareScreens, TheSensitivityIsStoredWhenTheFingerLetsGo) {
    stored(AppSession::MoveSensitivity)->setint(40);
    controller->showSettingsLayer();
    wait(1.5f);
    const Node* slider = find("sensitivity_slider");
    // The content size leaves out the node's own scale, so the two are multiplied to get a width
    // that finger movements can be measured in.
    const float width = slider->getContentSize().width * slider->getScale();
    // A value of 40 puts the thumb at 0.4 of the width, which is 0.1 left of the middle. Moving it
    // on by 0.35 gives 0.75, stored as 75 give or take 1.
    const Vec2 thumb = middleOf(slider) + Vec2(-0.1f * width, 0);
    run.press(thumb);
    run.move(thumb + Vec2(0.35f * width, 0), 10);
    // The finger is still down here, so the old value has to stand although the thumb has moved.
    EXPECT_EQ(stored(AppSession::MoveSensitivity)->getint(), 40);
    run.release();
    run.frame();
    EXPECT_NEAR(stored(AppSession::MoveSensitivity)->getint(), 75, 1);
}

TEST_F(SpareScreens, ATapOnAChaptersBoxOpensItsLevels) {
    stored(AppSession::UnlockedLevelPack)->setint(1);
    controller->showLevelPackSelectionLayer();
    wait(1.5f);
    const Vec2 middle(160, 240);
    // The drag starts on the same spot that is tapped afterwards, so the two differ in movement
    // alone. It brings up the second chapter, which the stored 1 has unlocked.
    swipe(middle, {-150, 0});
    EXPECT_FALSE(nodehelper::set(stage)->findchildbyclass<GameplaySelectLayer>()) << "that was a drag";
    run.tap(middle);
    wait(2);
    EXPECT_TRUE(nodehelper::set(stage)->findchildbyclass<GameplaySelectLayer>());
    EXPECT_FALSE(findTexts("Chapter 2").empty());
}

// --- Widgets ---

TEST_F(SpareScreens, CountersShowWhatTheyCount) {
    auto* score = add(new ScoreDisplay);
    score->setScore(100);
    std::vector<std::string> shown;
    for (int i = 0; i < 2; ++i) {
        // The text runs after the score in shrinking steps, first 5 and then 4 more. A call moves
        // it on even when no time has passed.
        score->update(0);
        shown.push_back(score->getText());
    }
    EXPECT_EQ(shown, (std::vector<std::string>{"5", "9"}));

    auto* box = add(new CountBox);
    box->setCountingDown(10);
    EXPECT_TRUE(box->setCount(3));
    EXPECT_EQ(box->getCount(), 7);
    // Counting down shows what is left: 10 less 3 is 7. With 12 counted the rest would be
    // negative, so it stays at 0 and the call returns false.
    EXPECT_FALSE(box->setCount(12));
    EXPECT_EQ(box->getCount(), 0);

    auto* stars = add(new StarCountWidget);
    EXPECT_TRUE(stars->setCount(2));
    // The return value tells whether the number changed, so the same 2 a second time gives false.
    EXPECT_FALSE(stars->setCount(2));
    const auto& all = stars->getChildren();
    EXPECT_EQ(std::count_if(all.begin(), all.end(), [](const auto& star) { return star->isVisible(); }), 2);
}

TEST_F(SpareScreens, ATopPanelEndsUpAsItWasLastAsked) {
    auto* panel = add(new TopPanel);
    panel->setPanelVisible(true);
    wait(0.2f);
    // The panel is told to hide 0.2 seconds after it was told to show, and the later wish must
    // win.
    panel->setPanelVisible(false);
    wait(2);
    EXPECT_FALSE(panel->isVisible());
    panel->setPanelVisible(true);
    wait(1);
    EXPECT_EQ(panel->getPositionY(), 380);
}

TEST_F(SpareScreens, RunesPayOnlyWhatIsThereAndFlyToTheirTarget) {
    auto* runes = add(new CurrencyWidget);
    runes->addCurrency(3);
    // A price of 5 with 3 at hand is refused as a whole and takes nothing; a price of 2 then
    // leaves 1.
    EXPECT_FALSE(runes->use(5, stage));
    EXPECT_EQ(runes->getCount(), 3);
    EXPECT_TRUE(runes->use(2, stage));
    EXPECT_EQ(runes->getCount(), 1);

    Node* target = nodehelper::set(Node::create())->pos({200, 200})->add(stage)->get();
    const std::size_t before = runes->getChildrenCount();
    runes->useRune(target);  // without one ready
    EXPECT_EQ(runes->getChildrenCount(), before + 2) << "one flies, the next is ready";
    // The flight is over within half a second and its node is removed, which leaves the one that
    // is ready.
    wait(0.5f);
    EXPECT_EQ(runes->getChildrenCount(), before + 1);
}

TEST_F(SpareScreens, HeartsAreAnnouncedWhileTheyCount) {
    auto* panel = engine::autoreleased(new NotificationPanel);
    panel->init();
    stage->addChild(panel);
    stage->setNotificationPanel(panel);
    auto* hearts = add(new HeartNotificationWidget);
    hearts->onHeartCountChanged(4);
    EXPECT_FALSE(panel->contains(HeartNotificationWidget::heartNotificationId));
    // Until this is set, a change in the number of hearts puts nothing on the panel, as the call
    // with 4 has just shown.
    hearts->enabled = true;
    hearts->onHeartCountChanged(3);
    EXPECT_TRUE(panel->contains(HeartNotificationWidget::heartNotificationId));

    auto* timer = engine::autoreleased(new HeartNotificationTimerWidget);
    timer->init();
    auto* row = engine::autoreleased(new HeartsNotificationCustomHandler(timer));
    // The references held here let the test read the nodes later, whatever the row does with them.
    std::vector<engine::RefPtr<Node>> nodes(5);
    for (auto& node : nodes) row->addHeart(node = Node::create());
    // With three of five hearts, index 2 is the last one at full opacity and index 3 the first
    // that is dimmed.
    row->setHeartCount(3);
    EXPECT_EQ(nodes[2]->getOpacity(), 255);
    EXPECT_EQ(nodes[3]->getOpacity(), 100);
    wait(6);
}

}  // namespace quorvel
