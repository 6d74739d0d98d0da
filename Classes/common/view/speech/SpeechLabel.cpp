/*
 * Builds a bubble around a picture or a line of text, and moves it. Both ways of starting end in
 * initWithContent(), which has to run before the arrow can be turned, since it creates it.
 */
#include "common/view/speech/SpeechLabel.h"

#include "engine/scene/Label.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

#include <algorithm>

namespace common {

using namespace engine;
using namespace muvex;

namespace {

constexpr float ARROW_HEIGHT = 0.065f;  // a share of the bubble's

}  // namespace

bool SpeechLabel::initWithImage(const std::string& file) {
    return initWithContent(spritehelper::newsprite(file)->get());
}

bool SpeechLabel::initWithText(const std::string& text) {
    return initWithContent(labelhelper::color(ColorRgb::BLACK)->newlabel(30, text)->get());
}

bool SpeechLabel::initWithContent(Node* content) {
    Node::init();
    const Size inside = content->getContentSize();
    const float aspect = inside.height > 0 ? inside.width / inside.height : 1;
    // The content gets a height of 34, with 15 free on either side. An aspect of 4 gives 4 * 34 +
    // 30 = 166; a square one would give 64 and is widened to 90.
    const Size size(std::max(aspect * 34 + 30, 90.0f), 50);
    setContentSize(size);

    Node* bubble = nodehelper::newscale9sprite("hiBubbleBg.png", 0.25f)->size(size)->add(this)->get();
    // Only the bubble is scaled to the screen. The label's content size keeps the unscaled
    // numbers, and bubbleSize_ holds the scaled ones.
    nodehelper::set(bubble)->sth(0.05f * nodehelper::vs.height);
    arrow_ = spritehelper::newsprite("hiBubbleArrow.png")->add(bubble)->posrparent({0.5f, ARROW_HEIGHT})->get();
    nodehelper::set(content)->add(bubble)->box({15, 8, size.width - 30, 34}, {0.5f, 0.5f});

    bubbleSize_ = size * bubble->getScale();
    nodehelper::set(this)->cascadeOpacity(true);
    return true;
}

void SpeechLabel::pointUp() { nodehelper::set(arrow_)->rot(180)->posrparent({0.5f, 1 - ARROW_HEIGHT}); }

void SpeechLabel::popUp(float seconds, EaseType sinking) {
    const Vec2 rise(0, 10);
    auto* steps = actionhelper::newaction()->sequence();
    // getScale() is read here, before setScale(0) below; the other way round the bubble would grow
    // to nothing.
    steps->spawn()->scaleto(0.2f, getScale())->easebackout()->moveby(0.2f, rise)->end()->delay(seconds);
    steps->spawn()->scaleto(0.2f, 0)->easebackin()->moveby(0.2f, -rise)->ease(sinking)->end();
    setScale(0);
    steps->removeself()->end()->run(this);
}

void SpeechLabel::runBobbingAction() {
    // helper() carries on the chain begun here.
    actionhelper::newaction()->forever()->sequence();
    actionhelper::helper()->moveby(0.5f, Vec2(0, 5))->easesinein()->moveby(0.5f, Vec2(0, -5))->easesineout();
    actionhelper::helper()->end()->end()->run(this);
}

}  // namespace common
