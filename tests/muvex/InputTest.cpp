/*
 * Plays touches, keys and wheel turns to the input handlers of a running session. A test adds a
 * handler to the session's controller, sends it input and then looks at the scene's position or
 * scale, at the events reported or at the handler's own answer. The swipe test calls its handler
 * directly instead.
 */
#include "engine/input/InputDispatcher.h"
#include "muvex/controller/input/DraggingInputHandler.h"
#include "muvex/controller/input/ScrollingInputHandler.h"
#include "muvex/controller/input/TapInputHandler.h"
#include "muvex/controller/input/TouchInputHandler.h"
#include "muvex/model/events/EventDispatcher.h"
#include "tests/muvex/Play.h"

using namespace muvex;
using engine::Vec2;

namespace {

class InputTest : public Play {
protected:
    template <class Handler>
    Handler* add() {
        // The caller gets a plain pointer and holds no reference of its own.
        auto* handler = autoreleased(new Handler);
        session->getController()->addInputHandler(handler);
        return handler;
    }
    static bool near(const Vec2& a, const Vec2& b) { return a.distance(b) < 0.1f; }
};

}  // namespace

TEST_F(InputTest, ATapIsATouchThatStaysInItsPlace) {
    int taps = 0;
    const AtomicRef<engine::Ref*> listener = autoreleased(new engine::Ref);
    EventDispatcher::registerListener(Event::ON_INPUT_TAP, listener, [&](Event*) { ++taps; });
    add<TapInputHandler>();
    // The limit lies between 4.9 and 5.1 units: the first slide is a tap, the longer one below
    // leaves the count at 1.
    slide({100, 100}, {104.9f, 100}, 3);
    EXPECT_EQ(taps, 1);
    slide({100, 100}, {105.1f, 100}, 3);
    EXPECT_EQ(taps, 1);
    session->getController()->destroyAllInputHandlers();
    // The listener is still registered here, so silence shows that the handler is gone.
    run.tap({100, 100});
    EXPECT_EQ(taps, 1);
    // The callback refers to a local variable, so it has to go before the test returns.
    EventDispatcher::deleteListeners(listener);
}

TEST_F(InputTest, AFingerPansTheSceneUntilTheSpaceKeyStopsIt) {
    add<DraggingInputHandler>();
    auto* stage = session->getScene();
    slide({100, 100}, {130, 80}, 3);
    EXPECT_TRUE(near(stage->getPosition(), {30, -20}));
    run.key(static_cast<int>(engine::KeyCode::Space));
    slide({100, 100}, {130, 80}, 3);
    EXPECT_TRUE(near(stage->getPosition(), {30, -20}));
}

TEST_F(InputTest, TheWheelZoomsAboutTheCursor) {
    add<ScrollingInputHandler>()->createMouseSceneMoveScrollListener();
    auto* stage = session->getScene();
    const Vec2 cursor(80, 300);
    auto& input = engine::InputDispatcher::get();
    input.dispatch(engine::MouseEvent::create(cursor, {0, 0}));
    // The scene point under the cursor, taken before any zoom; after each turn it has to map back
    // to the same place on the screen.
    const Vec2 under = stage->convertToNodeSpace(cursor);
    // A turn of 1 multiplies the scale by 0.8, so 0.8 and then 0.64. The turn of 2 leaves it at
    // 0.64, and -1 divides by 0.8 again.
    for (const auto& [amount, scale] : {std::pair(1.0f, 0.8f), {1.0f, 0.64f}, {2.0f, 0.64f}, {-1.0f, 0.8f}}) {
        input.dispatch(engine::MouseEvent::create(cursor, {0, amount}));
        EXPECT_FLOAT_EQ(stage->getScale(), scale);
        EXPECT_TRUE(near(stage->convertToWorldSpace(under), cursor));
    }
}

TEST_F(InputTest, OnePressIsOneSwipe) {
    auto* handler = add<TiltInputHandler>();
    handler->onTouchBegin({10, 10});
    // A way of 8 units is too short, 8.1 is enough.
    handler->onTouchMove({18, 10});
    EXPECT_FALSE(handler->didSwipeOccur());
    handler->onTouchMove({18.1f, 10});
    EXPECT_TRUE(handler->didSwipeOccur());
    // Asking uses the swipe up: the same press doesn't answer yes twice.
    EXPECT_FALSE(handler->didSwipeOccur());
}
