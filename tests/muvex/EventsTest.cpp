/*
 * Checks that events reach their listeners at once and in order, and that scheduled functions and
 * events wait for a later frame. Callbacks append a name to the shared list of calls, so that
 * order, repeats and silence can all be read from one comparison. dispatched() and frame() clear
 * that list first, so they return just what one dispatch or one scheduler update caused. Plain
 * reference-counted objects stand for the owners, and their counts show whether anything still
 * holds them.
 */
#include "engine/base/AutoreleasePool.h"
#include "engine/base/Dictionary.h"
#include "engine/frame/Current.h"
#include "engine/frame/Scheduler.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/model/events/EventScheduler.h"
#include "tests/ErrorLines.h"

#include <gmock/gmock.h>

using namespace muvex;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct EventsTest : testing::Test {
    // Listeners are kept statically and their callbacks point into this fixture, so they must go
    // before it does.
    ~EventsTest() override {
        for (const auto& owner : owners) EventDispatcher::deleteListeners(owner);
        engine::AutoreleasePool::drain();
    }

    // A new id for each test, so a dispatch here cannot reach listeners of another test.
    const int id = EventDispatcher::registerEventName();
    std::vector<std::string> calls;
    // Once the pool is drained, the fixture's reference is the only one left unless a listener or
    // a scheduled function holds the owner too.
    AtomicRef<engine::Ref*> owners[3] = {thing(), thing(), thing()};

    static engine::Ref* thing() { return autoreleased(new engine::Ref); }
    EventDispatcher::Callback call(const std::string& name) {
        return [this, name](Event*) { calls.push_back(name); };
    }
    std::vector<std::string> dispatched() {
        calls.clear();
        EventDispatcher::dispatchEvent(id);
        return calls;
    }
};

// The scheduler of delayed work, driven frame by frame.
struct EventSchedulerTest : EventsTest {
    EventSchedulerTest() { engine::Current::scheduler() = engine::Scheduler::create(); }
    ~EventSchedulerTest() override { engine::Current::scheduler() = nullptr; }

    // Built before the constructor's body sets the engine's scheduler and destroyed after the
    // destructor's body clears it.
    EventScheduler scheduler;

    std::function<void()> later(const std::string& name) {
        return [this, name] { calls.push_back(name); };
    }
    // With the default step, a delay of one second is over in the third frame: 0.4, 0.8, 1.2.
    std::vector<std::string> frame(float dt = 0.4f) {
        calls.clear();
        engine::Current::scheduler()->update(dt);
        engine::AutoreleasePool::drain();
        return calls;
    }
};

}  // namespace

TEST_F(EventsTest, ListenersAreCalledInOrderOncePerOwner) {
    EventDispatcher::registerListener(id, owners[0], call("old"));
    EventDispatcher::registerListener(id, owners[1], call("b"));
    EventDispatcher::registerListener(id, owners[2], call("first"), true, true);
    // The same owner again: this replaces "old" and joins the end of the list, behind "b".
    EventDispatcher::registerListener(id, owners[0], call("a"));
    EXPECT_THAT(dispatched(), ElementsAre("first", "b", "a"));

    // With false the owner's first listener stays, so it has two for a moment.
    EventDispatcher::registerListener(id, owners[1], call("b again"), false);
    EventDispatcher::deleteListener(id, owners[1]);  // the later of the two
    EventDispatcher::deleteListeners(owners[2]);
    EXPECT_THAT(dispatched(), ElementsAre("b", "a"));
}

TEST_F(EventsTest, ListenersMayChangeTheListWhileItIsCalled) {
    // The outer dispatch must skip "b", deleted before its turn, and "c", added too late for it.
    // "c" is heard once, from the inner dispatch. The callback also has to outlive the deletion of
    // its own listener to reach its last line.
    EventDispatcher::registerListener(id, owners[0], [&](Event*) {
        calls.push_back("a");
        EventDispatcher::deleteListener(id, owners[0]);
        EventDispatcher::deleteListener(id, owners[1]);
        EventDispatcher::registerListener(id, owners[2], call("c"));
        EventDispatcher::dispatchEvent(id);  // a dispatch of its own: it knows the new listener
        calls.push_back("a ends");
    });
    EventDispatcher::registerListener(id, owners[1], call("b"));
    EXPECT_THAT(dispatched(), ElementsAre("a", "c", "a ends"));
    EXPECT_THAT(dispatched(), ElementsAre("c"));
}

TEST_F(EventsTest, AnAutoreleaseListenerGoesOnceItsOwnerHasLeft) {
    bool exists = true;
    EventDispatcher::registerAutoreleaseListener(id, owners[0], call("auto"), [&] { return exists; });
    EXPECT_THAT(dispatched(), ElementsAre("auto"));
    exists = false;
    EXPECT_THAT(dispatched(), IsEmpty());
    // The listener was removed by the dispatch before, not just muted, so it stays silent.
    exists = true;
    EXPECT_THAT(dispatched(), IsEmpty());
    EXPECT_EQ(EventDispatcher::unregisterListener(id, owners[0]), nullptr);
}

TEST_F(EventsTest, ASenderOfAnotherKindIsNobody) {
    const ErrorLines errors;
    const Event number(id, engine::IntObject::create(7)), nobody(id, nullptr);
    EXPECT_EQ(senderOf<engine::IntObject>(&number)->getValue(), 7);
    EXPECT_THAT(errors.all(), IsEmpty());
    EXPECT_EQ(senderOf<engine::BoolObject>(&number), nullptr);
    EXPECT_EQ(senderOf<engine::IntObject>(&nobody), nullptr);
    // The error names the place that asked for the sender; googletest puts the body of a test into
    // a method called TestBody.
    EXPECT_THAT(errors.all(), testing::Each(testing::HasSubstr("EventsTest function:TestBody")));
    EXPECT_EQ(errors.all().size(), 2u);
}

TEST_F(EventsTest, MoreIdsThanExpectedWorkAllTheSame) {
    ErrorLines errors;
    // Ids are shared by the whole run, so the loop goes by the id reached and not by the number of
    // registrations.
    int last = 0;
    while (last < 250) last = EventDispatcher::registerEventName();
    EXPECT_GE(errors.count(), 50u);
    EventDispatcher::registerListener(last, owners[0], call("far"));
    EventDispatcher::dispatchEvent(last);
    EXPECT_THAT(calls, ElementsAre("far"));
}

TEST_F(EventSchedulerTest, FunctionsRunAfterTheirTimeInTheOrderOfScheduling) {
    EventScheduler::scheduleFunction(later("one second"), 1);
    EventScheduler::scheduleFunction(later("also"), 1);
    EventScheduler::scheduleFunction(
        [&] {
            calls.push_back("now");
            // Even with no delay it waits for the next frame, because it was scheduled during this
            // one.
            EventScheduler::scheduleFunction(later("from inside"), 0);
        },
        0);
    EXPECT_THAT(frame(), ElementsAre("now"));
    EXPECT_THAT(frame(), ElementsAre("from inside"));
    EXPECT_THAT(frame(), ElementsAre("one second", "also"));
    EXPECT_FALSE(engine::Current::scheduler()->isUpdateScheduled(&scheduler)) << "it sleeps when nothing is left";
}

TEST_F(EventSchedulerTest, WhatIsCancelledNeverRuns) {
    auto* cancellable = Cancellable::create(later("called off"));
    EventScheduler::scheduleFunction(cancellable, later("never"), 0.5f, owners[0]);
    // The first call runs "called off" at once; the second finds nothing to cancel and must not
    // run it again.
    EXPECT_TRUE(cancellable->cancel());
    EXPECT_FALSE(cancellable->cancel());
    EXPECT_THAT(calls, ElementsAre("called off"));
    EXPECT_THAT(frame(1), IsEmpty());
    EXPECT_EQ(owners[0]->getReferenceCount(), 1u);
}

TEST_F(EventSchedulerTest, AQueuedEventComesWithTheNextFrameAndKeepsItsSender) {
    EventDispatcher::registerListener(id, owners[0], [&](Event* event) {
        calls.push_back(static_cast<engine::TextObject*>(event->getSender())->getText());
        if (calls.size() == 1) EventScheduler::scheduleEvent(id, engine::TextObject::create("answer"));
    });
    EventScheduler::scheduleEvent(id, engine::TextObject::create("question"));
    // Takes away the pool's reference to the text, so the queue has to hold one of its own.
    engine::AutoreleasePool::drain();
    EXPECT_THAT(frame(), ElementsAre("question"));
    EXPECT_THAT(frame(), ElementsAre("answer"));
}

TEST_F(EventSchedulerTest, ANodeFunctionRunsWhileSomethingElseIsPending) {
    bool exists = true;
    // Called in each frame until the owner has left, with a time of 0 and not the frame's 0.4.
    EventScheduler::scheduleFunction([&](float dt) { calls.push_back(dt == 0 ? "node" : "wrong time"); }, owners[0],
                                     [&] { return exists; });
    EventScheduler::scheduleFunction(later("end"), 1);
    EXPECT_THAT(frame(), ElementsAre("node"));
    EXPECT_THAT(frame(), ElementsAre("node"));
    exists = false;
    EXPECT_THAT(frame(), ElementsAre("end"));
    EXPECT_FALSE(EventScheduler::isAnyFunctionScheduledForNode(owners[0]));
}

TEST_F(EventsTest, WithoutASessionAListenerStillLetsGoOfAnOwnerThatHasLeft) {
    bool exists = true;
    EventDispatcher::registerAutoreleaseListener(id, owners[0], call("heard"), [&] { return exists; });
    const int other = EventDispatcher::registerEventName();
    for (const bool inThisFrame : {true, false}) {
        exists = inThisFrame;
        // A different event, which the listener does not hear: its owner is checked all the same.
        EventDispatcher::dispatchEvent(other);
        // Without this the pool's own reference would keep the count above 1.
        engine::AutoreleasePool::drain();
        EXPECT_EQ(owners[0]->getReferenceCount() > 1, exists);
    }
}
