/*
 * Changes a node's opacity, colour, visibility, percentage, picture or mirroring. A timed action
 * is built by its create, which stores the end and lets made set the duration, so create can give
 * null. The fades, the tint and the percentage read their start from the node in startWithTarget;
 * update then works out the value from start, end and progress alone, which lets progress jump or
 * run backwards. The instant actions do their work in update and note beforehand what they found,
 * for reverse to use.
 */
#include "engine/actions/LookActions.h"

#include "engine/actions/Made.h"
#include "engine/base/Log.h"
#include "engine/scene/Animation.h"
#include "engine/scene/ProgressTimer.h"
#include "engine/scene/Sprite.h"

#include <algorithm>
#include <cmath>

namespace engine {

FadeTo* FadeTo::create(float seconds, int opacity) {
    auto* fade = new FadeTo;
    // Out of range values are pulled in: 300 becomes 255 and -5 becomes 0.
    fade->end_ = static_cast<float>(std::clamp(opacity, 0, 255));
    return made(fade, seconds);
}

// The cast loses nothing, as end_ is a whole number from 0 to 255.
FadeTo* FadeTo::clone() const { return create(getDuration(), static_cast<int>(end_)); }

void FadeTo::startWithTarget(Node* target) {
    IntervalAction::startWithTarget(target);
    start_ = static_cast<float>(target->getOpacity());
}

void FadeTo::update(float progress) {
    // Rounded, not cut off: from 255 to 0 at progress 0.25 the value is 191.25, set as 191.
    if (getTarget()) getTarget()->setOpacity(static_cast<int>(std::lround(start_ + (end_ - start_) * progress)));
}

FadeIn* FadeIn::create(float seconds) {
    auto* fade = new FadeIn;
    // Only the end is fixed. The node isn't made transparent first, so a fade in on a node at 255
    // changes nothing.
    fade->end_ = 255;
    return made(fade, seconds);
}

FadeIn* FadeIn::clone() const { return create(getDuration()); }

// Leads to 0, not to the opacity at which this fade began.
FadeTo* FadeIn::reverse() const { return FadeOut::create(getDuration()); }

// Needs no end of its own, since FadeTo::end_ starts as 0.
FadeOut* FadeOut::create(float seconds) { return made(new FadeOut, seconds); }

FadeOut* FadeOut::clone() const { return create(getDuration()); }

FadeTo* FadeOut::reverse() const { return FadeIn::create(getDuration()); }

TintTo* TintTo::create(float seconds, const ColorRgb& color) {
    auto* tint = new TintTo;
    tint->end_ = color;
    return made(tint, seconds);
}

TintTo* TintTo::clone() const { return create(getDuration(), end_); }

void TintTo::startWithTarget(Node* target) {
    IntervalAction::startWithTarget(target);
    start_ = target->getColor();
}

void TintTo::update(float progress) {
    if (!getTarget()) return;
    // Works in int so that a falling channel gives a negative difference: from 200 to 100 at 0.25
    // is 175. The clamp matters if progress leaves 0 to 1: from 100 to 250 at 1.2 would be 280 and
    // becomes 255.
    auto between = [progress](int from, int to) {
        const float value = static_cast<float>(from) + static_cast<float>(to - from) * progress;
        return std::clamp(static_cast<int>(std::lround(value)), 0, 255);
    };
    getTarget()->setColor({between(start_.r, end_.r), between(start_.g, end_.g), between(start_.b, end_.b)});
}

Blink* Blink::create(float seconds, int times) {
    auto* blink = new Blink;
    // A negative count becomes 0, which update takes as staying visible throughout.
    blink->times_ = std::max(times, 0);
    return made(blink, seconds);
}

Blink* Blink::clone() const { return create(getDuration(), times_); }

Blink* Blink::reverse() const { return create(getDuration(), times_); }

void Blink::update(float progress) {
    if (!getTarget()) return;
    // The whole part of phase counts blinks, the fraction is the place within one: hidden in the
    // first half, visible in the second. With 2 blinks, progress 0.2 gives 0.4, hidden, and 0.3
    // gives 0.6, visible. At progress 1 the fraction is 0 again, which would hide the node, hence
    // the separate test.
    const float phase = progress * static_cast<float>(times_);
    getTarget()->setVisible(progress >= 1 || times_ == 0 || phase - std::floor(phase) >= 0.5f);
}

void Blink::stop() {
    // A blink cut off in a hidden half would otherwise leave the node hidden. A node that was
    // hidden before the blink ends visible too.
    if (getTarget()) getTarget()->setVisible(true);
    IntervalAction::stop();
}

ProgressTo* ProgressTo::create(float seconds, float percent) {
    auto* action = new ProgressTo;
    action->end_ = percent;
    return made(action, seconds);
}

ProgressTo* ProgressTo::clone() const { return create(getDuration(), end_); }

void ProgressTo::startWithTarget(Node* target) {
    IntervalAction::startWithTarget(target);
    auto* timer = dynamic_cast<ProgressTimer*>(target);
    // Another kind of node is reported here; update then finds no timer either and does nothing.
    if (!timer) assertion();
    start_ = timer ? timer->getPercentage() : 0;
}

void ProgressTo::update(float progress) {
    // At progress 1 the stored end is used as it is, because the sum could miss it by a rounding
    // error.
    if (auto* timer = dynamic_cast<ProgressTimer*>(getTarget()))
        timer->setPercentage(progress == 1 ? end_ : start_ + (end_ - start_) * progress);
}

Animate* Animate::create(Animation* animation) {
    if (!animation) {
        assertion();
        return nullptr;
    }
    auto* animate = new Animate;
    animate->animation_ = animation;
    // Loops below 1 count as one, and update must count them the same way, or the pictures would
    // not fit the duration. A pass of 0.5 seconds with 3 loops lasts 1.5.
    return made(animate, animation->getDuration() * static_cast<float>(std::max(animation->getLoops(), 1)));
}

Animate* Animate::clone() const {
    Animate* copy = create(animation_);
    // The direction isn't known to create, so it is carried over here. Both actions refer to the
    // same Animation.
    if (copy) copy->backwards_ = backwards_;
    return copy;
}

Animate* Animate::reverse() const {
    Animate* back = create(animation_);
    if (back) back->backwards_ = !backwards_;
    return back;
}

void Animate::startWithTarget(Node* target) {
    IntervalAction::startWithTarget(target);
    // No index is -1, so the first update of every run sets a picture, even the one that the last
    // run ended on.
    shown_ = -1;
    if (!dynamic_cast<Sprite*>(target)) assertion();
}

void Animate::update(float progress) {
    const int count = static_cast<int>(animation_->getFrames().size());
    auto* sprite = dynamic_cast<Sprite*>(getTarget());
    // Without pictures the clamp below would get an upper limit of -1 and the remainder a divisor
    // of 0.
    if (!sprite || count == 0) return;
    // Pictures over all loops. With 4 pictures and 2 loops that is 8: progress 0.7 gives step 5,
    // the second picture (index 1), or index 2 when backwards. Progress 1 gives 8, held at 7, so
    // the end shows the last picture and doesn't wrap to the first.
    const int all = count * std::max(animation_->getLoops(), 1);
    // A little is added, since the moment at which a picture is due may be reckoned a hair too early.
    const int step = std::clamp(static_cast<int>(progress * static_cast<float>(all) + 0.001f), 0, all - 1) % count;
    const int index = backwards_ ? count - 1 - step : step;
    // A picture that other code sets meanwhile stays until the index changes.
    if (index == shown_) return;
    shown_ = index;
    sprite->setSpriteFrame(animation_->getFrames()[static_cast<std::size_t>(index)]);
}

Show* Show::create() { return autoreleased(new Show); }

Show* Show::clone() const { return create(); }

InstantAction* Show::reverse() const {
    if (before_) return Show::create();
    return Hide::create();
}

void Show::update(float) {
    if (!getTarget()) return;
    // Must be read before the node is shown, or before_ would be true whatever the node was.
    before_ = getTarget()->isVisible();
    getTarget()->setVisible(true);
}

Hide* Hide::create() { return autoreleased(new Hide); }

Hide* Hide::clone() const { return create(); }

InstantAction* Hide::reverse() const {
    if (before_) return Show::create();
    return Hide::create();
}

void Hide::update(float) {
    if (!getTarget()) return;
    // Read before hiding, as in Show.
    before_ = getTarget()->isVisible();
    getTarget()->setVisible(false);
}

FlipX* FlipX::create(bool flipped) {
    auto* flip = new FlipX;
    flip->flipped_ = flipped;
    // Stands in until update has looked at the sprite, so that reverse has an answer before the
    // first run.
    flip->before_ = !flipped;
    return autoreleased(flip);
}

// The copy starts afresh: it takes the wanted state, not what this one found on its sprite.
FlipX* FlipX::clone() const { return create(flipped_); }

// If the sprite was already flipped the wanted way, the reversed action sets that same state
// again.
FlipX* FlipX::reverse() const { return create(before_); }

void FlipX::update(float) {
    auto* sprite = dynamic_cast<Sprite*>(getTarget());
    // Without a sprite nothing is noted, and before_ keeps its last value.
    if (!sprite) return;
    before_ = sprite->isFlippedX();
    sprite->setFlippedX(flipped_);
}

FlipY* FlipY::create(bool flipped) {
    auto* flip = new FlipY;
    flip->flipped_ = flipped;
    flip->before_ = !flipped;
    return autoreleased(flip);
}

FlipY* FlipY::clone() const { return create(flipped_); }

FlipY* FlipY::reverse() const { return create(before_); }

void FlipY::update(float) {
    auto* sprite = dynamic_cast<Sprite*>(getTarget());
    if (!sprite) return;
    // Noted before the flip, since reverse builds its action from it.
    before_ = sprite->isFlippedY();
    sprite->setFlippedY(flipped_);
}

}  // namespace engine
