/*
 * Checks the order and lifetime of the callbacks that a game loop runs each frame. Named callbacks
 * write themselves into a list, and frame() runs one update and returns what was written. Changes
 * made while a frame runs take effect in the next one. Callbacks may belong to an owner, which the
 * loop holds until the callback goes.
 */
#include "engine/base/AutoreleasePool.h"
#include "muvex/model/core/loop/MainGameLoop.h"

#include <gmock/gmock.h>

using namespace muvex;
using testing::ElementsAre;
using Calls = std::vector<std::string>;

namespace {

struct LoopTest : testing::Test {
    ~LoopTest() override { engine::AutoreleasePool::drain(); }

    AtomicRef<MainGameLoop*> loop = autoreleased(new MainGameLoop);
    Calls calls;

    std::function<void(float)> call(const std::string& name) {
        return [this, name](float) { calls.push_back(name); };
    }
    Calls frame(float dt = 0.1f) {
        calls.clear();
        loop->update(dt);
        // Drops the pool's references, so that the counts checked after a frame show just the
        // test's and the loop's.
        engine::AutoreleasePool::drain();
        return calls;
    }
    void add(const std::string& name, int insertPosition = 0) {
        auto* context = LoopableAdditionContext<float>::create();
        context->callback = call(name);
        // These callbacks have no owner and should pile up, not replace one another.
        context->replaceExisting = false;
        context->insertPosition = insertPosition;
        loop->addUpdatable(context);
    }
};

AtomicRef<engine::Ref*> thing() { return autoreleased(new engine::Ref); }

}  // namespace

TEST_F(LoopTest, WhatIsAddedDuringAFrameRunsFromTheNextOneInItsPlace) {
    add("view");
    // Added second, but position 1 puts it ahead of "view", which has 0.
    add("physics", 1);
    const auto player = thing();
    loop->addUpdatable(player, [&](float) {
        calls.push_back("player");
        add("late");
        // The player removes itself while it runs, and "late" was added just before. Neither
        // disturbs this frame; in the next one "late" runs and the player is gone.
        loop->removeUpdatable(player);
    });
    EXPECT_THAT(frame(), ElementsAre("physics", "view", "player"));
    EXPECT_THAT(frame(), ElementsAre("physics", "view", "late"));
    EXPECT_FALSE(loop->containsUpdatable(player));
}

TEST_F(LoopTest, AnOwnerHasOneCallbackAndLivesAsLongAsItExists) {
    const auto owner = thing();
    bool exists = true;
    loop->addUpdatable(owner, call("first"));
    loop->addUpdatable(owner, call("second"), [&] { return exists; });
    EXPECT_THAT(frame(), ElementsAre("second"));
    EXPECT_GT(owner->getReferenceCount(), 1u);

    // Once the condition fails, the callback isn't run again and the loop gives its owner back.
    exists = false;
    EXPECT_THAT(frame(), ElementsAre());
    EXPECT_EQ(owner->getReferenceCount(), 1u);
}

TEST_F(LoopTest, OfManyChangesInOneFrameTheLastOneCounts) {
    const auto owner = thing();
    for (const char* name : {"a", "b", "c"}) loop->addUpdatable(owner, call(name));
    EXPECT_THAT(frame(), ElementsAre("c"));
    for (const char* name : {"d", "e"}) loop->addUpdatable(owner, call(name));
    // The removal comes after "d" and "e", so it wins over both, and "c" from the frame before
    // stops as well.
    loop->removeUpdatable(owner);
    EXPECT_THAT(frame(), ElementsAre());
    EXPECT_FALSE(loop->containsUpdatable(owner));
}

TEST_F(LoopTest, PeriodicWorkRunsOnceForEachTimeItsIntervalHasPassed) {
    auto* context = LoopableAdditionContext<float>::create();
    std::vector<float> times;
    context->callback = [&](float dt) { times.push_back(dt); };
    context->interval = 0.5f;
    loop->addUpdatable(context);
    // 0.2, 0.4, 0.6 → call, 0.1 stays; a long frame gives one call and leaves 0.4; then 0.6 → call.
    for (const float dt : {0.2f, 0.2f, 0.2f, 1.3f, 0.05f, 0.15f}) frame(dt);
    // The callback gets the length of the frame in which it runs, 0.2, and not the 0.6 that had
    // gathered.
    EXPECT_THAT(times, ElementsAre(0.2f, 1.3f, 0.15f));
}

TEST_F(LoopTest, TheSessionMayEndInTheMiddleOfAFrame) {
    const auto held = thing();
    add("first");
    loop->addUpdatable(held, [&](float) { loop.reset(); });
    add("last");
    // Without this the pool would still own the loop, and the reset inside the callback would not
    // destroy it.
    engine::AutoreleasePool::drain();
    loop->update(0.1f);
    EXPECT_THAT(calls, ElementsAre("first"));
    EXPECT_EQ(held->getReferenceCount(), 1u);
}
