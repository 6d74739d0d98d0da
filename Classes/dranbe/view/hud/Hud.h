#pragma once

#include "dranbe/model/Boost.h"

#include <functional>

namespace dranbe::view {

// The buttons over a level: the menu, giving up a sausage, and the offer of a boost.
class Hud {
public:
    void createPauseButton(int color, std::function<void()> onPause, std::function<void()> onReset);  // and the reset
    void destroyPauseButton();
    void createBoostButton(model::BoostType type, const Vec2& offset);
    void destroyBoostButton();

private:
    RefPtr<Node> pauseButton_;
    RefPtr<Node> resetButton_;
    RefPtr<Node> boostButton_;
};

}  // namespace dranbe::view
