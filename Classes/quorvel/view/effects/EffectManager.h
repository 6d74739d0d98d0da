#pragma once

#include "engine/base/Ref.h"
#include "engine/scene/Animation.h"
#include "engine/scene/Sprite.h"
#include "muvex/model/core/vars/AtomicRef.h"

#include <string>

namespace quorvel {

// A film strip: the pictures "FOLDER/0.png", "FOLDER/1.png" and so on.
struct EffectDefinition {
    std::string folder;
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

    virtual void init();  // the pictures come a little later
    // Add its node where it should play. Null when the pictures aren't there (yet). Without `playAndRemove` the caller
    // plays it.
    Effect* createEffect(Name name, bool playAndRemove);
    Effect* createEffect(const EffectDefinition& definition, bool playAndRemove);

private:
    bool loaded_ = false;
};

}  // namespace quorvel
