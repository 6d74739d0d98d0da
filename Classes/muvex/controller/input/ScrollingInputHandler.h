#pragma once

#include "muvex/model/core/vars/AtomicRef.h"
#include "engine/math/Vec2.h"
#include "muvex/controller/input/GameplayInputHandler.h"

#include <functional>
#include <vector>

namespace engine {
class Event;
class InputListener;
}  // namespace engine

namespace muvex {

// Listens to the mouse wheel. createMouseSceneMoveScrollListener() zooms the gameplay scene about
// the cursor.
class ScrollingInputHandler : public GameplayInputHandler {
public:
    void init() override {}
    void destroy() override;
    void reloadState() override {}

    virtual void createMouseSceneMoveScrollListener();
    virtual void createMouseScrollListener(const std::function<void(engine::Event*)>& onScroll);
    virtual void resetFields() {}

private:
    engine::Vec2 mousePosition_;
    std::vector<AtomicRef<engine::InputListener*>> listeners_;
};

}  // namespace muvex
