/*
 * Tests the clock that asks a server for the time, and the hearts that come back as time passes.
 * Game time moves when a test advances it or runs frames, while the server's answers come over a
 * real local connection and have to be waited for. ClockTest is its own listener and writes down
 * what it is told; HeartsTest prepares the stored values before a monitor reads them. Both end
 * with a rehearsal, a self-check of the game run as a whole.
 */
#include "engine/base/Clock.h"
#include "engine/files/Files.h"
#include "engine/frame/MainThreadQueue.h"
#include "muvex/model/events/EventDispatcher.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/model/hearts/HeartMonitor.h"
#include "quorvel/model/hearts/selfcheck/ClockUnitTest.h"
#include "quorvel/model/hearts/selfcheck/HeartMonitorUnitTest.h"
#include "tests/Patience.h"
#include "tests/Server.h"
#include "tests/games/quorvel/model/progress/Progress.h"

#include <gmock/gmock.h>

#include <chrono>

using namespace quorvel;
using testing::ElementsAre;
using testing::Pair;

namespace {

struct ClockTest : Progress, engine::Ref, ClockNetworkTimeAvailabilityListener {
    void SetUp() override {
        Progress::SetUp();
        clock->registerNetworkTimeAvailabilityListener(this, this);
    }
    // The clock must forget the fixture before it goes. The switch and the address are static and
    // would otherwise stay set for the next test.
    void TearDown() override {
        clock->unregister(this);
        Clock::networkEnabled = false;
        Clock::url = "";
        Progress::TearDown();
    }
    void onNetworkTimeBecameAvailable(bool available, int64_t time) override { heard.emplace_back(available, time); }

    // Over a real connection. The game's own clock stands meanwhile.
    void waitForAnswer() {
        // Runs the main thread's queue while waiting, so that work the connection leaves there
        // gets done.
        ASSERT_TRUE(waitPatiently([this] { return !clock->isFetching(); }, engine::MainThreadQueue::run));
    }

    muvex::AtomicRef<Clock*> clock = engine::autoreleased(new Clock);
    std::vector<std::pair<bool, int64_t>> heard;
};

struct HeartsTest : Progress {
    // With so many hearts, the last change so long ago.
    void begin(int count, int secondsAgo) {
        // The values have to be stored before init, which starts from them. The call after it
        // plays the clock's part and reports that there is just the device's time.
        const int64_t then = Clock::getLocalTime() - secondsAgo;
        stored(AppSession::HeartCount)->setint(count);
        stored(AppSession::LastHeartRestoreTime_Local)->setstring(std::to_string(then));
        hearts->init();
        hearts->onNetworkTimeBecameAvailable(false, Clock::getLocalTime());
    }
    int secondsSinceCheckpoint() {
        return static_cast<int>(Clock::getLocalTime()) - stored(AppSession::LastHeartRestoreTime_Local)->getint();
    }

    muvex::AtomicRef<HeartMonitor*> hearts = engine::autoreleased(new HeartMonitor);
};

}  // namespace

TEST_F(ClockTest, WithoutANetworkTheDevicesTimeComesAtOnce) {
    clock->setActive(true);
    EXPECT_THAT(heard, ElementsAre(Pair(false, Clock::getLocalTime())));
    EXPECT_EQ(clock->getNetworkTime(), 0);
    EXPECT_EQ(clock->getFetchCount(), 1);
}

TEST_F(ClockTest, OnlyALongAbsenceAsksAgain) {
    clock->setActive(true);
    clock->success(5000);
    heard.clear();
    engine::Clock::advance(7);
    clock->setActive(false);
    engine::Clock::advance(3);
    clock->setActive(true);
    // 5000 plus the 7 s in play and the 3 s away. Such a short absence asks no server; the 11 s
    // below do, and with the network off that leaves none available.
    EXPECT_THAT(heard, ElementsAre(Pair(true, 5010)));
    EXPECT_EQ(clock->getFetchCount(), 1);

    clock->setActive(false);
    engine::Clock::advance(11);
    clock->setActive(true);
    EXPECT_EQ(clock->getFetchCount(), 2);
    EXPECT_FALSE(clock->isNetworkAvailable());
}

TEST_F(ClockTest, ReadsTheServersAnswer) {
    struct Case {
        std::string body;
        std::vector<std::pair<bool, int64_t>> heard;
    };
    const int64_t now = Clock::getLocalTime();
    const std::pair<bool, int64_t> none{false, now};
    // The offset is subtracted: 1000 - (-300) = 1300. It must be a string holding a number, and a
    // result that doesn't fit into 64 bits is refused at either end. A million open brackets must
    // not exhaust the stack of the reader. A refused answer gives the device's time, but an empty
    // object or array is followed by no report at all.
    const std::vector<Case> cases = {
        {R"({"status": "OK", "timestamp": 1000, "gmtOffset": "-300"})", {{true, 1300}}},
        {R"({"status": "OK", "timestamp": 1000, "gmtOffset": -300})", {none}},
        {R"({"status": "OK", "timestamp": 1000, "gmtOffset": "five"})", {none}},
        {R"({"status": "OK", "timestamp": 9223372036854775807, "gmtOffset": "-300"})", {none}},
        {R"({"status": "FAILED", "timestamp": 1000, "gmtOffset": "-300"})", {none}},
        {R"({"status": "OK", "timestamp": -9223372036854775808, "gmtOffset": "1"})", {none}},
        {std::string(1'000'000, '['), {none}},
        {"<html>", {none}},
        {"{}", {}},
        {"[]", {}},
    };
    std::string body;
    const Server server([&](const std::string&) { return Server::page(body); });
    Clock::networkEnabled = true;
    Clock::url = server.url("/time");
    for (const Case& one : cases) {
        body = one.body;
        heard.clear();
        clock->reloadNetworkTime();
        waitForAnswer();
        EXPECT_EQ(heard, one.heard) << one.body.substr(0, 80);
    }
}

TEST_F(ClockTest, AsksOnlyAServerThatHasBeenNamed) {
    Clock::networkEnabled = true;
    clock->reloadNetworkTime();
    EXPECT_FALSE(clock->isFetching());
    EXPECT_THAT(heard, ElementsAre(Pair(false, Clock::getLocalTime())));

    const Server server([](const std::string& request) {
        // The space after abc ends the address in the request line, so the key must be exactly
        // this and come last.
        if (!request.starts_with("GET /?zone=") || request.find("key=abc ") == request.npos) return Server::page("?");
        return Server::page(R"({"status": "OK", "gmtOffset": "0", "timestamp": 1000})");
    });
    // The url is still empty; host and key now come from this file, read at the next reload.
    engine::Files::get().writeText("services.txt", "services\n-TimeHost " + server.url("/") + "\n-TimeKey abc\n");
    clock->reloadNetworkTime();
    waitForAnswer();
    EXPECT_THAT(heard.back(), Pair(true, 1000));
}

TEST_F(ClockTest, AReloadDuringAQuestionCountsOnlyTheLaterAnswer) {
    int asked = 0;
    const Server server([&](const std::string&) {
        const std::string time = std::to_string(1000 * ++asked);
        return Server::page(R"({"status": "OK", "gmtOffset": "0", "timestamp": )" + time + "}");
    });
    Clock::networkEnabled = true;
    Clock::url = server.url("/time");
    for (int i = 0; i < 3; ++i) clock->reloadNetworkTime();
    waitForAnswer();
    // The first request would bring 1000, but its answer no longer counts. The two reloads made
    // meanwhile share one further request, which brings 2000, and there is no third.
    EXPECT_THAT(heard, ElementsAre(Pair(true, 2000)));
}

TEST_F(ClockTest, ARehearsalFindsNoFault) {
    const Server server([](const std::string& request) {
        if (request.find("/page") != request.npos) return Server::page("<html>");
        return Server::page(R"({"status": "OK", "gmtOffset": "0", "timestamp": )" +
                            std::to_string(Clock::getLocalTime()) + "}");
    });
    Clock::networkEnabled = true;
    Clock::url = server.url("/time");
    const auto rehearsal = engine::RefPtr<ClockUnitTest>::adopt(new ClockUnitTest);
    rehearsal->setPageWithoutTime(server.url("/page"));
    rehearsal->start();
    clock->unregister(this);
    // From here on the fixture waits for the rehearsal's clock, and TearDown unregisters from that
    // one.
    clock = rehearsal->getClock();
    // Waits for the server after every frame, so that no answer arrives late by the game's time,
    // however slow the connection is.
    const auto seconds = [&](int time) {
        for (int i = 0; i < time * 60; ++i) {
            run.frame();
            waitForAnswer();
        }
    };
    const auto leave = [](int time) {
        muvex::EventDispatcher::dispatchEvent(QrvEvent::ON_APP_GONE_BACKGROUND);
        engine::Clock::advance(time);
        muvex::EventDispatcher::dispatchEvent(QrvEvent::ON_APP_GONE_FOREGROUND);
    };
    seconds(6);
    for (int i = 0; i < 6; ++i) {
        leave(1);
        seconds(1);
    }
    seconds(6);
    leave(12);
    seconds(20);
    EXPECT_TRUE(rehearsal->hasEnded());
    // The address of the page without a time must not stay behind.
    EXPECT_EQ(Clock::url, server.url("/time"));
}

TEST_F(HeartsTest, LostHeartsComeBackWithTime) {
    struct Case {
        int count, secondsAgo;
        int restored, checkpoint;  // the rest of the time counts for the next heart
    };
    // A heart takes 30 s, and five are the most. After 65 s, 2 hearts become 4 and 5 s are left
    // over; after 100000 s, 3333 times 30 s leave 10. A last change that lies in the future gives
    // nothing and stays as it is.
    for (const auto& [count, secondsAgo, restored, checkpoint] :
         {Case{4, 65, 5, 5}, Case{2, 65, 4, 5}, Case{3, 29, 3, 29}, Case{0, 100000, 5, 10}, Case{3, -50, 3, -50}}) {
        hearts = engine::autoreleased(new HeartMonitor);
        begin(count, secondsAgo);
        EXPECT_EQ(hearts->getHeartCount(), restored) << count << " hearts " << secondsAgo << " s ago";
        EXPECT_EQ(secondsSinceCheckpoint(), checkpoint) << count << " hearts " << secondsAgo << " s ago";
    }
}

TEST_F(HeartsTest, ALostHeartIsBackAfterHalfAMinuteOfPlay) {
    begin(5, 1000);
    hearts->loseHeart();
    run.frames(20 * 60);
    hearts->loseHeart();
    EXPECT_EQ(stored(AppSession::HeartCount)->getint(), 3);
    run.frames(9 * 60);
    EXPECT_EQ(hearts->getHeartCount(), 3);
    // The half minute runs from the first loss, and the second loss doesn't start it again. At 29
    // s there are still 3 hearts; at 41 s the look that was due by 40 s has found the fourth.
    run.frames(12 * 60);  // it looks at least every 10 s
    EXPECT_EQ(hearts->getHeartCount(), 4);
    EXPECT_EQ(stored(AppSession::HeartCount)->getint(), 4);
    // Six losses with four hearts: the count stops at zero.
    for (int i = 0; i < 6; ++i) hearts->loseHeart();
    EXPECT_EQ(hearts->getHeartCount(), 0);
}

TEST_F(HeartsTest, ARehearsalLeavesTheStoredProgressAlone) {
    stored(AppSession::HeartCount)->setint(2);
    {
        // The rehearsal has five hearts of its own, although 2 are stored. It is gone before the
        // stored count is looked at again, so its ending is covered too.
        const auto rehearsal = engine::RefPtr<HeartMonitorUnitTest>::adopt(new HeartMonitorUnitTest);
        rehearsal->init();
        EXPECT_TRUE(rehearsal->getHeartMonitor()->isAvaiable());
        EXPECT_EQ(rehearsal->getHeartMonitor()->getHeartCount(), 5);
    }
    EXPECT_EQ(stored(AppSession::HeartCount)->getint(), 2);
}
