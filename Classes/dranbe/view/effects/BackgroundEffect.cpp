#include "dranbe/view/effects/BackgroundEffect.h"

#include "engine/render/SpriteFrame.h"
#include "engine/render/Texture.h"
#include "engine/scene/Sprite.h"
#include "muvex/utils/render/SpriteUtils.h"

#include <string>

namespace dranbe::view {

using namespace engine;
using namespace muvex;

BackgroundEffect* BackgroundEffect::create() {
    auto* effect = autoreleased(new BackgroundEffect);
    effect->init();
    Texture* sheet = nodehelper::loadtexture("intro/food_spritesheet.png");
    if (!sheet) return effect;
    SpriteFrameCache::get().addSheet("intro/food_spritesheet.plist", sheet);

    effect->buildMixed(sheet, {"food/bacon.png", "food/burger.png", "food/cheese.png", "food/chicken.png",
                               "food/fries.png", "food/pizza.png", "food/sausage.png", "food/toast.png"});
    return effect;
}

}  // namespace dranbe::view
