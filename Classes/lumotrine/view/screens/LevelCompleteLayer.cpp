#include "lumotrine/view/screens/LevelCompleteLayer.h"

#include "muvex/utils/render/ActionUtils.h"

namespace lumotrine {

LevelCompleteLayer* LevelCompleteLayer::create(std::function<void()> onContinue) {
    auto* layer = engine::autoreleased(new LevelCompleteLayer);
    layer->init();
    layer->setName("levelComplete");
    layer->addConfetti(10);
    layer->scheduleOnce("content", 1.5f, [layer, then = std::move(onContinue)](float) { layer->addContent(then); });
    return layer;
}

void LevelCompleteLayer::addContent(std::function<void()> onContinue) {
    muvex::actionhelper::newaction()->fadeto(0.25f, 165)->run(wires::addDim(this, 0));
    addNews("Level Complete!", "playButton.png", std::move(onContinue));
}

}  // namespace lumotrine
