#pragma once

#include "engine/math/Vec2.h"
#include "muvex/controller/input/GameplayInputHandler.h"
#include "muvex/controller/input/SceneListeners.h"

#include <functional>

namespace muvex {

// Listens to the mouse wheel. createMouseSceneMoveScrollListener() zooms the gameplay scene about
// the cursor.
class ScrollingInputHandler : public GameplayInputHandler {
public:
    void init() override {}
    void destroy() override { listeners_.removeAll(); }
    void reloadState() override {}

    virtual void createMouseSceneMoveScrollListener();
    virtual void createMouseScrollListener(const std::function<void(engine::MouseEvent*)>& onScroll);
    virtual void resetFields() {}

private:
    engine::Vec2 mousePosition_;
    SceneListeners listeners_;
};

}  // namespace muvex
