#include "engine/frame/MainThreadQueue.h"

#include <mutex>
#include <utility>
#include <vector>

namespace engine {

namespace {

// Never destroyed: a worker may still answer while the program ends.
struct Queue {
    std::mutex lock;
    std::vector<std::function<void()>> functions;
};

Queue& queue() {
    static auto& one = *new Queue;
    return one;
}

}  // namespace

void MainThreadQueue::add(std::function<void()> function) {
    std::lock_guard guard(queue().lock);
    queue().functions.push_back(std::move(function));
}

void MainThreadQueue::run() {
    std::vector<std::function<void()>> due;
    {
        std::lock_guard guard(queue().lock);
        due.swap(queue().functions);
    }
    for (auto& function : due) {
        function();
        function = nullptr;  // what it holds goes before the next one runs
    }
}

}  // namespace engine
