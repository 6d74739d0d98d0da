#pragma once

#include "engine/base/Ref.h"
#include "engine/scene/Animation.h"
#include "engine/scene/Sprite.h"
#include "muvex/model/core/vars/AtomicRef.h"

#include <string>

namespace common {

// A film strip.
struct EffectDefinition {
    // Those of the effects sheet.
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

    std::string format;  // of its pictures' names: "%d" counts from 0
    int frameCount = 0;
    float delay = 0;  // seconds for each picture
};

// A film strip on a sprite of its own.
class Effect : public engine::Ref {
public:
    Effect(engine::Sprite* node, engine::Animation* animation) : node_(node), animation_(animation) {}

    engine::Sprite* getNode() const { return node_; }
    engine::Animation* getAnimation() const { return animation_; }

private:
    engine::Sprite* node_;  // keeps this
    muvex::AtomicRef<engine::Animation*> animation_;
};

// Splashes, bursts and clouds from the sheet "effects/effects".
class EffectManager : public engine::Ref {
public:
    using Name = EffectDefinition::Name;

    // The pictures come a little later. `cloudDelay` is the seconds for each picture of the cloud.
    static EffectManager* create(float cloudDelay = 1 / 30.0f);
    virtual void init();  // create() has called it

    // Add its node where it should play. Null when the pictures aren't there (yet). Without `playAndRemove` the caller
    // plays it.
    Effect* createEffect(Name name, bool playAndRemove);
    Effect* createEffect(const EffectDefinition& definition, bool playAndRemove);
    Effect* createAndRunEffect(const std::string& format, int frameCount, float delay, bool playAndRemove);

private:
    float cloudDelay_ = 0;
    bool loaded_ = false;
};

}  // namespace common
