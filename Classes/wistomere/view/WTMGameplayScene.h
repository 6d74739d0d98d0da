#pragma once

#include "muvex/view/GameplayScene.h"

namespace wistomere {

// The white page that stories and screens lie on.
class WTMGameplayScene : public muvex::GameplayScene {
public:
    static constexpr const char* BACKDROP = "sceneBg";

    using GameplayScene::init;
    bool init() override;
};

}  // namespace wistomere
