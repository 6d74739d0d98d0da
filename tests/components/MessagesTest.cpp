/*
 * Puts message boxes on a small stage and checks which may stand together, how they come in and
 * go, and what taps do to them. A box is made with an id as its name, gets its text and buttons,
 * and goes through show(), which initialises it and hands it to the registry. The registry places
 * boxes by that name and forgets one as soon as it is closed, while the tests give the box time to
 * roll out of sight. Buttons and speech bubbles are tested beside them.
 */
#include "common/model/modal/MessageRegistry.h"
#include "common/view/MessageRectangleLayer.h"
#include "common/view/buttons/ExtrudedButton.h"
#include "common/view/speech/SpeechLabel.h"
#include "engine/files/Files.h"
#include "engine/render/SpriteFrame.h"
#include "engine/scene/Sprite.h"
#include "muvex/model/events/EventScheduler.h"
#include "muvex/utils/TimerUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/utils/stringhelper.h"
#include "tests/Picture.h"
#include "tests/muvex/MeasuredStage.h"

#include <gmock/gmock.h>

using namespace muvex;
using common::ButtonType;
using common::MessageRectangleLayer;
using common::modal::DisplayBuilder;
using common::modal::MessageRegistry;
using engine::Node;
using engine::Vec2;
using testing::ElementsAre;

namespace {

using Names = std::vector<std::string>;

struct MessagesTest : MeasuredStage {
    explicit MessagesTest(engine::Run::Settings settings = {}) : MeasuredStage(std::move(settings)) {
        engine::Files::get().setSearchPaths({"quorvel"});
        engine::SpriteFrameCache::get().addSheet("spritesheets/illustrator0.plist");
        nodehelper::defaultscale9def("scale9Medium.png", 1 / 3.0f);
        nodehelper::defaultscale9def("small", "scale9Small.png", 1 / 3.0f);
        stringhelper::load("en");
        registry = MessageRegistry::getInstance();
    }
    void TearDown() override {
        registry->hideAll();
        Stage::TearDown();
    }

    static MessageRectangleLayer* make(const std::string& id) {
        auto* message = autoreleased(new MessageRectangleLayer);
        message->setName(id);
        return message;
    }
    MessageRectangleLayer* show(MessageRectangleLayer* message, float vertical = 0.5f, bool staysOpen = true) {
        // As init() is called here, the tests add text and buttons before show().
        message->init();
        const AtomicRef<DisplayBuilder*> builder = autoreleased(new DisplayBuilder);
        builder->message = message;
        builder->verticalPosition = vertical;
        builder->disableRolloutTouch = staysOpen;
        registry->display(*builder);
        return message;
    }
    // The messages on screen from bottom to top, after showing these one after the other.
    Names stackOf(const Names& ids) {
        // This empties the list at once, so boxes that are on their way out don't turn up among
        // the names.
        registry->hideAll();
        for (const std::string& id : ids) show(make(id));
        Names names;
        for (const auto& message : registry->getAllDisplayedMessages()) names.push_back(message->getName());
        return names;
    }

    EventScheduler scheduler;
    MessageRegistry* registry = nullptr;
};

struct NarrowPhone : MessagesTest {
    NarrowPhone() : MessagesTest({.width = 432, .height = 960}) {}
};

}  // namespace

TEST_F(MessagesTest, EachMessageFindsItsPlaceAmongTheOthers) {
    // These two have fixed places, 300 and 301, whichever is shown first.
    EXPECT_THAT(stackOf({"pause", "game-over"}), ElementsAre("game-over", "pause"));
    EXPECT_EQ(registry->getDisplayedMessage("game-over")->getLocalZOrder(), 300);
    EXPECT_EQ(registry->getDisplayedMessage("pause")->getLocalZOrder(), 301);
    EXPECT_THAT(stackOf({"game-over", "pause"}), ElementsAre("game-over", "pause"));
    // A newcomer may also take the place of the one before: "help" goes when "language" comes.
    EXPECT_THAT(stackOf({"help", "language"}), ElementsAre("language"));
    EXPECT_THAT(stackOf({"like-a-hint", "tutorial-wall-bounce-hint"}), ElementsAre("tutorial-wall-bounce-hint"));
    EXPECT_THAT(stackOf({"sensitivity", "loading", "hint"}), ElementsAre("sensitivity", "loading", "hint"));
    EXPECT_THAT(stackOf({"nobody's"}), ElementsAre("nobody's")) << "the first one needs no rule";

    run.allowError("MessageRegistry function:display");
    // Here the newcomer is refused with an error and the box on screen stays. canDiplay() gives
    // the same answer without trying.
    EXPECT_THAT(stackOf({"help", "pause"}), ElementsAre("help"));
    EXPECT_FALSE(registry->canDiplay("pause"));
    EXPECT_TRUE(registry->canDiplay("language"));
}

TEST_F(MessagesTest, AMessageRollsInAndAsksOnce) {
    int answers = 0;
    const AtomicRef<MessageRectangleLayer*> message = make("custom-modal");
    message->setMessage("Really?", "All stars of this level will be gone. You can win them again.");
    message->addButton(ButtonType::YES, [&] { ++answers; });
    message->addButton(ButtonType::NO, nullptr);
    show(message);
    wait(1.5f);
    EXPECT_NEAR(middleOf(message).x, 160, 0.1f);
    EXPECT_NEAR(middleOf(message).y, 240, 0.1f);
    expectPicture(run.picture(), "message");

    run.tap({160, 20});
    wait(0.02f);
    EXPECT_TRUE(message->getParent()) << "it only shakes";
    // The shaking has to end first, as the next tap is aimed from the box's position.
    wait(1);
    // The position is the box's lower left corner, so the button lies 50 to the right and 22.5 up.
    const Vec2 yes = message->getPosition() + Vec2(50, 22.5f);
    run.tap(yes);
    // The second tap comes when the box has already been answered and must not count.
    run.tap(yes);
    EXPECT_EQ(answers, 1);
    EXPECT_EQ(registry->getDisplayedMessage("custom-modal"), nullptr);
    wait(1.5f);
    EXPECT_FALSE(message->getParent());
    expectPicture(run.picture(), "message-gone");
}

TEST_F(MessagesTest, ThePauseButtonLeavesTheBoxOpen) {
    int presses = 0;
    MessageRectangleLayer* message = make("loading");
    message->setMessage("", "One moment, please");
    message->setDim(0);
    message->addButton(ButtonType::PAUSE, [&] { ++presses; });
    show(message, 0);
    wait(0.6f);
    EXPECT_NEAR(message->getPositionY(), 10, 0.1f) << "at the lower edge";
    expectPicture(run.picture(), "message-pause");
    // Half the width finds the single button in the middle. The second tap counts as well, since
    // this kind of button doesn't close the box.
    for (int i = 0; i < 2; ++i) run.tap(message->getPosition() + Vec2(message->getContentSize().width / 2, 22.5f));
    EXPECT_EQ(presses, 2);
    EXPECT_TRUE(registry->getDisplayedMessage("loading"));
}

TEST_F(MessagesTest, ADimmedBoxLeavesNothingBehind) {
    // Whatever dims the scene must go too, also when the box is removed without asking the
    // registry.
    const std::size_t before = scene->getChildren().size();
    for (const bool takenAway : {false, true}) {
        MessageRectangleLayer* message = show(make("hint"));
        wait(0.6f);
        takenAway ? message->removeFromParent() : void(registry->hide("hint"));
        wait(1.2f);
        EXPECT_EQ(scene->getChildren().size(), before) << takenAway;
    }
}

TEST_F(MessagesTest, PlayGoesOnAroundAMessageThatComesIn) {
    int presses = 0;
    Node* button = common::ExtrudedButton::create({40, 40}, 30, {[&] { ++presses; }, {}});
    nodehelper::set(button)->pos({160, 440})->add(scene);
    for (const bool staysOpen : {true, false}) {
        presses = 0;
        registry->hideAll();
        show(make("hint"), 0.5f, staysOpen);
        // The box is still coming in and the tap lies outside it. With either setting the tap must
        // get through to the button.
        wait(0.1f);
        run.tap({160, 440});
        EXPECT_EQ(presses, 1) << staysOpen;
    }
}

TEST_F(MessagesTest, ATapBetweenTwoButtonsPressesOne) {
    int presses = 0;
    // The buttons are 40 wide, so their edges meet at x = 120. The first tap falls on that edge,
    // and as touches aren't swallowed, both buttons may hear of it. Three taps must still make
    // three presses.
    for (const float x : {100.0f, 140.0f}) {
        buttonhelper::helper()->donotswallowtouches();  // as in a box that can be dragged
        Node* button = common::ExtrudedButton::create({40, 40}, 30, {[&] { ++presses; }, {}});
        nodehelper::set(button)->pos({x, 100})->add(scene);
    }
    for (const float x : {120.0f, 100.0f, 140.0f}) run.tap({x, 100});
    EXPECT_EQ(presses, 3);
}

TEST_F(MessagesTest, ABoxThatIsTakenAwayLeavesTheStack) {
    MessageRectangleLayer* message = show(make("hint"));
    EXPECT_EQ(message->getContentSize().width, 256);
    EXPECT_EQ(message->getContentSize().height, 137.5f) << "without buttons";
    wait(1);
    // hide() isn't called here, so the registry has to learn of the removal by itself.
    message->removeFromParent();
    EXPECT_EQ(registry->getDisplayedMessage("hint"), nullptr);
}

TEST_F(NarrowPhone, AMessageStandsInTheMiddleOfWhatCanBeSeen) {
    MessageRectangleLayer* message = show(make("hint"));
    wait(1);
    EXPECT_NEAR(middleOf(message).x, 160, 0.1f);
    // The left edge must be in view too, or a box that is centred but too wide would pass.
    EXPECT_GT(message->getPositionX(), nodehelper::vr.getMinX());
}

TEST_F(MessagesTest, BubblesFitWhatTheySay) {
    primitivehelper::newprimitive()->fillcolor(colorhelper::from(0xB7DAE8));
    primitivehelper::helper()->drawfillsquare({0, 0, 320, 480})->add(scene);
    float y = 400;
    for (const char* text : {"Hi!", "A somewhat longer line"}) {
        auto* bubble = autoreleased(new common::SpeechLabel);
        bubble->initWithText(text);
        nodehelper::set(bubble)->add(scene)->pos({160, y})->scale(2);
        y -= 100;
    }
    // The two texts stand at 400 and 300, which leaves y at 200 for the bubble with the image.
    auto* bubble = autoreleased(new common::SpeechLabel);
    bubble->initWithImage("bulb.png");
    nodehelper::set(bubble)->add(scene)->pos({160, y})->scale(2);
    bubble->runBobbingAction();
    wait(0.5f);
    // Half a second into the bobbing it is 5 higher than it was placed, at 205.
    EXPECT_NEAR(bubble->getPositionY(), y + 5, 0.5f);
    expectPicture(run.picture(), "speech-bubbles");
}
