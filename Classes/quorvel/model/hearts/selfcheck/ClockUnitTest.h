#pragma once

#include "common/services/ServiceSettings.h"
#include "quorvel/model/hearts/Clock.h"

#include <functional>
#include <string>

namespace quorvel {

// Takes a clock through a player's day, against the real server: first use, quick looks at other apps, short and long
// absences, and an address that knows no time. What doesn't fit leaves a line in the log. Two steps wait for somebody
// to send the game to the background and back: six times within 10 s, then once for more than 10 s.
class ClockUnitTest : public engine::Ref, public ClockNetworkTimeAvailabilityListener {
public:
    ~ClockUnitTest() override;

    virtual void start();
    virtual void end() { ended_ = true; }
    void onNetworkTimeBecameAvailable(bool available, int64_t time) override;

    Clock* getClock() const { return clock_; }
    void setPageWithoutTime(const std::string& url) { pageWithoutTime_ = url; }
    bool hasEnded() const { return ended_; }

private:
    using Step = void (ClockUnitTest::*)();

    void after(float seconds, const std::string& key, std::function<void()> function);
    void next(Step step);
    void watchBackground(bool watch);
    void expectSettled(int fetchCount);

    void test0();  // the device's clock runs
    void test1();  // first activation
    void test2();  // quick toggles ask nobody
    void test3();  // nor do short absences
    void test4();  // a long one does
    void test5();  // a wrong address
    void test6();

    muvex::AtomicRef<Clock*> clock_;
    bool expected_ = true;  // whether there is network time
    std::function<void(bool, int64_t)> expectation_;
    int notifications_ = 0;
    int64_t backgroundTime_ = 0;
    std::string pageWithoutTime_ = common::ServiceSettings::url("TimeHost", "/no-such-page");
    std::string url_;  // the right one, while a wrong one is tried
    bool ended_ = false;
};

}  // namespace quorvel
