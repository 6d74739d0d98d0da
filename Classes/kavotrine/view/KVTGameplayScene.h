#pragma once

#include "muvex/view/widgets/Button.h"
#include "wires/view/GameplayScene.h"

namespace kavotrine {

// The sky, the score and a pause button.
class KVTGameplayScene : public wires::GameplayScene {
public:
    using GameplayScene::init;
    bool init() override;
    void setGameplayUiVisible(bool visible) override;

private:
    muvex::Button* pauseButton_ = nullptr;  // a child
};

}  // namespace kavotrine
