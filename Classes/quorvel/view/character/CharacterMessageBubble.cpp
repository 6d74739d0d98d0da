/*
 * Shows a character's text in a bubble that fades in and out. show() and hide() set only the
 * wanted text_; refreshVisibilityState() compares it with what the label holds and starts a fade,
 * and the end of that fade calls it again, so that a change made in between is caught up on.
 * transitioning_ keeps two fades from overlapping. From appear() until disappear() a
 * CharacterMessageBubbleAction moves the bubble and calls back setArrowOffset(), which keeps the
 * dot within arrowRange_.
 */
#include "quorvel/view/character/CharacterMessageBubble.h"

#include "engine/base/Random.h"
#include "engine/scene/Label.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "quorvel/model/Running.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/board/block/DisplayBlock.h"
#include "quorvel/view/character/CharacterMessageBubbleAction.h"

#include <algorithm>

namespace quorvel {

using muvex::actionhelper;
using muvex::nodehelper;

namespace {

constexpr int COLOR = 0x506473;
constexpr int TYPING_TAG = 10;
constexpr int HIDE_TAG = 100;
constexpr float SECONDS_A_LETTER = 0.05f;
constexpr float FADE_SECONDS = 0.25f;

}  // namespace

CharacterMessageBubble::CharacterMessageBubble() = default;

CharacterMessageBubble::~CharacterMessageBubble() = default;

bool CharacterMessageBubble::init() {
    Node::init();
    const engine::Size size(nodehelper::vs.width * 0.6f, 25);
    nodehelper::set(this)->size(size)->anchor({0.5f, 0.5f});
    background_ = nodehelper::newscale9sprite("very-small")->size(size)->color(COLOR)->add(this)->center(this)->get();
    label_ = muvex::labelhelper::newlabel(11, "")->maxLineWidth(nodehelper::vs.width * 0.7f)->get();
    nodehelper::set(label_)->add(this)->center(this);

    pointer_ = muvex::spritehelper::newsprite("verySmallCircle.png")->color(COLOR)->stw(10)->get();
    nodehelper::set(pointer_)->zorder(-1)->add(this)->center(this)->y(0);
    auto* bob = actionhelper::newaction()->forever()->sequence();
    for (int i = 0; i < 5; ++i) {
        const float y = engine::uniformFloat(-10, 2);
        // Each step adds y and takes it away again, so the endless loop never lets the dot drift
        // from its place.
        bob->moveby(0.5f, engine::Vec2(0, y))->easesineinout()->moveby(0.5f, engine::Vec2(0, -y))->easesinein();
    }
    bob->end()->end()->run(pointer_);

    setVisible(false);
    return true;
}

// Whoever takes the bubble off the stage ends its fade.
void CharacterMessageBubble::cleanup() {
    Node::cleanup();
    // With its actions gone, the fade's end is never called. Were the flag left set,
    // refreshVisibilityState() would return early from then on.
    transitioning_ = false;
}

// --- What it says ---

void CharacterMessageBubble::show(const std::string& text, float seconds) {
    text_ = text;
    refreshVisibilityState();
    // The timer of an earlier message would otherwise hide this one too soon.
    stopActionByTag(HIDE_TAG);
    if (seconds <= 0) return;
    actionhelper::newaction()->sequence()->delay(seconds)->func([this] { hide(); })->end()->tag(HIDE_TAG)->run(this);
}

void CharacterMessageBubble::hide() {
    text_.clear();
    refreshVisibilityState();
}

// During a fade nothing changes. Its end comes here again.
void CharacterMessageBubble::refreshVisibilityState() {
    // If "B" is shown while "A" fades in, this returns and "B" waits in text_. At the end of the
    // fade the label still holds "A", so appear() runs again with "B".
    if (transitioning_ || label_->getString() == text_) return;
    if (!text_.empty()) {
        appear();
    } else if (isVisible()) {
        disappear();
    }
}

void CharacterMessageBubble::appear() {
    // Comes first because followAction_ has to exist for refreshMessageBubble() further down.
    setActionEnabled(true);
    label_->setString(text_);
    const engine::Size size = label_->getContentSize() + engine::Size(16, 8);
    setContentSize(size);
    // The background must have its new size before refreshMessageBubble(), which reads the width
    // back through getBackgroundWidth().
    nodehelper::set(background_)->size(size)->center(this);
    nodehelper::set(label_)->center(this);
    if (typing_) typeText();
    // Keeps the dot 20 units away from either end. A bubble 116 wide gives a reach of 38; at 40 or
    // less the reach is 0 and the dot stays in the middle.
    const float reach = std::max(0.0f, size.width / 2 - 20);
    arrowRange_ = {-reach, reach};
    if (followAction_) followAction_->refreshMessageBubble();

    transitioning_ = true;
    const auto end = [this] {
        // Has to be cleared before the call below, which would otherwise return at once.
        transitioning_ = false;
        refreshVisibilityState();
    };
    actionhelper::newaction()->sequence()->show()->fadein(FADE_SECONDS)->func(end)->end()->run(this);
}

void CharacterMessageBubble::disappear() {
    transitioning_ = true;
    const auto end = [this] {
        transitioning_ = false;
        // Matters when the same text is asked for again during the fade-out: "A" would equal "A",
        // and the bubble would stay hidden.
        label_->setString("");
        refreshVisibilityState();
    };
    actionhelper::newaction()->sequence()->fadeout(FADE_SECONDS)->hide()->func(end)->end()->run(this);
    setActionEnabled(false);
}

void CharacterMessageBubble::typeText() {
    float delay = 0;
    for (int i = 0; i < label_->getStringLength(); ++i) {
        engine::Sprite* letter = label_->getLetter(i);
        if (!letter) continue;
        letter->stopAllActions();
        letter->setOpacity(0);
        actionhelper::newaction()->sequence()->delay(delay)->fadein(0)->end()->tag(TYPING_TAG)->run(letter);
        delay += SECONDS_A_LETTER;
    }
}

bool CharacterMessageBubble::isTypingAnimationInProgress() {
    for (int i = 0; i < label_->getStringLength(); ++i) {
        const engine::Sprite* letter = label_->getLetter(i);
        if (letter && letter->getActionByTag(TYPING_TAG)) return true;
    }
    return false;
}

void CharacterMessageBubble::fastforwardTypingAnimation() {
    for (int i = 0; i < label_->getStringLength(); ++i) {
        engine::Sprite* letter = label_->getLetter(i);
        if (!letter) continue;
        letter->stopAllActions();
        // A letter still waiting for its turn has opacity 0, so stopping its action alone would
        // leave it hidden.
        letter->setOpacity(255);
    }
}

// --- Where it is ---

void CharacterMessageBubble::setArrowOffset(float offset) {
    const MainGameBoard* board = running::board();
    if (board && board->isBlockSpeedFalling()) return;
    // The offset counts from the middle but the position from the left edge. At width 116 and
    // reach 38, an offset of 50 becomes 38, and x is 58 + 38 = 96.
    pointer_->setPositionX(getContentSize().width / 2 + std::clamp(offset, arrowRange_.min, arrowRange_.max));
}

void CharacterMessageBubble::setFaceBlock(DisplayBlock* block) {
    // Kept even without an action, so that setActionEnabled() can hand it to the next one.
    faceBlock_ = block;
    if (followAction_) followAction_->setFollowedBlock(block);
}

void CharacterMessageBubble::setActionEnabled(bool enabled) {
    // An action that no longer runs counts as off, so enabling then replaces it with a new one.
    if (enabled == (followAction_ && followAction_->isRunning())) return;
    if (!enabled) {
        // The member is emptied before finish(), so whatever that sets off no longer finds the
        // action here.
        if (const auto action = std::exchange(followAction_, nullptr)) action->finish();
        return;
    }
    followAction_ = engine::autoreleased(new CharacterMessageBubbleAction);
    followAction_->setFollowedBlock(faceBlock_);
    followAction_->runAction();
}

float CharacterMessageBubble::getBackgroundWidth() const { return nodehelper::width(background_); }

}  // namespace quorvel
