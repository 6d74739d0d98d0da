/*
 * Shows the narrator's words in a box that waits off screen at `home_`, one visible width to the
 * right of its place. To speak, it goes home if it is elsewhere, changes its text there, glides in
 * and, if a time was given, goes home again. Both say and leave first stop what is running, so the
 * latest call wins.
 */
#include "wistomere/view/story/SpeechBubble.h"

#include "wistomere/model/Builders.h"

namespace wistomere {

SpeechBubble* SpeechBubble::createOffScreen(Node* stage) {
    auto* bubble = engine::autoreleased(new SpeechBubble);
    bubble->init();
    // Being 40 above the safe area's top, half of the box's 80, leaves the lower half in view.
    bubble->home_ = nodehelper::set(bubble)
                        ->positionRelativeSafeArea({1, 1})
                        ->addpos({40 + visibleWidth(), 40})
                        ->zorder(2)
                        ->name("solveBubble")
                        ->add(stage)
                        ->get()
                        ->getPosition();
    return bubble;
}

bool SpeechBubble::init() {
    Node::init();
    const Size size(safeRect().size.width - 20, 80);
    // The anchor is the upper right corner, which createOffScreen places by the corner of the safe
    // area.
    nodehelper::set(this)->size(size)->anchor({1, 1});
    // It reaches the screen's edge also beside a notch.
    const Size beyond(visibleRect().getMaxX() - safeRect().getMaxX(), 0);
    nodehelper::newscale9sprite()
        ->size(size + beyond)
        ->color(0xF0F0F0)
        ->add(this)
        ->center(nullptr)
        ->addx(beyond.width / 2);
    // Larger by 2 and behind the other, it shows as a rim 1 wide.
    nodehelper::newscale9sprite()
        ->size(size + beyond + Size(2, 2))
        ->color(0xA9A9A9)
        ->zorder(-1)
        ->add(this)
        ->center(nullptr)
        ->addx(beyond.width / 2);
    return true;
}

engine::Label* SpeechBubble::addText(const std::string& text) {
    // The font shrinks from 14 until the text fits in two lines, but not below 9, where a long
    // text may still take more.
    engine::Label* label = labelhelper::newlabel(14, text)->maxLineWidth(getContentSize().width - 60)->get();
    while (label->getLineCount() > 2 && label->getFontSize() > 9) label->setFontSize(label->getFontSize() - 1);
    label->setCascadeColorEnabled(false);
    label->setCascadeOpacityEnabled(false);
    // A quarter of the height is the middle of the lower half; the shift of -20 makes up for the
    // 40 that stick out on the right.
    nodehelper::set(label)->color(0x323232)->add(this)->posrparent({0.5f, 0.25f})->addx(-20);
    return label;
}

void SpeechBubble::say(const std::string& text, float seconds) {
    stopAllActions();
    actionhelper* steps = actionhelper::newaction()->sequence();
    if (getPosition() != home_) steps->moveto(0.25f, home_)->easeexpin();
    // The text changes only at home, out of sight. The position is set once more because the next
    // move is relative and would carry on any deviation.
    steps->func([this, text] {
        setPosition(home_);
        if (getChildByName("label")) removeChildByName("label");
        addText(text)->setName("label");
    });
    steps->moveby(0.25f, Vec2(-visibleWidth(), 0))->easeexpout();
    // With zero or less the bubble stays until the next say or leave.
    if (seconds > 0) steps->delay(seconds)->moveto(0.25f, home_)->easeexpin();
    steps->end()->run(this);
}

void SpeechBubble::leave() {
    stopAllActions();
    actionhelper::newaction()->moveto(0.25f, home_)->easeexpin()->run(this);
}

}  // namespace wistomere
