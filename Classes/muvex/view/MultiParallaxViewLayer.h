#pragma once

#include "engine/scene/Sprite.h"
#include "muvex/model/core/vars/AtomicRef.h"
#include "muvex/view/ViewLayer.h"

#include <functional>
#include <vector>

namespace muvex {

// One strip of background, at least as large as the screen, that gives way by its own share of the
// way travelled until its edge is reached.
class SingleParallaxViewLayer : public engine::Sprite {
public:
    // startFraction: the part of the strip's height by which it starts raised.
    SingleParallaxViewLayer(float verticalRatio, float startFraction)
        : verticalRatio_(verticalRatio), startFraction_(startFraction) {}

    virtual void advanceY(float distance);
    virtual void advanceX(float distance);
    virtual void reset();  // back to the start, for the strip's present size

private:
    float verticalSlack_ = 0;
    float verticalRatio_;
    float startFraction_;
    float verticalRemainder_ = 0;  // how far the strip may still rise
    float horizontalSlack_ = 0;
    engine::Vec2 base_;
};

// Background strips that scroll at different speeds and so give depth.
class MultiParallaxViewLayer : public ViewLayer {
public:
    static MultiParallaxViewLayer* create();

    // The strip is shown in the session's scene, (1 + extraWidth) times as wide as the screen.
    SingleParallaxViewLayer* addLayer(const char* image, float verticalRatio, float startFraction, float extraWidth);
    void addAdvanceListener(std::function<void(float)> listener) { advanceListeners_.push_back(std::move(listener)); }

    virtual void advanceY(float distance);
    virtual void advanceX(float distance);
    virtual void reset();
    virtual void removeAllLayers();

private:
    std::vector<AtomicRef<SingleParallaxViewLayer*>> strips_;
    std::vector<std::function<void(float)>> advanceListeners_;  // called with the vertical distance
};

}  // namespace muvex
