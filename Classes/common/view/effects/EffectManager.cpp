/*
 * Turns numbered pictures of a sheet into animated sprites. init() asks for the sheet's texture,
 * and until that has arrived and its frames are registered, each request gives null. Both
 * createEffect() methods only find out the format, frame count and delay; createAndRunEffect()
 * builds the animation from them, puts it on a new sprite and, if asked, lets it play once and
 * remove itself.
 */
#include "common/view/effects/EffectManager.h"

#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/nodehelper.h"

#include <algorithm>
#include <iterator>

namespace common {

using engine::SpriteFrameCache;

namespace {

struct Strip {
    const char* format;
    int frameCount;
    float delay;
};

// By EffectDefinition::Name.
constexpr Strip STRIPS[] = {
    {"cloud/%d.png", 16, 0},  // its pace is a setting
    {"bubbleBurst/%d.png", 14, 1 / 35.0f},
    {"splash/%d.png", 7, 0.04f},
    {"rotate/%d.png", 14, 1 / 30.0f},
    {"doubleSpin/%d.png", 20, 1 / 30.0f},
    {"circleBurst1/%d.png", 11, 1 / 30.0f},
    {"circleBurst2/%d.png", 12, 1 / 30.0f},
    {"circleBurst3/%d.png", 15, 1 / 30.0f},
    {"electricCloud/%d.png", 19, 1 / 30.0f},
    {"electricRotation/%d.png", 23, 1 / 30.0f},
    {"line/%d.png", 11, 1 / 30.0f},
    {"smashCenter/%d.png", 7, 0.05f},
    {"smashSide/%d.png", 6, 0.05f},
};

// "splash/%d.png" with 3 gives "splash/3.png". A format without "%d" comes back unchanged, so that
// every frame has the same picture.
std::string frameName(std::string format, int number) {
    const auto place = format.find("%d");
    return place == format.npos ? format : format.replace(place, 2, std::to_string(number));
}

}  // namespace

EffectManager* EffectManager::create(float cloudDelay) {
    auto* manager = engine::autoreleased(new EffectManager);
    manager->cloudDelay_ = cloudDelay;
    manager->init();
    return manager;
}

void EffectManager::init() {
    muvex::nodehelper::loadtexture("effects/effects.png",
                                   [self = engine::RefPtr<EffectManager>(this)](engine::Texture* texture) {
                                       // After a failed load loaded_ stays false, and effects go
                                       // on being null.
                                       if (!texture) return;
                                       SpriteFrameCache::get().addSheet("effects/effects.plist", texture);
                                       self->loaded_ = true;
                                   });
}

Effect* EffectManager::createEffect(Name name, bool playAndRemove) {
    // The enum's value is the row in STRIPS, so both must keep the same order. A negative value
    // becomes a huge one here, so that one comparison covers both ends.
    const auto index = static_cast<std::size_t>(name);
    if (!muvex::Assertion::make(index < std::size(STRIPS))) return nullptr;
    const Strip& strip = STRIPS[index];
    const float delay = name == Name::Cloud ? cloudDelay_ : strip.delay;
    return createAndRunEffect(strip.format, strip.frameCount, delay, playAndRemove);
}

Effect* EffectManager::createEffect(const EffectDefinition& definition, bool playAndRemove) {
    return createAndRunEffect(definition.format, definition.frameCount, definition.delay, playAndRemove);
}

Effect* EffectManager::createAndRunEffect(const std::string& format, int frameCount, float delay, bool playAndRemove) {
    if (!loaded_) return nullptr;
    auto* animation = engine::Animation::create({}, delay);
    // At least one picture is looked up, even for a count of 0, since the sprite starts with the
    // first frame.
    for (int i = 0; i < std::max(frameCount, 1); ++i) {
        animation->addFrame(SpriteFrameCache::get().find(frameName(format, i)));
    }
    if (!muvex::Assertion::make(!animation->getFrames().empty())) return nullptr;

    auto* sprite = engine::Sprite::createWithSpriteFrame(animation->getFrames().front());
    if (playAndRemove) {
        muvex::actionhelper::newaction()->sequence()->animate(animation)->removeself()->end()->run(sprite);
    }
    auto* effect = engine::autoreleased(new Effect(sprite, animation));
    // The sprite holds the effect, while the effect only points back. If both held each other,
    // neither would ever be freed.
    sprite->setUserObject(effect);
    return effect;
}

}  // namespace common
