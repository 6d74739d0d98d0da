#include "yabbel/view/hud/PraiseBubble.h"

#include "common/view/SpeechLabel.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/nodehelper.h"

namespace yabbel {

void showPraiseBubble(engine::Node* layer, const std::string& words, engine::Vec2 at) {
    auto* bubble = engine::autoreleased(new common::SpeechLabel);
    bubble->initWithText(words);
    const float margin = bubble->getBubbleSize().width / 2 + 2;
    at.x = std::max(margin, std::min(at.x, layer->getContentSize().width - margin));
    muvex::nodehelper::set(bubble)->name("praise")->pos(at)->scale(0)->zorder(1)->add(layer);

    const engine::Vec2 rise(0, 10);
    auto* action = muvex::actionhelper::newaction()->sequence();
    action->spawn()->scaleto(0.2f, 1)->easebackout()->moveby(0.2f, rise)->end()->delay(0.5f);
    action->spawn()->scaleto(0.2f, 0)->easebackin()->moveby(0.2f, -rise)->easesineout()->end();
    action->removeself()->end()->run(bubble);
}

}  // namespace yabbel
