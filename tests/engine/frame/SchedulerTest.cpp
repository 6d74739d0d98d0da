/*
 * Steps a Scheduler frame by frame and checks when and in what order it calls its functions. There
 * are two kinds: updates, called in each frame by priority, and timers, called after them by
 * interval, count and delay. The callbacks add their letters to one string, which frames() clears,
 * fills by running updates and returns. Much of this is about callbacks that change the scheduler
 * while it is calling them.
 */
#include "engine/frame/Scheduler.h"

#include "engine/base/AutoreleasePool.h"
#include "engine/base/RefPtr.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

constexpr float FRAME = 1.0f / 60;

class SchedulerTest : public testing::Test {
protected:
    ~SchedulerTest() override {
        scheduler = nullptr;
        AutoreleasePool::drain();
    }

    // A function that notes its call and then does something.
    Scheduler::Callback note(char name, std::function<void()> act = {}) {
        return [this, name, act = std::move(act)](float) {
            calls += name;
            if (act) act();
        };
    }
    // The scheduler needs only distinct addresses to tell targets apart. The letter is the index
    // into the array, so it has to be plain ASCII.
    static const void* target(char name) {
        static const char all[128]{};
        return all + name;
    }
    void update(char name, int priority = 0, std::function<void()> act = {}) {
        scheduler->scheduleUpdate(target(name), priority, false, note(name, std::move(act)));
    }
    // The key is the same for every letter, so a second timer for one letter replaces the first.
    void timer(char name, const Scheduler::Timing& timing = {}, std::function<void()> act = {}) {
        scheduler->schedule(target(name), "key", timing, false, note(name, std::move(act)));
    }
    void end(char name) { scheduler->unscheduleAll(target(name)); }
    std::string frames(int count = 1, float dt = FRAME) {
        calls.clear();
        for (; count > 0; --count) scheduler->update(dt);
        return calls;
    }
    // In which of the next frames a call comes.
    std::string rhythm(int count) {
        std::string beats;
        for (; count > 0; --count) beats += frames().empty() ? '.' : 'x';
        return beats;
    }

    RefPtr<Scheduler> scheduler = Scheduler::create();
    std::string calls;
};

}  // namespace

TEST_F(SchedulerTest, CallsByPriorityAndThenByRegistrationTimersLast) {
    timer('x');
    update('c', 1);
    update('b');
    update('a', -5);
    timer('y');
    update('d', 1);
    update('e');
    // The second registration is ignored, priority included: b stays behind a, where 0 puts it,
    // instead of moving to the front with −9.
    update('b', -9);  // it has one already
    EXPECT_EQ(frames(), "abecdxy");
}

TEST_F(SchedulerTest, TimersKeepTheirRhythm) {
    struct Case {
        Scheduler::Timing timing;
        const char* beats;
    };
    constexpr int FOREVER = Scheduler::FOREVER;
    // The second value counts repeats, so 2 means three calls. At 60 frames a second, 0.05 is
    // three frames, and a third value of 0.1 puts the first call in the sixth frame. An interval
    // of 1.5 frames falls due at 1.5, 3, 4.5 and 6, hence frames 2, 3, 5 and 6.
    const Case cases[] = {
        {{}, "xxxxxxxxxxxx"},
        {{0, 2}, "xxx........."},
        {{0.05f}, "..x..x..x..x"},
        {{0.05f, 1}, "..x..x......"},
        {{0.05f, FOREVER, 0.1f}, ".....x..x..x"},
        {{0, 0, 0.1f}, ".....x......"},
        {{0, FOREVER, 0.1f}, ".....xxxxxxx"},
        {{0.025f}, ".xx.xx.xx.xx"},  // one and a half frames
    };
    for (const auto& [timing, beats] : cases) {
        // Replaces the timer of the case before and starts its time anew. Otherwise the first one,
        // which never ends, would call in every frame of the later cases.
        timer('a', timing);
        EXPECT_EQ(rhythm(12), beats);
    }
    // Also over an hour, and whatever the fractions do.
    timer('a', {0.7f});
    // 3600 seconds divided by 0.7 is 5142.86, so a drift of rounding errors would show as a call
    // too many or too few.
    EXPECT_EQ(frames(3600 * 60).size(), 5142u);
    // A long frame calls once, with all the time that has passed.
    float passed = 0;
    scheduler->schedule(this, "key", {0.1f}, false, [&](float dt) { passed += dt; });
    // Five seconds hold seven intervals of a, yet it is called once.
    EXPECT_EQ(frames(1, 5), "a");
    EXPECT_FLOAT_EQ(passed, 5);
}

TEST_F(SchedulerTest, ChangesFromInsideACallback) {
    struct Case {
        const char* what;
        std::function<void()> change;  // made once by b of a, b, c
        const char* thisFrame;
        const char* nextFrame;
    };
    using Add = std::function<void(char, std::function<void()>)>;
    const Add kinds[] = {[&](char name, auto act) { update(name, 0, act); },
                         [&](char name, auto act) { timer(name, {}, act); }};
    // The same cases run with updates and with timers, since both must follow the same rules.
    for (const Add& add : kinds) {
        // Ending or pausing works at once, even for those whose turn is still to come, while an
        // addition waits for the next frame. Whoever ends and begins anew loses its place, so b
        // moves behind c.
        const Case cases[] = {
            {"nothing", [] {}, "abc", "abc"},
            {"ends itself", [&] { end('b'); }, "abc", "ac"},
            {"ends the others", [&] { end('a'), end('c'); }, "ab", "b"},
            {"ends everybody", [&] { scheduler->unscheduleEverybody(); }, "ab", ""},
            {"adds one", [&] { add('d', {}); }, "abc", "abcd"},
            {"begins anew", [&] { end('b'), add('b', {}); }, "abc", "acb"},
            {"pauses the next", [&] { scheduler->pauseTarget(target('c')); }, "ab", "ab"},
            {"steps all again", [&] { scheduler->update(0); }, "abacc", "abc"},
        };
        for (const auto& [what, change, thisFrame, nextFrame] : cases) {
            // Also clears the pause of c, which would otherwise last into the next case.
            scheduler->unscheduleEverybody();
            add('a', {});
            add('b', [&, done = false]() mutable {
                if (!std::exchange(done, true)) change();
            });
            add('c', {});
            EXPECT_EQ(frames(), thisFrame) << what;
            EXPECT_EQ(frames(), nextFrame) << what;
        }
    }
}

TEST_F(SchedulerTest, ATimerMayArmItselfAgain) {
    // Each timer calls once, three frames later, and is replaced under its own key from inside
    // that call. The end of the old timer must not take the new one with it. The letter is added
    // first, so the third call sees three letters and arms nothing.
    std::function<void()> again = [&] {
        if (calls.size() < 3) timer('a', {0, 0, 0.05f}, again);
    };
    timer('a', {0, 0, 0.05f}, again);
    EXPECT_EQ(frames(30), "aaa");
    EXPECT_FALSE(scheduler->isScheduled(target('a'), "key"));
}

TEST_F(SchedulerTest, TheLastHolderMayGoDuringAnUpdate) {
    const auto held = RefPtr<Ref>::adopt(new Ref);
    update('a', 0, [&, held] { scheduler = nullptr; });
    update('b');
    Scheduler* raw = scheduler;
    // Without this the pool might still hold the scheduler, and the reference that the callback
    // drops wouldn't be the last.
    AutoreleasePool::drain();
    raw->update(FRAME);
    EXPECT_EQ(calls, "ab");
    // The callback held a second reference, so a count of 1 shows that it was destroyed along with
    // the scheduler.
    EXPECT_EQ(held->getReferenceCount(), 1u);
}

TEST_F(SchedulerTest, PausesWhatThereIsAtThatMoment) {
    update('a'), timer('a'), update('b'), update('c');
    scheduler->pauseTarget(target('c'));
    // The result names only the targets that this call has paused. c was paused already and so
    // isn't among them.
    const auto paused = scheduler->pauseAllTargets();
    EXPECT_TRUE(scheduler->isTargetPaused(target('a')));
    update('d');
    EXPECT_EQ(frames(), "d");
    // b is still among the paused targets; resuming them must cope with one that has gone.
    scheduler->unscheduleAll(target('b'));
    scheduler->resumeTargets(paused);
    // The first a is its update and the last its timer, which comes after the updates.
    EXPECT_EQ(frames(), "ada");  // c had been paused before
}

TEST_F(SchedulerTest, TimeMayBeScaledAndRunBackwards) {
    float time = 0;
    scheduler->scheduleUpdate(this, 0, false, [&](float dt) { time += dt; });
    timer('a', {0.1f, 0});
    scheduler->setTimeScale(0.5f);
    frames(6);
    // Six frames make 0.1 seconds, halved by the scale. The timer has then waited half of its 0.1
    // seconds.
    EXPECT_FLOAT_EQ(time, 0.05f);
    EXPECT_EQ(frames(6, -FRAME), "");
    EXPECT_NEAR(time, 0, 1e-6f);
    scheduler->setTimeScale(1);
    // The frames backwards have taken the timer back to zero as well, so it needs six full frames
    // again and then ends.
    EXPECT_EQ(rhythm(7), ".....x.");
}
