#pragma once

#include "engine/math/Vec2.h"
#include "muvex/controller/input/GameplayInputHandler.h"
#include "muvex/controller/input/SceneListeners.h"

namespace muvex {

// Dispatches Event::ON_INPUT_TAP for every touch that ends less than 5 units from where it began.
class TapInputHandler : public GameplayInputHandler {
public:
    void init() override;
    void destroy() override { listeners_.removeAll(); }
    void reloadState() override {}

private:
    SceneListeners listeners_;
    engine::Vec2 tapStart_;
};

}  // namespace muvex
