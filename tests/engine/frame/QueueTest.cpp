/*
 * Checks that functions queued from any thread run in order on the thread that calls
 * MainThreadQueue::run, and that BackgroundWork brings its answers back through that queue. A
 * scripted clock makes the work run on the calling thread instead of another one, but the answers
 * still wait for the queue.
 */
#include "engine/base/Clock.h"
#include "engine/base/RefPtr.h"
#include "engine/frame/BackgroundWork.h"
#include "engine/frame/MainThreadQueue.h"
#include "tests/Patience.h"

#include <gtest/gtest.h>

#include <chrono>
#include <thread>

using namespace engine;

TEST(MainThreadQueue, RunsWhatWasThereInOrder) {
    std::string calls;
    MainThreadQueue::add([&] {
        calls += 'a';
        MainThreadQueue::add([&] { calls += 'c'; });
        // The outer run has already taken a and b, so this one finds just c and calls it before b.
        MainThreadQueue::run();  // by mistake, from inside
    });
    MainThreadQueue::add([&] { calls += 'b'; });
    MainThreadQueue::run();
    EXPECT_EQ(calls, "acb");
    MainThreadQueue::run();
    EXPECT_EQ(calls, "acb");
}

TEST(MainThreadQueue, TakesFunctionsFromManyThreads) {
    int total = 0;
    std::vector<std::thread> threads;
    for (int i = 0; i < 4; ++i)
        threads.emplace_back([&] {
            for (int j = 0; j < 1000; ++j) MainThreadQueue::add([&] { ++total; });
        });
    // The threads are joined only afterwards, so adding and running overlap. A failure must not
    // leave the test here, because destroying a thread that isn't joined ends the program.
    EXPECT_TRUE(waitPatiently([&] { return total == 4000; }, MainThreadQueue::run, 0));
    for (auto& thread : threads) thread.join();
}

TEST(BackgroundWork, AnswersInOrderOnTheMainThread) {
    const auto held = RefPtr<Ref>::adopt(new Ref);  // its count isn't made for several threads
    const auto here = std::this_thread::get_id();
    for (bool scripted : {false, true}) {
        if (scripted) Clock::script(0);
        std::vector<int> results;
        for (int i = 0; i < 100; ++i) {
            // Both functions hold a copy of the pointer, so the value lives until the answer has
            // been read.
            auto result = std::make_shared<int>();
            BackgroundWork::add(
                [=] {
                    EXPECT_EQ(std::this_thread::get_id() == here, scripted);
                    *result = i;
                },
                [=, &results] {
                    EXPECT_EQ(std::this_thread::get_id(), here);
                    results.push_back(*result);
                });
        }
        EXPECT_TRUE(results.empty());
        if (scripted) MainThreadQueue::run();
        // A lost answer fails the test after thirty seconds instead of hanging it.
        const auto deadline = std::chrono::steady_clock::now() + std::chrono::seconds(30);
        while (results.size() < 100 && std::chrono::steady_clock::now() < deadline) MainThreadQueue::run();
        ASSERT_EQ(results.size(), 100u);
        EXPECT_TRUE(std::is_sorted(results.begin(), results.end()));
    }
    // The clock is shared, so later tests would otherwise run with scripted time.
    Clock::useWallTime();
    EXPECT_EQ(held->getReferenceCount(), 1u);
}
