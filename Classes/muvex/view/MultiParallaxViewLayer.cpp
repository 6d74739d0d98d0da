/*
 * Moves background strips behind the play, each within the part of it that overhangs the screen.
 * addLayer() scales a strip and then calls its reset(), which measures the overhang and sets the
 * starting place; the advance methods use up what reset() worked out. A strip that changes its
 * size afterwards needs another reset().
 */
#include "muvex/view/MultiParallaxViewLayer.h"

#include "muvex/model/state/GameplaySession.h"
#include "muvex/utils/ContentLoader.h"
#include "muvex/utils/render/nodehelper.h"
#include "muvex/utils/render/view.h"
#include "muvex/view/GameplayScene.h"

#include <algorithm>

namespace muvex {

void SingleParallaxViewLayer::reset() {
    const engine::Rect screen = view::getVisibleRect(true);  // a background reaches under the notch
    const engine::Size size = nodehelper::getscaledsize(this);
    horizontalSlack_ = std::max(0.0f, size.width - screen.size.width);
    verticalSlack_ = std::max(0.0f, size.height - screen.size.height);
    // A strip 1500 high on a screen 1000 high has a slack of 500. With a startFraction of 0.1 it
    // starts 150 raised, which leaves 350 to rise, so its lower edge begins 350 below the
    // screen's.
    verticalRemainder_ = verticalSlack_ - size.height * startFraction_;

    base_ = {screen.getMidX(), screen.getMinY() - verticalRemainder_};
    setAnchorPoint({0.5f, 0});
    setPosition(base_);
}

void SingleParallaxViewLayer::advanceY(float distance) {
    // The cap stops the strip when its lower edge meets that of the screen, before a gap could
    // open there.
    const float move = std::min(verticalRemainder_, verticalRatio_ * distance);
    verticalRemainder_ -= move;
    setPositionY(getPositionY() + move);
}

void SingleParallaxViewLayer::advanceX(float distance) {
    // The strip starts centred, so half the slack lies on either side: 600 wide on a screen of 500
    // may move 50 each way.
    const float reach = horizontalSlack_ / 2;
    setPositionX(std::clamp(getPositionX() + distance, base_.x - reach, base_.x + reach));
}

MultiParallaxViewLayer* MultiParallaxViewLayer::create() {
    auto* layer = autoreleased(new MultiParallaxViewLayer);
    layer->init();
    return layer;
}

SingleParallaxViewLayer* MultiParallaxViewLayer::addLayer(const char* image, float verticalRatio, float startFraction,
                                                          float extraWidth) {
    auto* strip = autoreleased(new SingleParallaxViewLayer(verticalRatio, startFraction));
    ContentLoader::init(strip, image);
    // The strips are children of the session's scene and not of this layer, so they stay on show
    // until removeAllLayers() takes them out.
    GameplaySession::getInstance()->getScene()->addChild(strip);

    const engine::Size screen = view::getVisibleRect(true).size;
    nodehelper::set(strip)->stw((1 + extraWidth) * screen.width);
    if (nodehelper::height(strip) < screen.height) nodehelper::set(strip)->sth(screen.height);
    strip->reset();
    strips_.emplace_back(strip);
    return strip;
}

void MultiParallaxViewLayer::advanceY(float distance) {
    for (auto& strip : strips_) strip->advanceY(distance);
    for (size_t i = 0; i < advanceListeners_.size(); ++i) advanceListeners_[i](distance);
}

void MultiParallaxViewLayer::advanceX(float distance) {
    for (auto& strip : strips_) strip->advanceX(distance);
}

void MultiParallaxViewLayer::reset() {
    for (auto& strip : strips_) strip->reset();
}

void MultiParallaxViewLayer::removeAllLayers() {
    for (auto& strip : strips_) strip->removeFromParent();
    // Only the strips go; the advance listeners stay and are still called by advanceY().
    strips_.clear();
}

}  // namespace muvex
