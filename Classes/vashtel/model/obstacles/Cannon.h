#pragma once

#include "engine/scene/Sprite.h"
#include "muvex/utils/ContentLoader.h"
#include "muvex/utils/render/ResolutionUtil.h"

namespace vashtel {

// A gun that is only to look at.
class Cannon : public engine::Sprite {
public:
    static Cannon* create() {
        auto* cannon = engine::autoreleased(new Cannon);
        muvex::ContentLoader::init(cannon, "entities/cannon.png");
        muvex::ResolutionUtil::scaleNodeToWidth(cannon, 60);
        return cannon;
    }
};

}  // namespace vashtel
