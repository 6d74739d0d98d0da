/*
 * Celebrates a finished level in two steps: confetti when the layer is created, then the dim, the
 * headline and the button after 1.5 seconds. When the player goes on, the button is swapped for
 * two halves that fall apart.
 */
#include "lumotrine/view/screens/LevelCompleteLayer.h"

#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/spritehelper.h"

namespace lumotrine {

LevelCompleteLayer* LevelCompleteLayer::create(std::function<void()> onContinue) {
    auto* layer = engine::autoreleased(new LevelCompleteLayer);
    layer->init();
    layer->setName("levelComplete");
    // The confetti lies above the button, and the hint, at 11, above the confetti.
    layer->addConfetti(10);
    layer->scheduleOnce("content", 1.5f, [layer, then = std::move(onContinue)](float) { layer->addContent(then); });
    return layer;
}

void LevelCompleteLayer::addContent(std::function<void()> onContinue) {
    muvex::actionhelper::newaction()->fadeto(0.25f, 165)->run(wires::addDim(this, 0));
    ticket_ = addNews("Level Complete!", "playButton.png", std::move(onContinue));
    muvex::nodehelper::set(wires::addCaption(this, 20, ""))->name("hint")->posr({0.5f, 0.05f})->zorder(11);
}

void LevelCompleteLayer::onLeave() {
    // The halves take over at the same spot and with the same width, so the change isn't seen.
    ticket_->setVisible(false);
    for (const float side : {-1.0f, 1.0f}) {
        muvex::nodehelper* half = muvex::spritehelper::newsprite(side < 0 ? "ticketLeft.png" : "ticketRight.png");
        half->add(this)->stw(0.65f * muvex::nodehelper::vs.width)->pos(ticket_->getPosition());
        // The side sets the direction: the left half turns by −16 degrees and moves 26 to the
        // left, the right half mirrors it.
        muvex::actionhelper* fall = muvex::actionhelper::newaction()->spawn()->rotateby(0.25f, 16 * side);
        fall->moveby(0.25f, engine::Vec2(26 * side, -45))->easesinein()->end()->run(half->get());
    }
}

}  // namespace lumotrine
