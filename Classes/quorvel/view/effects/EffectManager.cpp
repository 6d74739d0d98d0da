/*
 * init() asks for the shared picture sheet, and its callback registers the frames and sets
 * loaded_; until then createEffect() returns null. A named effect is looked up in STRIPS and
 * passed on as a definition, from which the other overload builds an animation and a sprite.
 */
#include "quorvel/view/effects/EffectManager.h"

#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/nodehelper.h"

#include <iterator>

namespace quorvel {

using engine::SpriteFrameCache;

namespace {

struct Strip {
    const char* folder;
    int frameCount;
    float delay;
};

// By EffectManager::Name.
constexpr Strip STRIPS[] = {
    {"cloud", 16, 1 / 30.0f},
    {"bubbleBurst", 14, 1 / 35.0f},
    {"splash", 7, 0.04f},
    {"rotate", 14, 1 / 30.0f},
    {"doubleSpin", 20, 1 / 30.0f},
    {"circleBurst1", 11, 1 / 30.0f},
    {"circleBurst2", 12, 1 / 30.0f},
    {"circleBurst3", 15, 1 / 30.0f},
    {"electricCloud", 19, 1 / 30.0f},
    {"electricRotation", 23, 1 / 30.0f},
    {"line", 11, 1 / 30.0f},
    {"smashCenter", 7, 0.05f},
    {"smashSide", 6, 0.05f},
};

}  // namespace

void EffectManager::init() {
    const auto addFrames = [this, alive = engine::RefPtr<EffectManager>(this)](engine::Texture* texture) {
        // A failed load leaves loaded_ false, so later calls keep returning null.
        if (!texture) return;
        SpriteFrameCache::get().addSheet("effects/effects.plist", texture);
        loaded_ = true;
    };
    muvex::nodehelper::loadtexture("effects/effects.png", addFrames);
}

Effect* EffectManager::createEffect(Name name, bool playAndRemove) {
    const auto index = static_cast<std::size_t>(name);
    // A negative name turns into a huge index and fails here too.
    if (!muvex::Assertion::make(index < std::size(STRIPS))) return nullptr;
    const Strip& strip = STRIPS[index];
    return createEffect({strip.folder, strip.frameCount, strip.delay}, playAndRemove);
}

Effect* EffectManager::createEffect(const EffectDefinition& definition, bool playAndRemove) {
    if (!loaded_) return nullptr;
    auto* animation = engine::Animation::create({}, definition.delay);
    for (int i = 0; i < definition.frameCount; ++i) {
        // Pictures count from 0: "splash" with 7 frames runs from "splash/0.png" to
        // "splash/6.png".
        animation->addFrame(SpriteFrameCache::get().find(definition.folder + "/" + std::to_string(i) + ".png"));
    }
    if (!muvex::Assertion::make(!animation->getFrames().empty())) return nullptr;

    auto* sprite = engine::Sprite::createWithSpriteFrame(animation->getFrames().front());
    if (playAndRemove) {
        muvex::actionhelper::newaction()->sequence()->animate(animation)->removeself()->end()->run(sprite);
    }
    auto* effect = engine::autoreleased(new Effect(sprite, animation));
    // The sprite holds the effect while the effect has only a plain pointer back, so the two don't
    // keep each other alive.
    sprite->setUserObject(effect);
    return effect;
}

}  // namespace quorvel
