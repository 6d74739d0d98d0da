#pragma once

#include "wires/controller/GameplayController.h"

namespace kavotrine {

// Chooses this game's menu and the end of its runs.
class KVTGameplayController : public wires::GameplayController {
public:
    void equip(wires::GameplayModel* model) override;

protected:
    engine::Node* createMenu(std::function<void()> onPlay) override;
    wires::GameOverGameplayLayer* createGameOver() override;
    void showOutcome(wires::GameOverGameplayLayer* layer, const Outcome& outcome, bool timeout) override;
};

}  // namespace kavotrine
