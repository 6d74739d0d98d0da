/*
 * Creates the effect manager first, then leaves the rest to the base layer.
 */
#include "torvid/view/MainLayer.h"

namespace torvid::view {

bool MainLayer::init() {
    constexpr float CLOUD_DELAY = 0.025f;
    effectManager_ = common::EffectManager::create(CLOUD_DELAY);
    return WorldLayer::init();
}

}  // namespace torvid::view
