/*
 * Runs a chain of steps on one clock. A step sets expectation_ and then changes the clock's
 * activity or leaves that to the app's background events; the clock's report runs the expectation,
 * which checks the result and leads on to the next step. expected_ says whether network time
 * should be there. Clock::networkEnabled must be on before start(), or the check in test1() fails.
 */
#include "quorvel/model/hearts/selfcheck/ClockUnitTest.h"

#include "engine/app/Director.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/utils/Assertion.h"
#include "quorvel/model/QrvEvent.h"

#include <cstdlib>

namespace quorvel {

using muvex::Assertion;
using muvex::EventDispatcher;

namespace {

int64_t distance(int64_t a, int64_t b) { return std::abs(a - b); }

}  // namespace

ClockUnitTest::~ClockUnitTest() {
    engine::Current::scheduler()->unscheduleAll(this);
    EventDispatcher::deleteListeners(this);
    // Only filled while test5() has the wrong address in place, so a test that ends early still
    // puts the right one back.
    if (!url_.empty()) Clock::url = url_;
}

// On the running scene, so a change of scene ends the test.
void ClockUnitTest::after(float seconds, const std::string& key, std::function<void()> function) {
    // Captured below, so that the test has a ref for as long as the function waits.
    const muvex::AtomicRef<ClockUnitTest*> self = this;
    engine::Director::get().getRunningScene()->scheduleOnce(
        key, seconds, [self, function = std::move(function)](float) { function(); });
}

void ClockUnitTest::next(Step step) {
    // The pause lets the clock finish telling its listeners before the next step changes anything.
    after(1, "next", [this, step] { (this->*step)(); });
}

void ClockUnitTest::watchBackground(bool watch) {
    // Comes first in both cases, so that watching twice doesn't leave two pairs of listeners.
    EventDispatcher::deleteListeners(this);
    if (!watch) return;
    EventDispatcher::registerListener(QrvEvent::ON_APP_GONE_FOREGROUND, this,
                                      [this](muvex::Event*) { clock_->setActive(true); });
    EventDispatcher::registerListener(QrvEvent::ON_APP_GONE_BACKGROUND, this, [this](muvex::Event*) {
        clock_->setActive(false);
        backgroundTime_ = Clock::getLocalTime();
    });
}

void ClockUnitTest::onNetworkTimeBecameAvailable(bool available, int64_t time) {
    // Runs a copy, because an expectation may set expectation_ to null and would otherwise destroy
    // itself while running.
    if (const auto expectation = expectation_) expectation(available, time);
}

void ClockUnitTest::expectSettled(int fetchCount) {
    Assertion::make(clock_->isNetworkAvailable() == expected_);
    Assertion::make(clock_->isActive());
    Assertion::make(!clock_->isFetching() && !clock_->isInterrupted());
    Assertion::make(clock_->getFetchCount() == fetchCount);
}

void ClockUnitTest::start() {
    clock_ = engine::autoreleased(new Clock);
    expected_ = true;
    ended_ = false;
    clock_->registerNetworkTimeAvailabilityListener(this, this);
    engine::Current::scheduler()->schedule(this, "test0", {1, 0}, false, [this](float) { test0(); });
}

void ClockUnitTest::test0() {
    const int64_t began = Clock::getLocalTime();
    // This check runs beside the later steps, as test1() begins after only 1 s.
    after(4, "testTimerUtils",
          [this, began] { Assertion::make(distance(Clock::getLocalTime(), began + 4) <= (expected_ ? 1 : 10)); });
    next(&ClockUnitTest::test1);
}

void ClockUnitTest::test1() {
    expectation_ = [this](bool available, int64_t time) {
        expectation_ = nullptr;
        Assertion::make(available == expected_ && available == clock_->isNetworkAvailable());
        Assertion::make(distance(time, Clock::getLocalTime()) <= 999);
        Assertion::make(clock_->getFetchCount() == 1);
        next(&ClockUnitTest::test2);
    };
    Assertion::make(!clock_->isActive());
    // The expectation is set before this, since the clock may report within the call. The request
    // is counted when it is sent, so the count is 1 straight afterwards.
    clock_->setActive(true);
    Assertion::make(clock_->isActive() && clock_->getFetchCount() == 1);
}

void ClockUnitTest::test2() {
    notifications_ = 0;
    expectation_ = [this, fetchCount = clock_->getFetchCount()](bool available, int64_t) {
        if (!Assertion::make(++notifications_ <= 2) || notifications_ < 2) return;
        Assertion::make(available == expected_);
        expectSettled(fetchCount);
        next(&ClockUnitTest::test3);
    };
    Assertion::make(clock_->isActive());
    // Two of these six calls bring the clock back to the front, the third and the last; the others
    // change nothing or send it away. Hence two reports, and the same fetch count as before.
    for (const bool active : {true, false, true, true, false, true}) clock_->setActive(active);
}

void ClockUnitTest::test3() {
    watchBackground(true);
    notifications_ = 0;
    expectation_ = [this, fetchCount = clock_->getFetchCount()](bool available, int64_t time) {
        Assertion::make(available == expected_ && distance(time, Clock::getLocalTime()) <= 2);
        expectSettled(fetchCount);
        // The first report starts the 10 s; later ones are only checked and counted. More than 5
        // are needed, the first included.
        if (++notifications_ > 1) return;
        after(10, "test4", [this] {
            Assertion::make(notifications_ > 5);
            watchBackground(false);
            test4();
        });
    };
}

void ClockUnitTest::test4() {
    watchBackground(true);
    notifications_ = 0;
    // One fetch more than before: the long absence asks the server once, and the quick toggle
    // after it must not ask again.
    expectation_ = [this, fetchCount = clock_->getFetchCount() + 1](bool available, int64_t time) {
        const bool first = ++notifications_ == 1;
        if (first) Assertion::make(Clock::getLocalTime() - backgroundTime_ > 10);
        Assertion::make(available == expected_ && distance(time, Clock::getLocalTime()) < 3);
        expectSettled(fetchCount);
        if (first) {
            clock_->setActive(false);
            // Reports at once, so this expectation runs again inside itself as number 2. `first`
            // is a local, so the outer run still takes its own branch.
            clock_->setActive(true);
        } else if (notifications_ == 2) {
            watchBackground(false);
            next(&ClockUnitTest::test5);
        }
    };
}

void ClockUnitTest::test5() {
    // The page must fail, or answer with a status other than OK. JSON without a status makes the
    // clock report nothing, and the test would stay at this step.
    url_ = std::exchange(Clock::url, pageWithoutTime_);
    expectation_ = [this, began = Clock::getLocalTime(), fetchCount = clock_->getFetchCount() + 1](bool available,
                                                                                                   int64_t time) {
        expectation_ = nullptr;
        // Set before expectSettled(), which compares the clock with it.
        expected_ = false;
        Assertion::make(Clock::getLocalTime() - began > 10);
        Assertion::make(!available && distance(time, Clock::getLocalTime()) <= 2);
        expectSettled(fetchCount);
        next(&ClockUnitTest::test6);
    };
    clock_->setActive(false);
    // 11 s is just over the 10 s up to which the clock takes an absence for short.
    after(11, "testIncorrectUrl", [this] { clock_->setActive(true); });
}

void ClockUnitTest::test6() {
    // Emptying url_ keeps the destructor from setting the address a second time.
    Clock::url = std::exchange(url_, "");
    clock_->unregister(this);
    Assertion::make(clock_->getListenerCount() == 0);
    end();
}

}  // namespace quorvel
