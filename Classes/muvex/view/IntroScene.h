#pragma once

#include "engine/scene/Layer.h"

namespace muvex {

// Logo and title on black. After two seconds the current session's scene takes over.
class IntroScene : public engine::ColorLayer {
public:
    bool init() override;

private:
    static void showGame();
};

}  // namespace muvex
