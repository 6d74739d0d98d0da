#pragma once

#include "engine/input/InputListener.h"

#include <functional>

namespace engine {
class Node;
}

namespace simulation {

// Hears of all touches that nothing on the screen has taken, as places in the world, for as long as it lives.
class Fingers {
public:
    struct Handlers {
        std::function<void(const engine::Vec2&)> down;
        std::function<void(const engine::Vec2&)> moved = [](const engine::Vec2&) {};
        std::function<void()> up = [] {};  // lifted, or taken away by the phone
    };

    Fingers(const engine::Node* world, const Handlers& handlers);
    ~Fingers();
    Fingers(const Fingers&) = delete;
    Fingers& operator=(const Fingers&) = delete;

private:
    engine::RefPtr<engine::TouchListener> listener_;
};

}  // namespace simulation
