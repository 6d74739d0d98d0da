#include "dranbe/view/effects/BackgroundEffect.h"

#include "engine/base/Random.h"
#include "engine/render/SpriteFrame.h"
#include "engine/render/Texture.h"
#include "engine/scene/Sprite.h"
#include "engine/scene/SpriteBatch.h"
#include "muvex/utils/render/SpriteUtils.h"

#include <string>

namespace dranbe::view {

using namespace engine;
using namespace muvex;

BackgroundEffect* BackgroundEffect::create() {
    static constexpr const char* foods[] = {"bacon", "burger", "cheese",  "chicken",
                                            "fries", "pizza",  "sausage", "toast"};
    auto* effect = autoreleased(new BackgroundEffect);
    effect->init();
    Texture* sheet = nodehelper::loadtexture("intro/food_spritesheet.png");
    if (!sheet) return effect;
    SpriteFrameCache::get().addSheet("intro/food_spritesheet.plist", sheet);

    int first = 0;  // of a column; never that of the one before
    effect->build(SpriteBatch::createWithTexture(sheet), [&first](int, int row) {
        if (row == 0) {
            const int drawn = uniformInt(1, 8);
            first = drawn == first ? drawn + 2 : drawn;
        }
        return Sprite::createWithSpriteFrameName(std::string("food/") + foods[(first + row) % 8] + ".png");
    });
    return effect;
}

}  // namespace dranbe::view
