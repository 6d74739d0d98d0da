#pragma once

#include "engine/scene/Layer.h"
#include "muvex/model/core/vars/Cancellable.h"

#include <functional>

namespace muvex {
class actionhelper;
}

namespace pelkin {

// A sheet of one colour over the whole screen that lets no touch through, while what is behind it changes. At first it
// can't be seen.
class Cover : public engine::GradientLayer {
public:
    static constexpr int Z_ORDER = 1000;
    static constexpr const char* NAME = "transition";

    // Half the duration is for coming, half for going; 0 means 0.8 s.
    static Cover* create(const engine::ColorRgb& color, const engine::Vec2& along, float duration);
    static engine::Rect screenWithMargin();
    ~Cover() override;

    void addToScene(int zOrder);  // the running one

    // Comes in along its direction, one half after the other, up to this alpha. Then calls back.
    void sweepIn(int alpha, std::function<void()> onCovered);
    void sweepOut(float delay);  // and removes itself

    // Cancelling the handle clears the cover away. It is of no use once the cover has gone in another way.
    muvex::Cancellable* makeHandle();

private:
    muvex::actionhelper* addSweep(muvex::actionhelper* chain, int fromAlpha, int toAlpha);

    muvex::AtomicRef<muvex::Cancellable*> onHide_;
    float sweepSeconds_ = 0;
    int alpha_ = 0;
};

}  // namespace pelkin
