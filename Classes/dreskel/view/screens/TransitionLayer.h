#pragma once

#include "muvex/view/Layer.h"

namespace dreskel {

// Two black panels with a duck on each close over the screen and open again. What changes behind them isn't seen,
// and no touch gets past.
class TransitionLayer : public muvex::GameplayLayer {
public:
    static constexpr const char* NAME = "transition";

    static TransitionLayer* create(std::function<void()> whileClosed);  // called once, after a second
    using GameplayLayer::init;
    bool init(std::function<void()> whileClosed);

    bool onBackButton() const { return isTouchEnabled(); }

private:
    void closePanel(float side);  // -1 left, 1 right
    void open();

    std::vector<std::pair<engine::Node*, float>> panels_;  // each with its side
};

}  // namespace dreskel
