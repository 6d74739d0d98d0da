#pragma once

#include "engine/math/Vec2.h"
#include "muvex/controller/input/GameplayInputHandler.h"
#include "muvex/controller/input/SceneListeners.h"

namespace muvex {

// Pans the whole gameplay scene with one finger; the space key switches this off and on.
class DraggingInputHandler : public GameplayInputHandler {
public:
    void init() override;
    void destroy() override { listeners_.removeAll(); }
    void reloadState() override {}
    virtual void resetFields() { dragEnabled_ = false; }

private:
    engine::Vec2 lastTouch_;
    bool dragEnabled_ = true;
    SceneListeners listeners_;
};

}  // namespace muvex
