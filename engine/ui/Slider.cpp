/*
 * Turns a finger's place on a track into a whole percentage, and shows it by moving a thumb and
 * cropping a picture. init() builds the sprites and one touch listener, whose handlers pass each
 * position to dragTo(). Both dragTo() and outside callers change the value through setPercent(),
 * which keeps percent_, thumb and picture in step; only dragTo() reports the change.
 */
#include "engine/ui/Slider.h"

#include "engine/input/InputDispatcher.h"

#include <algorithm>
#include <cmath>

namespace engine {

Slider* Slider::create(const std::string& track, const std::string& progress, const std::string& thumb) {
    auto* slider = new Slider;
    return created(slider, slider->init(track, progress, thumb));
}

bool Slider::init(const std::string& track, const std::string& progress, const std::string& thumb) {
    if (!Node::init()) return false;
    // A repeated init() takes out the old parts before it makes new ones. The listener stays, as
    // listenToTouches() makes only one.
    for (auto& old : {track_, progress_, thumb_}) removeChild(old);
    track_ = Sprite::createWithSpriteFrameName(track);
    progress_ = Sprite::createWithSpriteFrameName(progress);
    thumb_ = Sprite::createWithSpriteFrameName(thumb);
    if (!track_ || !progress_ || !thumb_) return false;

    setAnchorPoint({0.5f, 0.5f});
    setContentSize(track_->getContentSize());
    setCascadeColorEnabled(true);
    setCascadeOpacityEnabled(true);
    const Vec2 middle = Vec2(getContentSize()) / 2;
    track_->setPosition(middle);
    progress_->setAnchorPoint({0, 0.5f});
    // The left end stays put while the width changes: with a track of 200 and a picture of 180 it
    // is at 100 - 90 = 10.
    progress_->setPosition(middle.x - progress_->getContentSize().width / 2, middle.y);
    // Kept before setPercent() crops the sprite. Each crop starts from this full width; otherwise
    // successive crops would multiply.
    progressRect_ = progress_->getTextureRect();
    for (auto& part : {track_, progress_, thumb_}) addChild(part);
    setPercent(percent_);
    listenToTouches();
    return true;
}

void Slider::listenToTouches() {
    if (listener_) return;
    listener_ = TouchListener::create();
    listener_->setSwallowTouches(true);
    listener_->onTouchBegan = [this](Touch* touch, Event*) {
        if (!isVisible() || !isTouchedAt(touch->getLocation())) return false;
        if (const auto callback = onDragBegan_) callback();
        dragTo(touch->getLocation());
        return true;
    };
    listener_->onTouchMoved = [this](Touch* touch, Event*) { dragTo(touch->getLocation()); };
    listener_->onTouchEnded = [this](Touch*, Event*) {
        if (const auto callback = onDragEnded_) callback();
    };
    listener_->onTouchCancelled = listener_->onTouchEnded;
    InputDispatcher::get().add(listener_, this);
}

void Slider::setEnabled(bool enabled) {
    if (listener_) listener_->setEnabled(enabled);
}

void Slider::setPercent(int percent) {
    percent_ = std::clamp(percent, 0, 100);
    if (!thumb_) return;
    // At 25 % of a track 200 wide the thumb's centre is at 50, and a picture 180 wide shows its
    // left 45.
    const float share = static_cast<float>(percent_) / 100;
    thumb_->setPosition(getContentSize().width * share, getContentSize().height / 2);
    Rect shown = progressRect_;
    shown.size.width *= share;
    progress_->setTextureRect(shown);
}

// The thumb may stand out beyond the ends and sides of the track.
bool Slider::isTouchedAt(const Vec2& location) const {
    // A track of 200 x 10 with a thumb of 30 x 40 takes touches from -15 to 215 across and from
    // -15 to 25 up.
    const Size track = getContentSize(), thumb = thumb_->getContentSize();
    const float height = std::max(track.height, thumb.height);
    return Rect(-thumb.width / 2, (track.height - height) / 2, track.width + thumb.width, height)
        .containsPoint(convertToNodeSpace(location));
}

void Slider::dragTo(const Vec2& location) {
    const float share = convertToNodeSpace(location).x / std::max(getContentSize().width, 1.0f);
    // Rounds to the nearest percent: 75 on a track of 200 is 37.5 and gives 38. Moves within the
    // same percent then call nobody.
    const int percent = static_cast<int>(std::lround(std::clamp(share, 0.0f, 1.0f) * 100));
    if (percent == percent_) return;
    setPercent(percent);
    if (const auto callback = onChanged_) callback(percent);
}

}  // namespace engine
