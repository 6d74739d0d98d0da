#pragma once

#include "wires/controller/GameplayController.h"

namespace kavotrine {

// Chooses this game's menu and the end of its runs.
class KVTGameplayController : public wires::GameplayController {
protected:
    engine::Node* createMenu(std::function<void()> onPlay) override;
    wires::GameOverLayer* createGameOver() override;
    void showOutcome(wires::GameOverLayer* layer, const Outcome& outcome, bool timeout) override;
};

}  // namespace kavotrine
