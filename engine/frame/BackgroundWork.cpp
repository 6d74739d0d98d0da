#include "engine/frame/BackgroundWork.h"

#include "engine/base/Clock.h"
#include "engine/frame/MainThreadQueue.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

namespace engine {

namespace {

struct Job {
    std::function<void()> work, done;

    void carryOut() {
        work();
        work = nullptr;
        MainThreadQueue::add(std::move(done));  // moved, so that what it holds is let go on the main thread
    }
};

class Worker {
public:
    Worker() {
        std::thread([this] { run(); }).detach();
    }

    void add(Job job) {
        std::lock_guard guard(lock_);
        jobs_.push_back(std::move(job));
        arrived_.notify_one();
    }

private:
    [[noreturn]] void run() {
        while (true) next().carryOut();
    }

    Job next() {
        std::unique_lock guard(lock_);
        arrived_.wait(guard, [this] { return !jobs_.empty(); });
        Job job = std::move(jobs_.front());
        jobs_.pop_front();
        return job;
    }

    std::mutex lock_;
    std::condition_variable arrived_;
    std::deque<Job> jobs_;
};

}  // namespace

void BackgroundWork::add(std::function<void()> work, std::function<void()> done) {
    Job job{std::move(work), std::move(done)};
    if (Clock::isScripted()) return job.carryOut();
    static auto& worker = *new Worker;  // never destroyed: its thread may be busy while the program ends
    worker.add(std::move(job));
}

}  // namespace engine
