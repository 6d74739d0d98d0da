/*
 * Sends touches, keys, mouse and named events through the InputDispatcher and checks which
 * listeners are called and in what order. Touch listeners write their names into one list, which
 * send() clears before each event and returns after it. A touch begins with those in front, and
 * whoever claims it then gets its later phases. touch() makes a new finger for Began and keeps it
 * for the phases after it, so a test has to begin with Began.
 */
#include "engine/input/InputDispatcher.h"
#include "engine/scene/Layer.h"
#include "tests/Stage.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

using Names = std::vector<std::string>;
using Phase = TouchEvent::Phase;

class InputTest : public Stage {
protected:
    // claims is what onTouchBegan returns, and only a claim brings the later phases. swallows
    // hides a claimed touch from those behind and does nothing without a claim.
    struct Manner {
        bool claims = false;
        bool swallows = false;
    };
    static constexpr Manner WATCHES{false, false}, SHARES{true, false}, SWALLOWS{true, true};

    // Writes its name down whenever it is called.
    TouchListener* listener(const std::string& name, Manner manner = WATCHES) {
        auto* listener = TouchListener::create();
        listener->setSwallowTouches(manner.swallows);
        listener->onTouchBegan = [this, name, manner](Touch*, Event*) {
            called.push_back(name);
            return manner.claims;
        };
        listener->onTouchMoved = [this, name](Touch*, Event*) { called.push_back(name + " moved"); };
        listener->onTouchEnded = [this, name](Touch*, Event*) { called.push_back(name + " ended"); };
        listener->onTouchCancelled = [this, name](Touch*, Event*) { called.push_back(name + " cancelled"); };
        return listener;
    }
    // The listener takes its place from the node's position in the scene. With a number instead of
    // a node, as in input.add(listener, 1), the place is fixed: below zero before the scene, above
    // zero after it.
    TouchListener* listen(const std::string& name, Node* node, Manner manner = WATCHES) {
        TouchListener* made = listener(name, manner);
        input.add(made, node);
        return made;
    }
    Node* add(Node* parent, int z = 0) {
        Node* node = Node::create();
        parent->addChild(node, z);
        return node;
    }

    // Who was called, in order.
    Names send(Event* event) {
        called.clear();
        input.dispatch(event);
        return called;
    }
    Names touch(Phase phase) {
        if (phase == Phase::Began) finger = Touch::create(0, {160, 240});
        return send(TouchEvent::create(phase, finger));
    }

    InputDispatcher& input = InputDispatcher::get();
    RefPtr<Touch> finger;
    Names called;
};

TEST_F(InputTest, TouchesGoFromFrontToBack) {
    // Among siblings the higher z comes first, then the later arrival. A child with z of 0 or more
    // comes before its parent and one below zero after it, so the badge is called before front and
    // the shadow after it, and back follows only then. Two listeners of one node keep the order in
    // which they were added.
    Node* back = add(scene);
    Node* front = add(scene);
    Node* badge = add(front, 1);
    Node* shadow = add(front, -1);
    Node* lowered = add(scene, -1);
    // The fixed places are added out of order here, so the calls can only follow the numbers.
    input.add(listener("late"), 3);
    input.add(listener("after the scene"), 1);
    for (auto& [name, node] : std::initializer_list<std::pair<const char*, Node*>>{{"lowered", lowered},
                                                                                   {"scene", scene},
                                                                                   {"back", back},
                                                                                   {"shadow", shadow},
                                                                                   {"front", front},
                                                                                   {"front again", front},
                                                                                   {"badge", badge}})
        listen(name, node);
    input.add(listener("before the scene"), -1);
    input.add(listener("first"), -2);
    EXPECT_THAT(touch(Phase::Began), ElementsAre("first", "before the scene", "badge", "front", "front again", "shadow",
                                                 "back", "scene", "lowered", "after the scene", "late"));

    // The z stays the same, but the node now counts as the last one added and moves ahead of front
    // with its badge and shadow.
    scene->reorderChild(back, 0);  // now the latest arrival
    EXPECT_THAT(touch(Phase::Began), ElementsAre("first", "before the scene", "back", "badge", "front", "front again",
                                                 "shadow", "scene", "lowered", "after the scene", "late"));
}

// A dialog that lets nothing through lies over a list; the row of the list is shared with the list.
TEST_F(InputTest, ClaimsDecideWhoFollowsAFinger) {
    // From front to back this makes button, catcher, row, list and then game, which stands behind
    // the scene at its fixed place.
    Node* list = add(scene);
    Node* row = add(list);
    Node* dialog = add(scene);
    Node* button = add(dialog);
    listen("list", list, SWALLOWS);
    listen("row", row, SHARES);
    auto* catcher = listen("catcher", dialog, SWALLOWS);
    auto* buttonListener = listen("button", button, SWALLOWS);
    input.add(listener("game", SHARES), 1);

    struct Case {
        const char* what;
        std::function<void()> change;
        Names began, moved, ended;
    };
    // The cases build on each other: a change stays in force until a later one takes it back.
    const Case cases[] = {
        {"the button is in front", [] {}, {"button"}, {"button moved"}, {"button ended"}},
        {"disabled, it leaves the touch to the catcher",
         [&] { buttonListener->setEnabled(false); },
         {"catcher"},
         {"catcher moved"},
         {"catcher ended"}},
        {"below a hidden dialog, nothing begins",
         [&] {
             buttonListener->setEnabled(true);
             // The catcher stays disabled from here on. In the next case it therefore can't be
             // what takes the touch.
             catcher->setEnabled(false);
             // This also silences the button, which is itself visible. In the next case only the
             // button is hidden, and it still gets the touch.
             dialog->setVisible(false);
         },
         {"row", "list"},
         {"row moved", "list moved"},
         {"row ended", "list ended"}},
        {"whoever is hidden alone decides for itself",
         [&] {
             dialog->setVisible(true);
             button->setVisible(false);
         },
         {"button"},
         {"button moved"},
         {"button ended"}},
        {"a claim that swallows nothing stops nobody",
         [&] {
             dialog->removeFromParent();
             // Takes only the list's own listener. That of the row, its child, stays, and as the
             // row doesn't swallow, the touch goes on to the game.
             input.removeAllOf(list);
         },
         {"row", "game"},
         {"row moved", "game moved"},
         {"row ended", "game ended"}},
    };
    for (const Case& one : cases) {
        SCOPED_TRACE(one.what);
        one.change();
        EXPECT_EQ(touch(Phase::Began), one.began);
        EXPECT_EQ(touch(Phase::Moved), one.moved);
        EXPECT_EQ(touch(Phase::Ended), one.ended);
        // The end of a touch also ends the claims on it, so the same finger reaches nobody any
        // more.
        EXPECT_THAT(touch(Phase::Moved), IsEmpty()) << "the finger is up";
    }
}

TEST_F(InputTest, AReplacedTouchIsHiddenFromThoseBehind) {
    listen("list", scene, SWALLOWS);
    auto* button = listen("button", add(scene), SHARES);
    // The new touch has the same id and place but is another object. The list has claimed the
    // original one, so it gets nothing from this event.
    button->onTouchMoved = [](Touch* touch, Event* event) {
        RefVector<Touch> others;
        others.pushBack(Touch::create(touch->getId(), touch->getLocation()));
        static_cast<TouchEvent*>(event)->setTouches(others);
    };
    EXPECT_THAT(touch(Phase::Began), ElementsAre("button", "list"));
    // The button's function is called but writes no name, so an empty list means that the one
    // behind wasn't reached.
    EXPECT_THAT(touch(Phase::Moved), IsEmpty());
    // The end comes in a new event with the original touch, and both claims still hold.
    EXPECT_THAT(touch(Phase::Ended), ElementsAre("button ended", "list ended"));
}

// Whatever sleeps or is switched off misses the end of its touch, and isn't left with it for ever.
TEST_F(InputTest, SleepersMissTheEndOfTheirTouch) {
    Node* node = add(scene);
    auto* button = listen("button", node, SWALLOWS);
    // Each pair puts the listener to sleep and wakes it again. In the third, the reference in the
    // second function keeps the node alive while it is out of the scene.
    const std::pair<std::function<void()>, std::function<void()>> sleeps[] = {
        {[&] { button->setEnabled(false); }, [&] { button->setEnabled(true); }},
        {[&] { node->pause(); }, [&] { node->resume(); }},
        {[&] { scene->removeChild(node, false); }, [&, kept = RefPtr<Node>(node)] { scene->addChild(kept); }},
        {[&] { input.setEnabled(false); }, [&] { input.setEnabled(true); }},
    };
    for (auto& [sleep, wake] : sleeps) {
        EXPECT_THAT(touch(Phase::Began), ElementsAre("button"));
        sleep();
        EXPECT_THAT(touch(Phase::Ended), IsEmpty());
        wake();
        // The claim doesn't come back on waking, or the button would wait for an end that has
        // already passed.
        EXPECT_THAT(touch(Phase::Moved), IsEmpty());
    }
    touch(Phase::Began);
    // Hiding isn't sleeping: a listener that has claimed the touch still hears how it ends.
    node->setVisible(false);
    EXPECT_THAT(touch(Phase::Cancelled), ElementsAre("button cancelled"));
}

TEST_F(InputTest, AClickWithinAFrameLastsAFrame) {
    listen("button", scene, SWALLOWS);
    // Both clicks are over before the first frame runs. Handled all at once, a press and its
    // release would fall into the same frame.
    run.press({100, 100});
    run.release();
    run.press({100, 100});
    run.release();
    std::vector<Names> frames;
    for (int i = 0; i < 4; ++i) {
        // The events come from the frame and not from send(), so the list has to be cleared by
        // hand.
        called.clear();
        run.frame();
        frames.push_back(called);
    }
    // A release waits for the frame after its press, but the next press may share a frame with it.
    // The fourth frame shows that nothing is left over.
    EXPECT_THAT(frames, ElementsAre(Names{"button"}, Names{"button ended", "button"}, Names{"button ended"}, Names{}));
}

TEST_F(InputTest, PausingANodeStopsTheListenersThatItHas) {
    Node* game = add(scene);
    listen("game", game);
    input.add(listener("fixed"), 1);
    // Pauses the listeners that the node has now. The pause menu is added to the same node later
    // and so is awake.
    game->pause();
    listen("pause menu", game);
    EXPECT_THAT(touch(Phase::Began), ElementsAre("pause menu", "fixed"));
    game->resume();
    // The resumed listener has kept its place ahead of the one added during the pause.
    EXPECT_THAT(touch(Phase::Began), ElementsAre("game", "pause menu", "fixed"));
}

TEST_F(InputTest, ListenersMayChangeEverythingWhileTheyAreCalled) {
    Node* back = add(scene);
    Node* middle = add(scene);
    Node* front = add(scene);
    // Stands between restless and back, so it is removed after the event has begun but before its
    // own turn.
    auto* gone = listen("gone", middle);
    listen("back", back);

    auto* restless = listen("restless", front);
    // Changes the listeners, the scene and itself during the call. The dispatcher must keep the
    // listener and its function usable until the call returns.
    restless->onTouchBegan = [&](Touch*, Event*) {
        called.push_back("restless");
        input.remove(gone);
        listen("new", back);
        front->removeFromParent();  // nobody else holds the node
        // Comes last, because the function must not need its captures once it has replaced itself.
        restless->onTouchBegan = nullptr;
        return false;
    };
    // The removed listener is skipped, and the new one waits for the next event.
    EXPECT_THAT(touch(Phase::Began), ElementsAre("restless", "back"));
    EXPECT_THAT(touch(Phase::Began), ElementsAre("back", "new"));

    // Catches one touch, then goes.
    auto* catcher = listen("catcher", middle, SWALLOWS);
    catcher->onTouchBegan = [&](Touch*, Event*) {
        // The listener is gone when it returns its claim. The claim still swallows this touch, so
        // back and new don't hear it, but nobody is left to get the end.
        input.remove(catcher);
        return true;
    };
    EXPECT_THAT(touch(Phase::Began), IsEmpty());
    EXPECT_THAT(touch(Phase::Ended), IsEmpty());
    EXPECT_THAT(touch(Phase::Began), ElementsAre("back", "new"));

    // The middle node lies in front of back, so the removal comes before the turn of back and new,
    // and neither is called.
    listen("again", middle)->onTouchBegan = [&](Touch*, Event*) {
        input.removeAll();
        return false;
    };
    EXPECT_THAT(touch(Phase::Began), IsEmpty());
}

TEST_F(InputTest, KeysReachLayersAndStopWhereTheyAreTaken) {
    struct Screen : Layer {
        void onKeyReleased(int key) override { released.push_back(key); }
        std::vector<int> released;
    };
    auto* screen = autoreleased(new Screen);
    screen->init();
    screen->setKeyboardEnabled(true);
    scene->addChild(screen);
    auto* dialog = KeyListener::create();
    bool takes = false;
    std::vector<int> pressed;
    dialog->onKeyPressed = [&](int key, Event*) { pressed.push_back(key); };
    dialog->onKeyReleased = [&](int, Event* event) {
        if (takes) event->stopPropagation();
    };
    // The dialog hangs on a child of the screen and therefore gets a key before the screen does.
    input.add(dialog, add(screen));

    const int back = int(KeyCode::Escape);
    const auto typeBack = [&] {
        input.dispatch(KeyEvent::create(back, true));
        input.dispatch(KeyEvent::create(back, false));
    };
    typeBack();
    EXPECT_THAT(screen->released, ElementsAre(back));
    takes = true;
    typeBack();
    // Still the one entry from the first time: the dialog has stopped the release before the
    // screen's turn.
    EXPECT_THAT(screen->released, ElementsAre(back));
    takes = false;
    screen->setKeyboardEnabled(false);
    typeBack();
    // Nobody stops the key now, but the layer no longer listens. The dialog has its own listener
    // and hears the third press as well.
    EXPECT_THAT(screen->released, ElementsAre(back));
    EXPECT_THAT(pressed, ElementsAre(back, back, back));
}

TEST_F(InputTest, NamedEventsAndTheWheelReachTheirListeners) {
    int heard = 0;
    float scrolled = 0;
    input.add(
        CustomListener::create("score", [&](CustomEvent* event) { heard += *static_cast<int*>(event->getUserData()); }),
        scene);
    auto* wheel = MouseListener::create();
    wheel->onMouseScroll = [&](MouseEvent* event) { scrolled += event->getScrollY(); };
    input.add(wheel, 1);
    // The event carries only the address, so the number has to live until dispatchCustom returns;
    // the listeners have been called by then.
    int points = 7;
    input.dispatchCustom("score", &points);
    input.dispatchCustom("other", &points);
    input.dispatch(MouseEvent::create({10, 20}, {0, 2}));
    // A listener that ignored the name would have counted both events and reached 14.
    EXPECT_EQ(heard, 7);
    EXPECT_EQ(scrolled, 2);
}

TEST_F(InputTest, TouchesKnowWhereTheyComeFrom) {
    RefPtr<Touch> touch = Touch::create();
    touch->setTouchInfo(3, 100, 80);  // from the top
    // The view is 480 high and locations count from the bottom, so 80 from the top becomes 400.
    EXPECT_EQ(touch->getStartLocation(), Vec2(100, 400));
    // A first position has no previous one, so the delta is zero.
    EXPECT_EQ(touch->getDelta(), Vec2());
    touch->setTouchInfo(3, 110, 100);
    EXPECT_EQ(touch->getStartLocation(), Vec2(100, 400));
    EXPECT_EQ(touch->getPreviousLocation(), Vec2(100, 400));
    // 100 from the top is 380 from the bottom. The finger has gone down by 20, which makes y
    // negative.
    EXPECT_EQ(touch->getDelta(), Vec2(10, -20));
    EXPECT_EQ(touch->getLocationInView(), Vec2(110, 100));
}

}  // namespace
