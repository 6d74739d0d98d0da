#pragma once

#include "quorvel/model/hearts/HeartMonitor.h"
#include "quorvel/model/hearts/selfcheck/TestPropertyStore.h"

namespace quorvel {

// Hearts on a clock of their own, with a store that keeps nothing. The game's own store comes back with its end.
class HeartMonitorUnitTest : public engine::Ref {
public:
    ~HeartMonitorUnitTest() override;
    void init();
    void test1() {}

    Clock* getClock() const { return clock_; }
    HeartMonitor* getHeartMonitor() const { return hearts_; }

private:
    muvex::AtomicRef<Clock*> clock_;
    muvex::AtomicRef<HeartMonitor*> hearts_;
    muvex::AtomicRef<TestPropertyStore*> store_;
};

}  // namespace quorvel
