/*
 * Drives the widgets with simulated fingers, mouse wheel, keys and typed text, and checks what
 * they show and what they tell their listeners. Most tests put a view of 200 x 300 at (60, 90)
 * through addView, act on it through the stage's run object, and let frames pass before they look,
 * because gliding, bouncing and page turning take time. Expected sheet positions follow from one
 * rule: the inner container's y runs from view height minus sheet height, where the top shows, up
 * to 0, where the bottom shows.
 */
#include "engine/app/Director.h"
#include "engine/files/Files.h"
#include "engine/render/SpriteFrame.h"
#include "engine/scene/Label.h"
#include "engine/scene/Layer.h"
#include "engine/ui/CheckBox.h"
#include "engine/ui/LayoutFile.h"
#include "engine/ui/ListView.h"
#include "engine/ui/PageView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TextField.h"
#include "tests/Picture.h"
#include "tests/Stage.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::ElementsAre;

namespace {

constexpr const char* BUTTON = "loading/circle.png";

class UiTest : public Stage {
protected:
    // 200 x 300 units in the middle of the stage, with a sheet of twice the size.
    template <typename View>
    View* addView() {
        // On the stage the view covers x from 60 to 260 and y from 90 to 390; the touch points in
        // the tests are chosen by that.
        View* view = View::create();
        view->setContentSize({200, 300});
        view->setPosition(60, 90);
        scene->addChild(view);
        return view;
    }
    // Leaves the finger down, so that a test can look at the held state; the caller has to release
    // it. The frame after the press lets the touch begin before it moves.
    void drag(const Vec2& from, const Vec2& to, int frames) {
        run.press(from);
        run.frame();
        run.move(to, frames);
    }
};

TEST_F(UiTest, PercentAndPlaceOfASheetAgree) {
    ScrollView* view = addView<ScrollView>();
    view->setInnerContainerSize({500, 900});
    EXPECT_EQ(view->getInnerContainerPosition(), Vec2(0, -600));  // the top is what shows at first
    struct Case {
        float percent, x, y;
    };
    // The sheet can travel 300 sideways and 600 upwards, so 25 percent means x = -75 and y = -600
    // + 150 = -450. Reading the percentages back must undo the same sum.
    for (auto [percent, x, y] : {Case{0, 0, -600}, {25, -75, -450}, {100, -300, 0}}) {
        view->jumpToPercentVertical(percent);
        view->jumpToPercentHorizontal(percent);
        EXPECT_EQ(view->getInnerContainerPosition(), Vec2(x, y));
        EXPECT_FLOAT_EQ(view->getPercentVertical(), percent);
        EXPECT_FLOAT_EQ(view->getPercentHorizontal(), percent);
    }
    // From 100 percent back to the top. Half a second is over within the 31 frames that follow,
    // and the first 15 must already cover more than 60 percent of the way.
    view->scrollToPercentVertical(0, 0.5f);
    run.frames(15);
    EXPECT_GT(view->getPercentVertical(), 1);
    EXPECT_LT(view->getPercentVertical(), 40);  // most of the way lies behind it: it slows down
    run.frames(16);
    EXPECT_EQ(view->getPercentVertical(), 0);
    // A larger sheet must keep its top in view, which moves y to -700. Had y stayed at -600, the
    // view would stand at about 14 percent.
    view->setInnerContainerSize({500, 1000});
    EXPECT_EQ(view->getPercentVertical(), 0);
}

TEST_F(UiTest, AListenerHearsASheetMoveAndOnceThatItRests) {
    ScrollView* view = addView<ScrollView>();
    view->setInnerContainerSize({200, 1200});
    run.frames(3);
    std::string heard;
    // Each event adds a letter, s for a move and r for anything else, so that the string keeps
    // number and order. Set after three frames, the listener misses whatever the new view reports
    // in them.
    view->setScrollListener(
        [&](Ref*, ScrollView::EventType type) { heard += type == ScrollView::EventType::Scrolled ? 's' : 'r'; });
    // Three frames of movement give three moves. A finger that lies still gives neither a move nor
    // a rest; the rest is told only once it has gone.
    drag({160, 120}, {160, 180}, 3);
    run.frames(20);  // the finger still holds it
    EXPECT_EQ(heard, "sss");
    run.release();
    run.frames(20);
    EXPECT_EQ(heard, "sssr");
}

TEST_F(UiTest, ASheetFollowsTheFingerGlidesAndStaysWithinItsEdges) {
    ScrollView* view = addView<ScrollView>();
    view->setInnerContainerSize({200, 1200});
    // The sheet starts at 300 - 1200 = -900 and follows the finger's 120 up to -780. It is no
    // wider than the view, so the 60 sideways must have no effect.
    drag({160, 120}, {100, 240}, 10);
    EXPECT_NEAR(view->getInnerContainerPosition().y, -780, 1e-2);
    EXPECT_EQ(view->getInnerContainerPosition().x, 0);
    run.release();
    run.frames(120);
    const float rest = view->getInnerContainerPosition().y;
    // Lower bound for the glide: at least 80 units beyond the point of release. The one frame
    // further down proves that it has really stopped.
    EXPECT_GT(rest, -700);
    EXPECT_LT(rest, -400);
    run.frame();
    EXPECT_EQ(view->getInnerContainerPosition().y, rest);

    // A finger that rests before it leaves gives no push.
    drag({160, 120}, {160, 180}, 3);
    // These frames let the speed of the drag fade before the release, so the sheet ends where the
    // finger left it, 60 further on.
    run.frames(20);
    run.release();
    run.frames(60);
    EXPECT_NEAR(view->getInnerContainerPosition().y, rest + 60, 0.5f);

    // Without bounce the edge is the end; with it the sheet may be pulled beyond and comes back.
    for (bool bounces : {false, true}) {
        view->setBounceEnabled(bounces);
        // Both rounds start at the top edge, y = -900, and pull 100 further down. Only the round
        // with bounce may show a smaller y, and both must end at -900 exactly.
        view->jumpToPercentVertical(0);
        drag({160, 300}, {160, 200}, 10);
        EXPECT_EQ(view->getInnerContainerPosition().y < -900, bounces);
        run.release();
        run.frames(120);
        EXPECT_EQ(view->getInnerContainerPosition().y, -900);
    }
}

// The list takes the touches in its rectangle that nobody in front of it keeps.
TEST_F(UiTest, ADragMayBeginOnAButton) {
    std::vector<int> events;
    int behind = 0;
    TouchListener* below = TouchListener::create();
    // The comma expression counts the touch and then returns false, so this listener never claims
    // one. It thereby shows which touches get past the view.
    below->onTouchBegan = [&](Touch*, Event*) { return ++behind, false; };
    Director::get().getInput().add(below, 1);
    ScrollView* view = addView<ScrollView>();
    view->setInnerContainerSize({200, 900});
    const RefPtr<Button> button = Button::create(BUTTON);
    // The sheet of 900 starts at y = -600, so 750 on it is 150 in the view and 240 on the stage,
    // where the finger comes down.
    button->setPosition(100, 750);  // in the middle of the view
    button->setTouchListener([&](Ref*, Button::TouchEventType type) { events.push_back(int(type)); });
    view->addChild(button);

    run.tap({160, 240});
    EXPECT_THAT(events, ElementsAre(0, 2));
    drag({160, 240}, {160, 300}, 5);
    run.release();
    run.frames(60);
    EXPECT_GT(view->getInnerContainerPosition().y, -560);
    // Two events come from the tap and seven from the drag: the press, five in between, as many as
    // the drag has frames, and the cancellation. The sheet moves although the button had the touch
    // first.
    EXPECT_EQ(events.size(), 9u);
    EXPECT_EQ(events.back(), int(Button::TouchEventType::Cancelled));
    EXPECT_EQ(behind, 0);
    run.tap({20, 240});  // beside the view
    EXPECT_EQ(behind, 1);

    // A button of its own keeps its touches.
    button->removeFromParent();
    button->setPosition(160, 240);
    scene->addChild(button);
    const Vec2 place = view->getInnerContainerPosition();
    drag({160, 240}, {160, 300}, 5);
    run.release();
    run.frames(10);
    EXPECT_EQ(view->getInnerContainerPosition(), place);
    EXPECT_EQ(events.back(), int(Button::TouchEventType::Cancelled));
}

TEST_F(UiTest, AListSwitchedOffUnderAFingerComesToRest) {
    ScrollView* view = addView<ScrollView>();
    view->setInnerContainerSize({200, 900});
    view->setBounceEnabled(true);
    // The finger pulls the sheet beyond its top edge and is never released. Switching touches off
    // has to end the drag by itself, or the sheet would hang there and isScrolling would stay
    // true.
    drag({160, 300}, {160, 100}, 10);
    view->setTouchEnabled(false);
    run.frames(120);
    EXPECT_EQ(view->getInnerContainerPosition().y, -600);
    EXPECT_FALSE(view->isScrolling());
}

TEST_F(UiTest, ListsStackTheirItemsAndReportTaps) {
    ListView* list = addView<ListView>();
    list->setItemsMargin(10);
    // Each item goes in at index 0, so the order from the top is 400, 50, 100. Together with two
    // margins of 10 that makes 570.
    for (float height : {100.0f, 50.0f, 400.0f}) {
        Node* item = Node::create();
        item->setContentSize({100, height});
        // An anchor in the middle shows that the list places items by their boxes: the 100 wide
        // item sits at x = (200 - 100) / 2 = 50.
        item->setAnchorPoint({0.5f, 0.5f});
        list->insertItem(item, 0);
    }
    EXPECT_EQ(list->getInnerContainerSize(), Size(200, 570));
    EXPECT_EQ(list->getItem(0)->getBoundingBox(), Rect(50, 170, 100, 400));
    EXPECT_EQ(list->getItem(2)->getBoundingBox(), Rect(50, 0, 100, 100));
    // At the bottom the sheet's origin meets the view's, so a height on the sheet is found on the
    // stage by adding 90, as the taps below do.
    list->jumpToPercentVertical(100);

    std::vector<int> tapped;
    list->setEventListener([&](Ref*, ListView::EventType type) {
        if (type == ListView::EventType::ItemReleased) tapped.push_back(list->getSelectedIndex());
    });
    // Item 0 covers 170 to 570 and item 1 covers 110 to 160. 105 lies in the gap, and a drag of 30
    // scrolls, so neither of these reports an item.
    run.tap({160, 90 + 270});
    run.tap({160, 90 + 130});
    run.tap({160, 90 + 105});  // between two
    drag({160, 90 + 180}, {160, 90 + 150}, 3);
    run.release();
    run.frame();
    EXPECT_THAT(tapped, ElementsAre(0, 1));
}

TEST_F(UiTest, PagesTurnOneByOne) {
    PageView* pages = addView<PageView>();
    int turns = 0;
    pages->setEventListener([&](Ref*, PageView::EventType) { ++turns; });
    for (int i = 0; i < 3; ++i) {
        Node* page = Node::create();
        page->setContentSize({100, 100});
        pages->addPage(page);
    }
    // A page slot is as large as the view, and the page is centred in it: x = 200 + (200 - 100) /
    // 2, y = (300 - 100) / 2.
    EXPECT_EQ(pages->getPages()[1]->getBoundingBox(), Rect(250, 100, 100, 100));
    struct Case {
        const char* what;
        float way;
        int frames, page;
    };
    // The cases build on one another, each starting from the page where the former ended. The same
    // 40 units turn the page when done in 3 frames but not in 60, so speed counts as well as
    // distance.
    for (auto [what, way, frames, page] : {Case{"far enough", -60, 60, 1},
                                           {"too little", -40, 60, 1},
                                           {"flung", -40, 3, 2},
                                           {"past the end", -100, 10, 2},
                                           {"back", 120, 30, 1}}) {
        drag({160, 240}, {160 + way, 240}, frames);
        run.release();
        run.frames(60);
        EXPECT_EQ(pages->getCurrentPageIndex(), page) << what;
        EXPECT_EQ(pages->getInnerContainerPosition().x, -200.0f * float(page)) << what;
    }
    // Only real changes are told: 0 to 1, 1 to 2 and 2 to 1. The drags that sprang back add
    // nothing.
    EXPECT_EQ(turns, 3);
    pages->scrollToPage(-5);
    EXPECT_EQ(pages->getCurrentPageIndex(), 0);
}

TEST_F(UiTest, TheWheelMovesTheSheetBelowTheMouse) {
    // The 30 frames let the movement finish before a test looks at the position.
    const auto roll = [this](const Vec2& notches, const Vec2& at = {160, 240}) {
        InputDispatcher::get().dispatch(MouseEvent::create(at, notches));
        run.frames(30);
    };
    ScrollView* list = addView<ScrollView>();
    list->setInnerContainerSize({200, 900});
    // One notch is worth 60 units, so two lead from -600 to -480. A hundred the other way stop at
    // the edge.
    roll({0, -2});
    EXPECT_FLOAT_EQ(list->getInnerContainerPosition().y, -480);  // it was at -600
    roll({0, 100});
    EXPECT_FLOAT_EQ(list->getPercentVertical(), 0);
    roll({0, -1}, {160, 40});
    EXPECT_FLOAT_EQ(list->getPercentVertical(), 0) << "the mouse is beside it";

    // A screen in front keeps the wheel from what lies behind, though not from a list of its own.
    Layer* cover = Layer::create();
    cover->setContentSize({320, 480});
    scene->addChild(cover);
    TouchListener* all = TouchListener::create();
    // This listener claims every touch and keeps it from others; the wheel is expected to respect
    // that too, although it isn't a touch.
    all->setSwallowTouches(true);
    all->onTouchBegan = [](Touch*, Event*) { return true; };
    InputDispatcher::get().add(all, cover);
    roll({0, -1});
    EXPECT_FLOAT_EQ(list->getPercentVertical(), 0);

    // Added after the cover and therefore in front of it. It has to hear the wheel while the list
    // behind the cover stays at its top.
    PageView* pages = addView<PageView>();
    for (int i = 0; i < 3; ++i) pages->addPage(Layer::create());
    // The pages lie side by side, yet a vertical notch turns them as well. The third roll is
    // already at the last page and must not go further.
    for (const auto& [notches, page] :
         {std::pair(Vec2(0, -1), 1), {Vec2(1, 0), 2}, {Vec2(0, -1), 2}, {Vec2(0, 1), 1}}) {
        roll(notches);
        EXPECT_EQ(pages->getCurrentPageIndex(), page);
    }
    EXPECT_FLOAT_EQ(list->getPercentVertical(), 0);
}

TEST_F(UiTest, ASliderTellsOnlyWhatAFingerDoes) {
    Texture* track = Texture::createEmpty(400, 20);
    Texture* thumb = Texture::createEmpty(60, 60);
    auto& frames = SpriteFrameCache::get();
    frames.add(SpriteFrame::create(track, Rect({}, track->getContentSize())), "track");
    frames.add(SpriteFrame::create(thumb, Rect({}, thumb->getContentSize())), "thumb");
    Slider* slider = Slider::create("track", "track", "thumb");
    slider->setPosition(160, 240);
    slider->setScale(0.5f);
    scene->addChild(slider);
    std::vector<int> told;
    std::string drags;
    slider->setOnChanged([&](int percent) { told.push_back(percent); });
    slider->setOnDragBegan([&] { drags += "("; });
    slider->setOnDragEnded([&] { drags += ")"; });
    // Set by the program, so no listener may hear of it. The track of 400 pixels is 200 units
    // wide, which puts 30 percent at 60.
    slider->setPercent(30);
    EXPECT_FLOAT_EQ(slider->getThumb()->getPositionX(), 60);
    EXPECT_FLOAT_EQ(slider->getProgress()->getContentSize().width, 60);

    run.tap({140, 240});  // there already
    // Scaled by half, the track covers x from 110 to 210 on the stage, so percent is x - 110.
    // Three steps of 15 give 45, 60 and 75, and the move to 300 is held at 100.
    drag({140, 240}, {185, 300}, 3);
    run.move({300, 300});
    run.release();
    run.tap({160, 260});  // above it
    EXPECT_THAT(told, ElementsAre(45, 60, 75, 100));
    // The tap that changed nothing still counts as a drag with a beginning and an end; the one
    // above the slider doesn't count at all.
    EXPECT_EQ(drags, "()()");
}

TEST_F(UiTest, ABoxIsTickedByTaps) {
    CheckBox* box = CheckBox::create(BUTTON, "loading/smallDiamond.png");
    box->setPosition(160, 240);
    scene->addChild(box);
    std::vector<bool> told;
    box->setOnChanged([&](bool selected) { told.push_back(selected); });
    // Like the slider, the box keeps quiet about changes made by the program. The first tap
    // unticks it, the drag that ends elsewhere changes nothing, and the last tap ticks it again.
    box->setSelected(true);
    run.tap({160, 240});
    drag({160, 240}, {300, 240}, 2);
    run.release();
    run.tap({160, 240});
    EXPECT_THAT(told, ElementsAre(false, true));
    box->setEnabled(false);
    run.tap({160, 240});
    EXPECT_TRUE(box->isSelected());
}

// Writes up to three letters, and only while it may.
TEST_F(UiTest, ATextIsWritten) {
    struct AtMostThree : TextFieldDelegate {
        bool onDetachFromKeyboard(TextField*) override { return ++closed, false; }
        bool onInsertTextRequest(TextField* field, const std::string& text, std::size_t) override {
            // Returning true refuses the text. The size is in bytes: "ab" has 2, so "ü" still gets
            // in and makes it 4, after which "c" is turned away. The line break is exempt, since
            // Enter has to get through to close the field.
            return field->getText().size() >= 3 && text != "\n";
        }
        int closed = 0;
    } delegate;
    TextField* field = TextField::create("Name", "fonts/GameSans-Bold.ttf", 16);
    field->setPosition(160, 240);
    field->setDelegate(&delegate);
    scene->addChild(field);
    int keys = 0;
    KeyListener* listener = KeyListener::create();
    listener->onKeyPressed = [&](int, Event*) { ++keys; };
    Director::get().getInput().add(listener, 1);

    run.type("x");
    run.frame();
    EXPECT_EQ(field->getText(), "");
    // While nothing is written the field shows its placeholder, and the length is that of "Name".
    EXPECT_EQ(field->getStringLength(), 4);
    field->attachToKeyboard();
    for (const char* text : {"a", "b", "ü"}) run.type(text);
    run.key(int(KeyCode::A));
    run.frame();
    EXPECT_EQ(field->getString(), "abü");
    run.type("c");
    // Has to remove the whole "ü", both of its bytes; taking only one would leave broken UTF-8.
    run.key(int(KeyCode::Backspace));
    run.frame();
    EXPECT_EQ(field->getText(), "ab");
    // While the field is attached, key presses don't reach other listeners. After Enter the next
    // one does, and it no longer concerns the field.
    EXPECT_EQ(keys, 0);
    run.key(int(KeyCode::Enter));
    run.key(int(KeyCode::A));
    run.frame();
    EXPECT_FALSE(field->isAttachedToKeyboard());
    EXPECT_EQ(field->getText(), "ab");
    EXPECT_EQ(std::pair(delegate.closed, keys), std::pair(1, 1));
    field->attachToKeyboard();
    // Removed while it is still attached: the keyboard must not keep a receiver that has left the
    // scene.
    field->removeFromParent();
    EXPECT_EQ(TextInput::receiver(), nullptr);
}

TEST_F(UiTest, PanelsAreReadFromText) {
    run.allowError("broken.layout:");
    // Three things must drop out: the unknown "slyder" with the node nested in it, the first
    // "tick", whose scale lacks a number, and "second", which isn't part of the panel. That leaves
    // "back" and the complete "tick", two children.
    Files::get().writeText("broken.layout", R"(# a panel
node panel size 320 150 anchor 0.5 0
    box back loading/circle.png size 300 140 color 102030
        label title fonts/GameSans-Bold.ttf 18 "Two words" at 10 20 # in the box
    slyder wrong a b c
        node lost
    checkbox tick loading/circle.png loading/smallDiamond.png z -1 scale
    checkbox tick loading/circle.png loading/smallDiamond.png z -1 scale 2
node second
)");
    Node* panel = layoutfile::load("broken.layout");
    ASSERT_TRUE(panel);
    EXPECT_EQ(panel->getAnchorPoint(), Vec2(0.5f, 0));
    EXPECT_EQ(panel->getChildrenCount(), 2u);
    Node* back = panel->getChildByName("back");
    ASSERT_TRUE(back);
    EXPECT_EQ(back->getColor(), ColorRgb(0x10, 0x20, 0x30));
    EXPECT_EQ(dynamic_cast<Label&>(*back->getChildByName("title")).getString(), "Two words");
    EXPECT_EQ(dynamic_cast<CheckBox&>(*panel->getChildByName("tick")).getLocalZOrder(), -1);
    EXPECT_EQ(run.errors().size(), 0u);
    run.allowError("nothing.layout");
    EXPECT_EQ(layoutfile::load("nothing.layout"), nullptr);
}

// A list flung by a finger that came down on one of its buttons: on the way, and at rest.
TEST_F(UiTest, AFlungListLooksRight) {
    scene->addChild(ColorLayer::create({235, 235, 235, 255}));
    ListView* list = addView<ListView>();
    list->setBackgroundColor({70, 110, 140, 255});
    list->setItemsMargin(4);
    for (int i = 0; i < 16; ++i) {
        // Each row has its own green, up to 120 + 15 * 8 = 240, which still fits a colour channel.
        // Rows in the wrong place thus show in the picture.
        ColorLayer* row = ColorLayer::create({200, 120 + i * 8, 90, 255}, 180, 40);
        Button* button = Button::create(BUTTON);
        button->setScale(30 / button->getContentSize().width);
        button->setPosition(25, 20);
        row->addChild(button);
        Label* label = Label::create("Level " + std::to_string(i + 1), "fonts/GameSans-Bold.ttf", 18);
        label->setPosition(110, 20);
        row->addChild(label);
        list->pushBackItem(row);
    }
    // Comes down on the button of the sixth row: the sheet of 16 * 40 + 15 * 4 = 700 stands at
    // -400, so stage height 150 is 460 on it, the middle of that row.
    drag({95, 150}, {100, 260}, 8);
    run.release();
    expectPicture(run.picture(), "list-halfway");
    run.frames(120);
    expectPicture(run.picture(), "list-at-rest");
}

}  // namespace
