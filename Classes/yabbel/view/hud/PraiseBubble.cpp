/*
 * Makes a speech label, keeps it within the layer's width and starts its pop-up.
 */
#include "yabbel/view/hud/PraiseBubble.h"

#include "muvex/utils/render/nodehelper.h"

namespace yabbel {

common::SpeechLabel* showPraiseBubble(engine::Node* layer, const std::string& words, engine::Vec2 at) {
    auto* bubble = engine::autoreleased(new common::SpeechLabel);
    bubble->initWithText(words);
    const float margin = bubble->getBubbleSize().width / 2 + 2;
    // On a layer 320 wide, a bubble 100 wide has a margin of 52, so its middle stays between 52
    // and 268.
    at.x = std::max(margin, std::min(at.x, layer->getContentSize().width - margin));
    muvex::nodehelper::set(bubble)->name("praise")->pos(at)->zorder(1)->add(layer);

    bubble->popUp(0.5f);
    return bubble;
}

}  // namespace yabbel
