/*
 * Shows the dim, the news and the confetti all at once, without the delay of the level's end;
 * pressing the doughnut goes on.
 */
#include "lumotrine/view/screens/SkinUnlockedLayer.h"

namespace lumotrine {

SkinUnlockedLayer* SkinUnlockedLayer::create(std::function<void()> onContinue) {
    auto* layer = engine::autoreleased(new SkinUnlockedLayer);
    layer->init();
    layer->setName("skinUnlocked");
    wires::addDim(layer, 0.65f);
    layer->addNews("New Skin Unlocked", "donutBall.png", std::move(onContinue));
    layer->addConfetti(0);
    return layer;
}

}  // namespace lumotrine
