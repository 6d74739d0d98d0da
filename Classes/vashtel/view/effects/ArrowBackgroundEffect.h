#pragma once

#include "engine/scene/Sprite.h"

namespace vashtel {

// Three arrows that keep shooting up behind the menu.
class ArrowBackgroundEffect : public engine::Sprite {
public:
    static ArrowBackgroundEffect* create();
    bool init() override;
    void updateSize() {}  // each arrow finds its place anew anyway
};

}  // namespace vashtel
