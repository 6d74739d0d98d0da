/*
 * init() registers the sheet's frames, then hands its texture and the names of six bird pictures,
 * bird1 to bird6, to the inherited buildMixed().
 */
#include "quorvel/view/effects/QRVBackgroundEffect.h"

#include "engine/render/SpriteFrame.h"
#include "muvex/utils/render/nodehelper.h"

namespace quorvel {

bool QRVBackgroundEffect::init() {
    Sprite::init();
    engine::SpriteFrameCache::get().addSheet("intro/spritesheet.plist");
    std::vector<std::string> birds;
    for (int bird = 1; bird <= 6; ++bird) birds.push_back("birds/bird" + std::to_string(bird) + ".png");
    buildMixed(muvex::nodehelper::loadtexture("intro/spritesheet.png"), birds);
    return true;
}

}  // namespace quorvel
