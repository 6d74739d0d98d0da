#pragma once

#include "muvex/model/core/vars/AtomicRef.h"
#include "engine/math/Vec2.h"
#include "muvex/controller/input/GameplayInputHandler.h"

#include <vector>

namespace engine {
class InputListener;
}

namespace muvex {

// Pans the whole gameplay scene with one finger; the space key switches this off and on.
class DraggingInputHandler : public GameplayInputHandler {
public:
    void init() override;
    void destroy() override;
    void reloadState() override {}
    virtual void resetFields() { dragEnabled_ = false; }

private:
    engine::Vec2 lastTouch_;
    bool dragEnabled_ = true;
    std::vector<AtomicRef<engine::InputListener*>> listeners_;
};

}  // namespace muvex
