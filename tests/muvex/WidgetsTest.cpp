/*
 * Touches widgets, lets time pass and then compares positions, parents, label texts or a log that
 * the callbacks have written. buttonhelper and layerhelper work on the node that was set last, so
 * calls after set() configure that node until another is set. Many expected numbers follow from a
 * screen of 320 by 480 units with its middle at x = 160. Widgets that leave the scene by
 * themselves are held in an AtomicRef, so that they can still be asked for their parent
 * afterwards.
 */
#include "engine/files/Files.h"
#include "engine/input/InputDispatcher.h"
#include "engine/scene/Label.h"
#include "engine/scene/Layer.h"
#include "engine/scene/ParticleEmitter.h"
#include "muvex/controller/input/BackKey.h"
#include "muvex/model/events/EventScheduler.h"
#include "muvex/utils/TimerUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/view/effects/MessageEffectWidget.h"
#include "muvex/view/effects/Particle.h"
#include "muvex/view/widgets/Button.h"
#include "muvex/view/widgets/CheckBox.h"
#include "muvex/view/widgets/ContainedFollowingBox.h"
#include "muvex/view/widgets/CountingScoreBar.h"
#include "muvex/view/widgets/DotsWidgets.h"
#include "muvex/view/widgets/Labels.h"
#include "muvex/view/widgets/LoadingAnimation.h"
#include "muvex/view/widgets/ScrollItemListWidget.h"
#include "muvex/view/widgets/ScrollListWidget.h"
#include "muvex/view/widgets/TimedSwitch.h"
#include "muvex/view/widgets/popups/ModalPopup.h"
#include "tests/Picture.h"
#include "tests/muvex/MeasuredStage.h"

#include <gmock/gmock.h>

using namespace muvex;
using engine::Node;
using engine::Size;
using engine::Vec2;
using testing::ElementsAre;

namespace {

struct WidgetsTest : MeasuredStage {
    WidgetsTest() { engine::Files::get().setSearchPaths({"tests", "quorvel"}); }

    // The anchor is in the centre, so the given place is the middle of the box and a tap there
    // hits it squarely.
    Node* box(float width, float height, const Vec2& place) {
        return nodehelper::newnode()->init()->size({width, height})->centerAnchor()->pos(place)->add(scene)->get();
    }
    // Hands the widget over to the scene, so the returned plain pointer is good for as long as the
    // widget stays there. init() comes first, so that the size and place set after it are the ones
    // that last.
    template <class Widget>
    Widget* add(Widget* widget, const Size& size, const Vec2& place) {
        autoreleased(widget);
        widget->init();
        widget->setContentSize(size);
        widget->setPosition(place);
        scene->addChild(widget);
        return widget;
    }

    EventScheduler scheduler;
};

}  // namespace

// --- Buttons made of any node ---

TEST_F(WidgetsTest, AButtonMadeOfANodeDoesWhatItsOptionsSay) {
    std::string log;
    const Vec2 middle(100, 100);
    Node* once = box(60, 40, middle);
    buttonhelper::set(once);
    buttonhelper::callback([&] { log += "once "; })->disableonclick(true)->registertouch();
    run.tap(middle);
    // The second tap finds the button switched off by the first click, so the log has one entry.
    run.tap(middle);
    EXPECT_EQ(log, "once ");
    EXPECT_FALSE(buttonhelper::set(once)->isbutton());
    once->removeFromParent();

    log.clear();
    Node* node = box(60, 40, middle);
    buttonhelper::set(node);
    buttonhelper::callback([&] { log += "click "; });
    buttonhelper::helper()->settouchstartfunc([&](Node*) { log += "down "; });
    // The end function runs when the finger is lifted and also when it leaves the area or is taken
    // away, so "up" without "click" marks a press that came to nothing.
    buttonhelper::helper()->settouchendfunc([&](Node*) { log += "up "; })->registertouch();
    // Half the width is 30, and a quarter more makes 37.5, so 37 still hits. Half the height is
    // 20, which makes 25, so the slide by 29 ends outside.
    run.tap(middle + Vec2(37, 0));  // the area is a quarter larger than the node
    slide(middle, middle + Vec2(0, 29), 5);
    EXPECT_EQ(log, "down up click down up ") << "29 units down lie outside";
    log.clear();
    run.press(middle);
    run.frame();
    run.background(1);
    run.frame();
    EXPECT_EQ(log, "down up ") << "a finger taken away by the system is no click";

    // Both fingers, 18 units to either side of the middle, are on the button. 3 - first is the
    // other finger: 1 gives 2, and 2 gives 1.
    for (const int first : {1, 2}) {
        log.clear();
        run.press(middle - Vec2(18, 0), 1);
        run.press(middle + Vec2(18, 0), 2);
        run.frame();
        run.release(first);
        run.release(3 - first);
        run.frame();
        EXPECT_EQ(log, "down up click ") << "two fingers press it once, whichever is lifted first";
    }

    log.clear();
    // The new function receives the old callback and decides whether and how often it runs.
    buttonhelper::set(node)->appendCallbackToExistingButton([&](std::function<void()> before) {
        log += "twice: ";
        before();
        before();
    });
    // click() runs the callback alone; the functions for touch start and end stay silent, so no
    // "down up" is logged.
    buttonhelper::set(node)->click();
    EXPECT_EQ(log, "twice: click click ");
    buttonhelper::set(node)->setenabled(false);
    run.tap(middle);
    EXPECT_EQ(log, "twice: click click ");
}

TEST_F(WidgetsTest, OfSeveralFingersAndTheBackKeyTheFirstThatActsWins) {
    std::string log;
    const Vec2 left(80, 100), right(240, 100);
    Node* held = box(60, 40, left);
    buttonhelper::set(held);
    buttonhelper::callback([&] { log += "left "; })->registertouch();
    buttonhelper::set(box(60, 40, right));
    buttonhelper::callback([&] { log += "right "; })->registertouch();
    backkey::closes(scene, [&] { log += "key "; });
    // Holds finger 1 on the left button while act() runs. The frame in between lets the press
    // arrive first, and the one at the end delivers the release before the log is read.
    const auto during = [&](const std::function<void()>& act) {
        run.press(left, 1);
        run.frame();
        act();
        run.release(1);
        run.frame();
    };
    during([&] { run.tap(right); });
    during([&] { run.key(static_cast<int>(engine::KeyCode::Escape)); });
    // "left" is missing although its finger was lifted on the button: once the other finger or the
    // key has acted, the held press no longer counts.
    EXPECT_EQ(log, "right key ");

    log.clear();
    // Switched off in the middle of a press, the button must not leave that press pending, or the
    // taps that follow would find it in their way.
    during([&] { buttonhelper::set(held)->setenabled(false); });
    run.tap(right);
    buttonhelper::set(held)->setenabled(true);
    run.tap(left);
    EXPECT_EQ(log, "right left ") << "it never heard that the first finger was lifted";

    log.clear();
    const Vec2 header(160, 300);
    // This button has no callback. Tapping it therefore takes nothing away from the held one, and
    // "left" is logged in both rounds, whichever of the two hears of the finger first.
    buttonhelper::set(box(60, 40, header))->registertouch();
    during([&] { run.tap(header); });
    held->setLocalZOrder(1);  // the held button now hears of each finger first
    during([&] { run.tap(header); });
    EXPECT_EQ(log, "left left ") << "a button without a function does nothing that could win";
}

TEST_F(WidgetsTest, AListBehindAButtonTakesOverWhenTheFingerLeavesIt) {
    int clicks = 0, moves = 0;
    auto* behind = engine::TouchListener::create();
    behind->onTouchBegan = [](engine::Touch*, engine::Event*) { return true; };
    behind->onTouchMoved = [&](engine::Touch*, engine::Event*) { ++moves; };
    engine::InputDispatcher::get().add(behind, scene);
    buttonhelper::set(box(60, 40, {100, 100}));
    buttonhelper::callback([&] { ++clicks; })->donotswallowtouches()->stopSwallowingOnExit()->registertouch();

    run.press({100, 100});
    run.move({110, 100}, 3);
    EXPECT_EQ(moves, 0) << "still on the button";
    run.move({200, 100}, 3);
    EXPECT_GT(moves, 0);
    // The finger returns to the button before it is lifted, and still no click counts: leaving it
    // once gives the press away for good.
    run.move({100, 100}, 3);
    run.release();
    run.frame();
    EXPECT_EQ(clicks, 0);
}

// --- Panels ---

TEST_F(WidgetsTest, APanelResistsBeingPulledTooFar) {
    const AtomicRef<engine::Layer*> panel = layerhelper::newlayer()->size({200, 480})->add(scene)->getlayer();
    std::string log;
    layerhelper::set(panel)->addrolloutlistener([&] { log += "gone "; });
    // The panel starts at 320, just beyond the right edge, and rolls in by 200 units to rest at
    // 120.
    layerhelper::helper()->rollout({1, 0}, 200, 200, {});
    EXPECT_EQ(panel->getPositionX(), 320);
    wait(0.6f);
    EXPECT_FLOAT_EQ(panel->getPositionX(), 120);

    run.press({200, 100});
    run.move({190, 100}, 1);
    // The finger has now gone 16 units against the stop, from 200 to 184, and 4 * sqrt(16) = 16
    // puts the panel at 104. Moving in two steps shows that the root is taken of the whole way;
    // taken of 10 and 6 separately, it would give about 22.
    run.move({184, 100}, 1);
    EXPECT_NEAR(panel->getPositionX(), 120 - 4 * 4, 0.01f) << "four times the root of the way";
    run.release();
    wait(0.4f);
    EXPECT_NEAR(panel->getPositionX(), 120, 0.01f);

    layerhelper::set(panel)->hiderollout();
    // The second call finds the panel already on its way out and must not report again. The
    // listener hears of it at the start of that way, while the parent is lost at its end.
    layerhelper::set(panel)->hiderollout();
    EXPECT_EQ(log, "gone ");
    wait(0.3f);
    EXPECT_EQ(panel->getParent(), nullptr);
}

TEST_F(WidgetsTest, APanelLeavesOnceItIsDraggedBackAQuarterOfTheWayThatItCameIn) {
    // The limit is a quarter of the 200 units that the panel came in by, so it is 50 for each of
    // these drag distances.
    for (const float dragDistance : {200.0f, 275.0f, 900.0f}) {
        SCOPED_TRACE(dragDistance);
        const AtomicRef<engine::Layer*> panel = layerhelper::newlayer()->size({200, 480})->add(scene)->getlayer();
        layerhelper::set(panel)->rollout({1, 0}, 200, dragDistance, {});
        wait(0.6f);
        // 49 units are one short of the limit, so the panel stays where it was dropped, at 169.
        // The next 2 make 51 and send it away, which shows that drags add up instead of each
        // starting from zero.
        slide({200, 100}, {249, 100}, 5);
        wait(0.3f);
        EXPECT_NEAR(panel->getPositionX(), 120 + 49, 0.01f);
        slide({200, 100}, {202, 100}, 5);
        wait(0.3f);
        EXPECT_EQ(panel->getParent(), nullptr);
    }
}

// --- Widgets with touches of their own ---

TEST_F(WidgetsTest, ButtonsOfEachKindKnowWhereAndWhenTheyAreHit) {
    std::string log;
    auto* simple = add(new SimpleButton, {100, 50}, {160, 300});
    simple->setCallback([&] { log += "simple "; });
    // Half the width is 50, and 1.2 times that is 60, so the button reaches from 160 down to 100:
    // a tap at 101 hits and one at 99 misses. The slide then ends far outside and doesn't click
    // either.
    simple->setRadiusScale(1.2f);
    run.tap({101, 300});
    run.tap({99, 300});
    slide({160, 300}, {300, 300}, 5);
    EXPECT_EQ(log, "simple ");

    log.clear();
    // A selected button ignores taps.
    simple->setIsSelected(true);
    run.tap({160, 300});
    EXPECT_EQ(log, "");
    simple->setIsSelected(false);
    // The callback now runs at the press, and the release must not run it a second time.
    simple->clickOnPress = true;
    run.press({160, 300});
    run.frame();
    EXPECT_EQ(log, "simple ");
    run.release();
    run.frame();
    EXPECT_EQ(log, "simple ");

    log.clear();
    auto* held = add(new HoldDownButton, {50, 50}, {60, 60});
    held->setCallback([&] { log += "down "; });
    held->setReleaseCallback([&] { log += "up "; });
    // The finger is lifted far from the button, yet "up" follows: whoever starts something on
    // "down" can rely on an end.
    slide({60, 60}, {300, 60}, 5);
    EXPECT_EQ(log, "down up ");
}

TEST_F(WidgetsTest, ASwitchSlidesItsKnobAndAScoreCounts) {
    auto* check = autoreleased(new CheckBox);
    check->init("button.png", "star.png", {0, 255, 0}, {255, 0, 0}, {}, false);
    scene->addChild(check);
    const Size size = check->getContentSize();
    // The calls follow each other without a frame in between, so slides overlap, and the knob has
    // to end where the last call says.
    check->setOn(true);
    check->setOn(false);
    check->setOn(true);
    wait(0.3f);
    // The knob rests half a height from the right end: in a box of 60 by 20 that would be 60 - 10
    // = 50.
    EXPECT_NEAR(check->getChildren()[0]->getPositionX(), size.width - size.height / 2, 0.01f);
    EXPECT_EQ(check->getColor(), engine::ColorRgb(0, 255, 0));

    const AtomicRef<CountingScoreBar*> bar = autoreleased(new CountingScoreBar);
    engine::Label* label = labelhelper::newlabel(16, "")->get();
    bar->init(label);
    bar->setScore(10);
    bar->increment(5);
    bar->decrement();
    // 10 + 5 - 1 = 14, shown without a frame in between.
    EXPECT_EQ(label->getString(), "14");
}

// --- Lists ---

TEST_F(WidgetsTest, OnlyItemsNearTheMiddleExist) {
    auto* list = ScrollItemListWidget::create();
    std::vector<int> made, shown;
    list->setDirection(engine::ScrollView::Direction::Horizontal);
    list->setContentSize({300, 100});
    list->setItemCount(10);
    list->setItemSize({100, 100});
    list->setItemCacheEnabled(true);
    list->setItemCreateFunc([&](int index) {
        made.push_back(index);
        return Node::create();
    });
    // An item that goes out of sight is noted with a minus sign. Item 0 has none to show, so a 0
    // can mean either.
    list->setItemVisibilityChangedFunc([&](int index, bool visible) { shown.push_back(visible ? index : -index); });
    scene->addChild(list);
    list->build();
    // The current item stands in the middle of three places, so at the start 0 and 1 are in sight
    // and the place on the left is empty.
    EXPECT_THAT(made, ElementsAre(0, 1));

    const auto scrollTo = [&](int index) {
        shown.clear();
        // Each item is 100 units wide, so this offset brings the item with that index to the
        // middle.
        list->setInnerContainerPosition({-100.0f * static_cast<float>(index), 0});
        run.frame();
        return shown;
    };
    EXPECT_THAT(scrollTo(1), ElementsAre(2));
    // 2, 3 and 4 are in sight now. The leading 0 is item 0 leaving, and 2 isn't reported because
    // it was visible before. Items that leave are reported ahead of those that come.
    EXPECT_THAT(scrollTo(3), ElementsAre(0, -1, 3, 4));
    Node* fourth = list->getItemAtIndex(3);
    EXPECT_THAT(scrollTo(8), ElementsAre(-2, -3, -4, 7, 8, 9));
    EXPECT_EQ(list->getIndexForItem(fourth), 3) << "kept while it is out of sight";
    made.clear();
    EXPECT_THAT(scrollTo(3), ElementsAre(-7, -8, -9, 2, 3, 4));
    // With the cache on, items that come back into sight are the old nodes, so the create function
    // isn't called again.
    EXPECT_THAT(made, ElementsAre());
    EXPECT_EQ(list->getItemAtIndex(3), fourth);
    // A node that isn't an item of the list gives -1.
    EXPECT_EQ(list->getIndexForItem(scene), -1);

    // Page 50 doesn't exist, so the list goes to its last item, 9.
    list->autoScrollToPage(50, 0.1f);
    wait(0.5f);
    EXPECT_EQ(list->getCurrentItemIndex(), 9);

    // A notch upwards goes one item back, from 9 to 8 and then 7, and the one downwards leads
    // forward to 8.
    for (const int notches : {1, 1, -1}) {  // of the wheel, upwards
        engine::InputDispatcher::get().dispatch(engine::MouseEvent::create({150, 50}, {0, float(notches)}));
        wait(1);
    }
    EXPECT_EQ(list->getCurrentItemIndex(), 8);
}

TEST_F(WidgetsTest, AFingerThatSlidesFiveUnitsTapsNoItem) {
    auto* list = ScrollItemListWidget::create();
    list->setDirection(engine::ScrollView::Direction::Horizontal);
    list->setContentSize({300, 100});
    list->setItemCount(3);
    list->setItemSize({100, 100});
    list->setItemCreateFunc([](int) { return nodehelper::set(Node::create())->size({100, 100})->get(); });
    int taps = 0;
    list->setItemTouchListener([&](int, ScrollItemListWidget::TouchEvent event, engine::Touch*) {
        // Adds 1 for an ended touch and 0 for other events.
        taps += event == ScrollItemListWidget::TouchEvent::ENDED;
    });
    scene->addChild(list);
    list->build();
    // The finger moves across the direction in which the list scrolls, so it is its own way that
    // spoils the tap and not a scroll. 0 and 4 units still tap, 6 and 9 don't, which makes two.
    for (const float way : {0, 4, 6, 9}) {
        run.press({150, 50});
        run.frame();
        run.move({150, 50 + way});
        run.release();
        wait(1);
    }
    EXPECT_EQ(taps, 2);

    run.press({150, 50});
    run.frame();
    // Says that something else has acted while this finger was down, so its release must not count
    // as a tap.
    engine::Press::acted();
    run.release();
    run.frame();
    EXPECT_EQ(taps, 2) << "nor does one that is lifted behind what another finger has opened";
}

TEST_F(WidgetsTest, AHalfPageAtTheEndStaysOpenAtEveryWidth) {
    // Steps of 0.7 give widths that a float can't hold exactly, so a page border that depends on
    // rounding would show at one of them.
    for (float width = 200; width < 320; width += 0.7f) {
        ScrollListWidget* list = ScrollListWidget::create();
        list->setDirection(engine::ScrollView::Direction::Horizontal);
        list->setContentSize({width, 60});
        for (const bool half : {false, false, true}) list->registerPage(nullptr, half, nullptr);
        list->setCircleTextures(scene, "star.png", "button.png", "", {}, 0, 8);
        list->build();
        scene->addChild(list);
        list->autoScrollToPage(2);
        wait(1);
        // Two and a half pages are 2.5 widths long, and the view covers one, so scrolling ends at
        // 1.5 widths. At a width of 200 that is -300, where a full last page would stand at -400.
        EXPECT_NEAR(list->getInnerContainerPosition().x, -1.5f * width, 0.1f);
        list->removeFromParent();
    }
}

TEST_F(WidgetsTest, DotsShowThePage) {
    auto* dots = add(new DotsWidgets, {}, {160, 100});
    dots->build("star.png", "button.png", 10, 6, 7);
    // Dots of 10 with gaps of 6 stand 16 apart. The middle one of seven is at 0, so the first is
    // at -3 * 16 = -48.
    for (int i = 0; i < 7; ++i) EXPECT_NEAR(dots->getDotNode(i)->getPositionX(), -48 + 16 * i, 0.001f);
    // Seven dots of 10 and six gaps of 6 make 70 + 36 = 102.
    EXPECT_EQ(dots->getDotsWidth(), 102);
    // Dot 0 is the selected one after build(), so its texture serves as the sample for the checks
    // below.
    engine::Texture* selected = dots->getDotNode(0)->getTexture();
    dots->setSelectionIndex(3);
    EXPECT_EQ(dots->getDotNode(3)->getTexture(), selected);
    EXPECT_NE(dots->getDotNode(0)->getTexture(), selected);
    // An index beyond the last dot takes the mark off dot 3 and does no other harm here.
    dots->setSelectionIndex(30);
    EXPECT_NE(dots->getDotNode(3)->getTexture(), selected);
}

// --- What stands beside something else ---

TEST_F(WidgetsTest, AFollowingBoxStaysWhollyInside) {
    Node* target = box(1, 1, {});
    auto* follower = add(new ContainedFollowingBox, {}, {});
    // The box is 40 by 20, keeps 50 units to the side or 30 above its target, and has to stay
    // within the screen.
    follower->init(target, {40, 20}, {50, 30}, {0, 0, 320, 480});
    const auto restingPlace = [&](const Vec2& place) {
        target->setPosition(place);
        wait(2);
        const Vec2 at = follower->getPosition();
        return std::vector{std::round(at.x), std::round(at.y)};
    };
    EXPECT_THAT(restingPlace({160, 240}), ElementsAre(160, 270)) << "above";
    // Above, the middle would be at 480 and the upper edge at 490, which is outside, so the box
    // moves 50 units to the right instead: 160 + 50 = 210.
    EXPECT_THAT(restingPlace({160, 450}), ElementsAre(210, 450)) << "to the right";
    // The target itself is off the screen here, so the box stops with its edges at the screen's:
    // 320 - 20 = 300 and 480 - 10 = 470.
    EXPECT_THAT(restingPlace({400, 600}), ElementsAre(300, 470)) << "in the corner";
}

TEST_F(WidgetsTest, ABubblePointsAtItsTargetAndLeavesWithIt) {
    Widgets::init();
    const AtomicRef<Node*> target = spritehelper::newsprite("star.png")->pos({160, 240})->add(scene)->get();
    const AtomicRef<ModalPopup*> popup = autoreleased(new ModalPopup);
    popup->registerSide(ModalPopup::Side::above, {0, 70});
    popup->registerSide(ModalPopup::Side::below, {0, -70});
    popup->init(target, {100, 40}, "Here");
    scene->addChild(popup);
    wait(2);
    EXPECT_NEAR(popup->getPositionY(), 310, 0.1f);
    expectPicture(run.picture(), "bubble");
    // Above, the bubble would stand at 530, over the top of the screen, so the other side is used:
    // 460 - 70 = 390. It is also moved in from 20 to 60, which leaves the left edge of its 100
    // units at 10.
    target->setPosition(20, 460);
    wait(2);
    EXPECT_NEAR(popup->getPositionY(), 390, 0.1f) << "there is no room above";
    EXPECT_NEAR(popup->getPositionX(), 60, 0.1f) << "and none to the left";
    // The AtomicRef keeps the target alive, so it is the loss of its parent, not its end, that
    // makes the bubble leave.
    target->removeFromParent();
    wait(0.5f);
    EXPECT_EQ(popup->getParent(), nullptr);
    Widgets::destroy();
}

// --- What comes and goes ---

TEST_F(WidgetsTest, MessagesComeOneAfterTheOther) {
    // The font doesn't exist, and the error about it is expected; what counts here is when
    // messages come and go.
    run.allowError("none.fnt");
    const AtomicRef<MessageEffectWidget*> widget = autoreleased(new MessageEffectWidget("none.fnt", scene));
    const AtomicRef<MessageEffect*> first = widget->addMessage("one");
    const AtomicRef<MessageEffect*> second = widget->addMessage("two");
    EXPECT_TRUE(first->getParent());
    EXPECT_FALSE(second->getParent());
    // 2.1 seconds outlast one message but not two.
    wait(2.1f);
    EXPECT_FALSE(first->getParent());
    EXPECT_TRUE(second->getParent());
    wait(2.1f);
    EXPECT_FALSE(second->getParent());
}

TEST_F(WidgetsTest, AMessageOnShowGoesWithItsWidget) {
    run.allowError("none.fnt");
    // The test holds the message but not the widget that made it, and still the message has to
    // leave the scene in its time.
    const AtomicRef<MessageEffect*> message =
        autoreleased(new MessageEffectWidget("none.fnt", scene))->addMessage("one");
    wait(2.1f);
    EXPECT_FALSE(message->getParent());
}

TEST_F(WidgetsTest, EveryLoadingFigureKeepsItsRhythm) {
    // Each row names a figure, a time, the child to look at, and the place and scale it must have
    // then. Child 0 of figure 16, for example, is at half its size after 2 seconds and at one and
    // a half after 4.
    const struct {
        int type;
        float seconds;
        std::size_t part;
        Vec2 position;
        Vec2 scale;
    } CASES[] = {
        {0, 1.5f, 0, {-5, -10}, {1, 1}},   {0, 1.75f, 1, {0, -5}, {1, 1}}, {0, 2.75f, 2, {5, 10}, {1, 1}},
        {4, 2.25f, 0, {}, {0.1f, 1}},      {4, 2.9f, 0, {}, {1, 1}},       {8, 0.5f, 1, {0, -16}, {0.25f, 0.25f}},
        {8, 3, 0, {}, {0.9f, 0.9f}},       {12, 3, 0, {8, 0}, {1, 1}},     {16, 2, 0, {0, 10}, {0.5f, 0.5f}},
        {16, 4, 0, {0, 10}, {1.5f, 1.5f}},
    };
    for (const auto& test : CASES) {
        SCOPED_TRACE(testing::Message() << "figure " << test.type << " after " << test.seconds << " s");
        LoadingAnimationPathsDefinition definition;
        definition.type = test.type;
        // One picture serves for the parts, since only their movement is measured.
        definition.circle = definition.line = definition.smallDiamond = "star.png";
        LoadingAnimation* figure = LoadingAnimation::create(&definition);
        scene->addChild(figure);
        wait(test.seconds);

        engine::Node* part = figure->getChildren()[test.part];
        if (!part->getChildren().empty()) part = part->getChildren()[0];  // the diver is inside its clip
        // The tolerances leave room for time that advances in whole frames.
        EXPECT_LT(part->getPosition().distance(test.position), 0.2f);
        EXPECT_LT(Vec2(part->getScaleX(), part->getScaleY()).distance(test.scale), 0.02f);
        figure->removeFromParent();
    }
}

TEST_F(WidgetsTest, AParticleEffectLeavesWithItsLastParticle) {
    // Both use the same file, so it is the number given to create() that tells them apart: with 0
    // the effect goes on, with -1 it ends.
    const AtomicRef<Particle*> endless = Particle::create(0);
    const AtomicRef<Particle*> puff = Particle::create(-1);
    for (Particle* particle : {endless.get(), puff.get()}) {
        particle->initWithFile("particles/squares.plist", true);
        particle->setPosition(160, 240);
        scene->addChild(particle);
    }
    wait(0.4f);
    // There must have been particles at first, or finding none later would prove nothing.
    EXPECT_GT(puff->getEmitter()->getParticleCount(), 0);
    EXPECT_TRUE(run.runUntil([&] { return !puff->getParent(); }, 600));
    EXPECT_EQ(puff->getEmitter()->getParticleCount(), 0);
    wait(5);
    EXPECT_TRUE(endless->getParent());
    // This one doesn't leave by itself, so the test takes it out.
    endless->removeFromParent();
}

TEST_F(WidgetsTest, ASwitchWithADelayNeverFlickers) {
    std::vector<int> seen;
    Node* header = box(1, 1, {});
    auto* shown = TimedSwitch<bool>::create(
        header, [&](bool on) { seen.push_back(on); }, 0.2f, false);
    // Keeps the switch alive to the end of the test, as shown is a plain pointer.
    const AtomicRef<TimedSwitch<bool>*> alive = shown;
    shown->set(true);
    shown->set(false);
    shown->set(true);
    wait(0.3f);
    // The first change is reported at once. The next two fall within the 0.2 seconds of delay and
    // end at the value already shown, so nothing follows.
    EXPECT_THAT(seen, ElementsAre(1));
    shown->set(false);
    shown->set(true);
    shown->set(false);
    shown->set(true);
    wait(1);
    // The 0 is the first of the four calls, let through because the delay had passed. Of the other
    // three the last value counts, and it differs from the 0 shown, so one 1 follows.
    EXPECT_THAT(seen, ElementsAre(1, 0, 1));
}
