#pragma once

#include "muvex/model/core/vars/AtomicRef.h"
#include "engine/math/Vec2.h"
#include "muvex/controller/input/GameplayInputHandler.h"

namespace engine {
class InputListener;
}

namespace muvex {

// Dispatches Event::ON_INPUT_TAP for every touch that ends less than 5 units from where it began.
class TapInputHandler : public GameplayInputHandler {
public:
    void init() override;
    void destroy() override;
    void reloadState() override {}

private:
    AtomicRef<engine::InputListener*> listener_;
    engine::Vec2 tapStart_;
};

}  // namespace muvex
