#pragma once

#include "engine/base/Ref.h"
#include "engine/scene/Animation.h"
#include "engine/scene/Sprite.h"
#include "muvex/model/core/vars/AtomicRef.h"

namespace quorvel {

// A film strip on a sprite of its own.
class Effect : public engine::Ref {
public:
    engine::Sprite* getNode() const { return node_; }
    engine::Animation* getAnimation() const { return animation_; }

protected:
    engine::Sprite* node_ = nullptr;  // keeps this
    muvex::AtomicRef<engine::Animation*> animation_;
};

// Splashes, bursts and clouds for the board and the screens.
class EffectManager : public engine::Ref {
public:
    enum class Name : int {
        Cloud = 0,
        BubbleBurst,
        Splash,
        Rotate,
        DoubleSpin,
        CircleBurst1,
        CircleBurst2,
        CircleBurst3,
        ElectricCloud,
        ElectricRotation,
        Line,
        SmashCenter,
        SmashSide,
    };

    virtual void init();
    // Add its node where it should play. Null when the pictures aren't there (yet). Without `playAndRemove` the caller
    // plays it.
    Effect* createEffect(Name name, bool playAndRemove);
};

}  // namespace quorvel
