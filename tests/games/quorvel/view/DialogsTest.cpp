/*
 * Opens the game's panels and watches the registry's stack of messages, whether the board goes on
 * playing, what is stored and what can be read. Dialogs keeps the shared steps: show and hide wait
 * until a panel has rolled in or out, stack gives the names in their order, and textsOn collects
 * the labels of one message. Touches go through run at places on the screen, so a test lets a
 * panel settle before it looks up a button and taps it.
 */
#include "engine/scene/Label.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/view/widgets/Button.h"
#include "quorvel/controller/hints/HintManager.h"
#include "quorvel/controller/lessons/QrvGameLevel.h"
#include "quorvel/model/levels/BoardGameLevelDefinition.h"
#include "quorvel/view/boxes/ModalFocusMessageLayer.h"
#include "quorvel/view/boxes/Panel.h"
#include "tests/Picture.h"
#include "tests/games/quorvel/PlayingBoard.h"

#include <gmock/gmock.h>

namespace quorvel {
namespace {

using engine::Node;
using engine::Vec2;
using modal::MessageRegistry;
using muvex::audiohelper;
using muvex::buttonhelper;
using muvex::nodehelper;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::IsSupersetOf;
using testing::Not;
using Names = std::vector<std::string>;

// Long enough for a panel to roll in or out. After a shorter wait, buttons would be looked up at
// places they are still leaving.
constexpr float ROLL_SECONDS = 0.6f;

struct Dialogs : PlayingBoard {
    MessageRegistry* registry = MessageRegistry::getInstance();

    void show(const char* id) {
        Panel panel(id);
        panel.open(id);
        wait(ROLL_SECONDS);
    }
    void hide(const char* id) {
        registry->hide(id);
        wait(ROLL_SECONDS);
    }
    // From bottom to top.
    Names stack() const {
        Names names;
        for (const auto& message : registry->getAllDisplayedMessages()) names.push_back(message->getName());
        return names;
    }
    // Starts from an empty stack, so the answer depends on the given ids and their order.
    Names stackOf(const Names& ids) {
        registry->hideAll();
        for (const std::string& id : ids) show(id.c_str());
        return stack();
    }

    Vec2 placeOf(const std::string& name) { return middleOf(find(name)); }
    // What can be read on a message.
    Names textsOn(const char* id) {
        Names texts;
        nodehelper::enumerateChildren(registry->getDisplayedMessage(id), [&](Node* node) {
            if (auto* label = dynamic_cast<engine::Label*>(node)) texts.push_back(label->getString());
            return true;
        });
        return texts;
    }
};

}  // namespace

// --- Which messages go together ---

TEST_F(Dialogs, MessagesAboutALevelComeAndGoWithIt) {
    // The game-over message slips below pause although it is opened later, whereas the other two
    // land on top in the order of opening.
    EXPECT_THAT(stackOf({"pause", "game-over", "hint-options", "reward"}),
                ElementsAre("game-over", "pause", "hint-options", "reward"));
    muvex::EventDispatcher::dispatchEvent(QrvEvent::ON_LEVEL_UNLOADED);
    EXPECT_THAT(stack(), ElementsAre("pause", "hint-options", "reward"));
    EXPECT_THAT(stackOf({"call-for-action"}), ElementsAre("call-for-action"));
    muvex::EventDispatcher::dispatchEvent(QrvEvent::ON_LEVEL_UNLOADED);
    EXPECT_THAT(stack(), IsEmpty());

    EXPECT_THAT(stackOf({"tutorial-one-more", "pause"}), ElementsAre("tutorial-one-more", "pause"));
    muvex::EventDispatcher::dispatchEvent(QrvEvent::ON_LEVEL_COMPLETE);
    EXPECT_THAT(stack(), ElementsAre("pause")) << "it is won";

    // Without a level, the solving and game-over messages are refused, while pause and
    // call-for-action may still come.
    lifecycle->setState(QRVGameplayLifecycleManager::State::None);
    EXPECT_FALSE(registry->canDiplay("solving", true));
    EXPECT_FALSE(registry->canDiplay("game-over", true));
    EXPECT_TRUE(registry->canDiplay("pause", true));
    EXPECT_TRUE(registry->canDiplay("call-for-action", true));
}

TEST_F(Dialogs, ARefusedMessageLeavesPlayAlone) {
    Panel hint("side-drop-hint");
    // Play goes on under this one, so if the board stood still below, the refused box would be the
    // cause.
    hint.keepPlayGoing();
    hint.open("");

    run.allowError("MessageRegistry function:display");
    Panel refused("like-a-hint");
    int told = 0;
    // The listener has to be there before open, as a refused message ends within that call.
    muvex::layerhelper::set(refused.box)->addrolloutlistener([&] { ++told; });
    refused.open("");
    EXPECT_THAT(stack(), ElementsAre("side-drop-hint"));
    EXPECT_TRUE(board->isUpdateEnabled());
    EXPECT_EQ(told, 1) << "who waits for its end hears at once";
    show("custom-modal");
    hide("custom-modal");
    EXPECT_EQ(told, 1) << "and not about another message";
}

TEST_F(Dialogs, PlayStandsStillUntilTheLastPanelHasGone) {
    controller->showPauseLayer(PauseContext::Play);
    wait(ROLL_SECONDS);
    EXPECT_FALSE(board->isUpdateEnabled());
    controller->showSensitivityLayer();
    wait(ROLL_SECONDS);
    hide("sensitivity");
    EXPECT_FALSE(board->isUpdateEnabled()) << "the pause screen is still there";

    controller->showHelpLayer();
    wait(ROLL_SECONDS);
    // Language replaces help but not pause, so two panels are left. Closing the lower one first
    // shows that play waits for the last to go, whichever it is.
    controller->showLanguageLayer();  // takes its place
    EXPECT_THAT(stack(), ElementsAre("pause", "language"));
    hide("pause");
    EXPECT_FALSE(board->isUpdateEnabled());
    hide("language");
    EXPECT_TRUE(board->isUpdateEnabled());
}

// --- Touches ---

TEST_F(Dialogs, APanelAnswersAFinger) {
    // Music has to be on at first, or the first tap would switch it on instead of off.
    stored(AppSession::MusicEnabled)->setbool(true);
    controller->showPauseLayer(PauseContext::Play);
    wait(ROLL_SECONDS);
    const Vec2 music = placeOf("music_btn");
    Node* icon = find("music_btn")->getChildByName("icon");
    EXPECT_EQ(icon->getOpacity(), 255);
    run.tap(music);
    EXPECT_TRUE(audiohelper::ismusicmuted());
    EXPECT_FALSE(stored(AppSession::MusicEnabled)->getbool());
    EXPECT_LT(icon->getOpacity(), 80);
    run.tap(music);
    EXPECT_FALSE(audiohelper::ismusicmuted());
    EXPECT_EQ(icon->getOpacity(), 255);

    // A finger that comes down on a button and moves on drags the panel.
    MessageRectangleLayer* panel = registry->getDisplayedMessage("pause");
    const float y = panel->getPositionY();
    run.press(music);
    // Moving 60 down in 10 steps drags the panel by more than 20 and turns the press into a drag,
    // so the button doesn't fire.
    run.move(music - Vec2(0, 60), 10);
    EXPECT_LT(panel->getPositionY(), y - 20);
    EXPECT_FALSE(audiohelper::ismusicmuted());
    run.move(music - Vec2(0, 250), 10);
    run.release();
    run.frames(2);
    EXPECT_THAT(stack(), IsEmpty());
    EXPECT_TRUE(board->isUpdateEnabled());

    wait(ROLL_SECONDS);
    controller->showPauseLayer(PauseContext::Play);
    wait(ROLL_SECONDS);
    run.tap({160, 460});
    EXPECT_THAT(stack(), IsEmpty()) << "a tap beside it closes it, too";
}

TEST_F(Dialogs, TheSliderSetsTheSensitivity) {
    controller->showSensitivityLayer();
    wait(ROLL_SECONDS);
    MessageRectangleLayer* panel = registry->getDisplayedMessage("sensitivity");
    const Vec2 middle = panel->getPosition() + panel->getCenterContainerPoint();
    // The finger starts 50 left of the middle and ends 140 right of it, which stores 100. It moves
    // on the slider, so it mustn't drag the panel away.
    run.press(middle - Vec2(50, 0));
    run.move(middle + Vec2(140, 0), 10);
    run.release();
    run.frames(2);
    EXPECT_EQ(stored(AppSession::MoveSensitivity)->getint(), 100);
    EXPECT_THAT(stack(), ElementsAre("sensitivity"));
}

// --- The pause screen ---

TEST_F(Dialogs, ThePauseScreenOffersWhatHelps) {
    // "Use a hint" depends on what the level offers, so the test needs a level that says yes.
    struct Offering : QrvGameLevel {
        bool showAutosolveHint() override { return true; }
    };
    struct HelpfulMode : OpenMode {
        HelpfulMode() { level_ = Kept<QrvGameLevel>(engine::autoreleased(new Offering)); }
    };
    struct Case {
        const char* what;
        int pack, level;
        PauseContext context;
        bool hints;
        Names has, hasNot;
    };
    // Pack and level count from 0 but are shown from 1, so 0 and 2 read as "Level 1-3". Nothing in
    // the loop switches the hints off again, so the cases without them have to come first.
    const Case cases[] = {
        {"the very first levels", 0, 2, PauseContext::Play, false, {"Level 1-3"}, {"Levels", "Restart", "Use a hint"}},
        {"later ones", 0, 3, PauseContext::Play, false, {"Level 1-4", "Levels", "Restart"}, {"Skip this level"}},
        {"hints", 1, 0, PauseContext::Play, true, {"Level 2-1", "Use a hint"}, {"Skip this level"}},
        {"after a loss", 1, 0, PauseContext::GameOver, true, {"Skip this level"}, {}},
        {"a level begun too early",
         1,
         1,
         PauseContext::CallForAction,
         true,
         {"Back to the last level"},
         {"Skip this level"}},
        {"a strange context", 1, 0, static_cast<PauseContext>(6), true, {"Levels"}, {"Skip this level"}},
    };
    for (const Case& each : cases) {
        model->getGameLevelId()->setPack(each.pack);
        model->getGameLevelId()->setLevel(each.level);
        model->getOrCreateGameLevelState(nullptr, true);
        const engine::RefPtr<OpenMode> helpful = engine::autoreleased(new HelpfulMode);
        if (each.hints) {
            model->getHintManager()->enable();
            stage->setGameMode(helpful);
        }
        controller->showPauseLayer(each.context);
        EXPECT_THAT(textsOn("pause"), IsSupersetOf(each.has)) << each.what;
        for (const std::string& text : each.hasNot) EXPECT_THAT(textsOn("pause"), Not(Contains(text))) << each.what;
        wait(ROLL_SECONDS);
        if (each.context == PauseContext::GameOver) expectPicture(run.picture(), "pause");
        hide("pause");
    }
    stage->setGameMode(mode);

    lifecycle->setState(QRVGameplayLifecycleManager::State::None);
    controller->showPauseLayer(PauseContext::Play);
    EXPECT_THAT(textsOn("pause"), Contains("Options"));
}

TEST_F(Dialogs, StartingOverAsksFirst) {
    // Something to lose: the 5 at the end shows that saying no has reset nothing.
    stored(AppSession::HintCount)->setint(5);
    controller->showMoreOptionsLayer(PauseContext::Play);
    wait(ROLL_SECONDS);
    run.tap(placeOf("reset_btn"));
    wait(ROLL_SECONDS);
    // The pause screen closes on a tap at this place, but a question has to stay.
    run.tap({160, 460});
    EXPECT_THAT(stack(), ElementsAre("more-options", "confirm-state-load")) << "it wants an answer";
    wait(ROLL_SECONDS);
    // The button is aimed at by its offset from the message, 50 across and 22.5 up.
    const Vec2 no = registry->getDisplayedMessage("confirm-state-load")->getPosition() + Vec2(50, 22.5f);
    run.tap(no);
    EXPECT_THAT(stack(), ElementsAre("more-options"));
    EXPECT_EQ(stored(AppSession::HintCount)->getint(), 5);
}

// --- Others ---

TEST_F(Dialogs, TheStartOfALevelShowsItsShapes) {
    auto* definition = engine::autoreleased(new BoardGameLevelDefinition);
    definition->setBoardSize(12);
    const std::pair<Points, BlockColor> shapes[] = {{{{0, 0}, {0, 1}, {0, 2}, {1, 0}}, BlockColor::Yellow},
                                                    {{{0, 0}, {1, 0}, {2, 0}, {3, 0}}, BlockColor::Purple}};
    for (const auto& [points, color] : shapes) {
        auto* shape = engine::autoreleased(new BoardStage);
        shape->points = points;
        shape->color = color;
        definition->add(shape);
    }
    model->getGameLevelId()->setLevel(6);
    // Saved under 6, the number of the level chosen above, so that the box shows these shapes.
    definition->save(6);
    auto* box = engine::autoreleased(new MessageRectangleLayer);
    box->addButton(ButtonType::Pause, [] {});
    box->addButton(ButtonType::LetsGo, [] {});
    controller->showLevelCallForActionLayer(box);
    EXPECT_TRUE(board->isUpdateEnabled()) << "play doesn't wait";
    wait(1.1f);
    expectPicture(run.picture(), "level-start");
}

TEST_F(Dialogs, StoredGamesAreListedByName) {
    std::string chosen;
    const auto choose = [&](const char* name) { return [&chosen, name] { chosen += name; }; };
    controller->showLoadFromCloudSaveSelectionLayer({{"Tablet", choose("tablet")}, {"Phone", choose("phone")}});
    wait(ROLL_SECONDS);
    MessageRectangleLayer* box = registry->getDisplayedMessage("load-from-cloud");
    EXPECT_THAT(textsOn("load-from-cloud"), IsSupersetOf({"Phone", "Tablet", "Saved games"}));
    // Phone was passed second but stands in the upper row, 20 above the middle, because the list
    // is sorted by name. The second tap must add nothing, or the answer would read "phonephone".
    const Vec2 first = box->getPosition() + box->getCenterContainerPoint() + Vec2(0, 20);
    run.tap(first);
    run.tap(first);
    EXPECT_EQ(chosen, "phone");
    EXPECT_THAT(stack(), IsEmpty());
}

TEST_F(Dialogs, FocusedNodesGoBackToWhereTheyWere) {
    Node* holder = Node::create();
    holder->setPosition(40, 30);
    stage->addChild(holder);
    Node *first = Node::create(), *second = Node::create(), *orphan = Node::create();
    first->setPosition(10, 10);
    second->setPosition(20, 20);
    holder->addChild(first, 7);
    // Held here so that it outlives its removal from the stage and can still be asked for its
    // children.
    const engine::RefPtr<Node> gone = Node::create();
    stage->addChild(gone);
    gone->addChild(second);

    // The orphan has no parent and so no place to go back to, which the layer has to bear.
    auto* layer = static_cast<ModalFocusMessageLayer*>(controller->showModalFocusMessage({first, second, orphan}));
    EXPECT_EQ(first->getParent(), layer);
    // The holder's 40, 30 and the node's 10, 10 add up to 50, 40: lifting the node onto the layer
    // mustn't move it on the screen.
    EXPECT_EQ(first->convertToWorldSpaceAR({}), Vec2(50, 40));
    EXPECT_FALSE(board->isUpdateEnabled());
    // Taken away while its child is in focus. That child must not go back to it, whereas first
    // returns to its holder with the old position and z order.
    gone->removeFromParent();
    wait(0.6f);
    // Play goes on with the click itself, while the nodes are looked at after the layer has had
    // time to leave.
    layer->getOkButton()->click();
    EXPECT_TRUE(board->isUpdateEnabled());
    wait(0.6f);
    EXPECT_EQ(first->getParent(), holder);
    EXPECT_EQ(first->getPosition(), Vec2(10, 10));
    EXPECT_EQ(first->getLocalZOrder(), 7);
    EXPECT_EQ(gone->getChildrenCount(), 0u) << "it has left the stage";
    EXPECT_EQ(controller->getGameplayOverlayLayer(), nullptr);
}

}  // namespace quorvel
