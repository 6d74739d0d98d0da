/*
 * Sets up what a game needs around it and takes it down again. The constructor registers itself in
 * `current`, then sets paths, phone services, boxes and font before it starts the scheduler and
 * the sounds. The destructor goes the other way: first scheduled calls, then the undo functions
 * given to `atEnd`, and last the shared helpers. `current` stays set while the undo functions run,
 * so they can still use `atEnd`.
 */
#include "common/app/GameServices.h"

#include "common/model/modal/MessageRegistry.h"
#include "common/services/ServiceSettings.h"
#include "engine/base/AutoreleasePool.h"
#include "engine/files/Files.h"
#include "engine/render/TextureCache.h"
#include "engine/services/Ads.h"
#include "engine/services/Social.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/TimerUtils.h"
#include "muvex/utils/VisibleRect.h"
#include "muvex/utils/jni.h"
#include "muvex/utils/network/networkhelper.h"
#include "muvex/utils/persistencehelper.h"
#include "muvex/utils/render/labelhelper.h"
#include "muvex/utils/render/view.h"
#include "pelkin/LoadingScene.h"

#include <cstdio>

namespace common {

GameServices* GameServices::current = nullptr;

namespace {

void startPhoneServices(const GameServices::Settings& settings) {
    if (settings.review) engine::Review::get().init([] { ServiceSettings::open("StorePage"); });
    if (settings.social) {
        engine::Social::get().init();
        // Without an id in the settings, none is passed on.
        if (const std::string id = ServiceSettings::get("SocialAppId"); !id.empty()) engine::Social::get().setAppId(id);
    }
    if (settings.ads) engine::Ads::get().init();
    muvex::jni::initializeSelectionVibrationFeedback();
}

// 32 hexadecimal digits; a build without packed pictures has none.
void passTextureKey() {
    unsigned parts[4] = {};
    // Eight digits go into each part. A part that the text doesn't reach keeps the zero it started
    // with.
    std::sscanf(ServiceSettings::get("TextureKey").c_str(), "%8x%8x%8x%8x", &parts[0], &parts[1], &parts[2], &parts[3]);
    for (int i = 0; i < 4; ++i) engine::TextureCache::get().setTextureKeyPart(i, parts[i]);
}

void defineNineSlices(const std::vector<GameServices::NineSlice>& further) {
    std::vector<GameServices::NineSlice> boxes = {
        {"", "scale9Medium.png", 1 / 3.0f},
        {"very-small", "scale9VerySmall.png", 0.4f},
        {"small", "scale9Small.png", 1 / 3.0f},
        {"big", "scale9Medium.png", 0.25f},
    };
    // The game's own boxes come after the built-in ones, so that one with the same name is defined
    // later and takes its place.
    boxes.insert(boxes.end(), further.begin(), further.end());
    for (const auto& box : boxes) {
        if (box.name.empty()) {
            muvex::nodehelper::defaultscale9def(box.image, box.insetRatio);
        } else {
            muvex::nodehelper::defaultscale9def(box.name, box.image, box.insetRatio);
        }
    }
}

// Boxes, fonts, what is muted, the song that would come back, the store, and what servers have sent.
void resetHelpers() {
    *muvex::audiohelper::helper() = {};
    *muvex::persistencehelper::helper() = {};
    muvex::labelhelper::instance = {};
    muvex::nodehelper::instance = {};
    muvex::networkhelper::clearCache();
}

}  // namespace

GameServices::GameServices(const Settings& settings) {
    // The services live in static helpers, which two games would share and reset for each other.
    muvex::Assertion::make(!current, "one game at a time");
    current = this;

    engine::Files::get().setSearchPaths(settings.searchPaths);
    startPhoneServices(settings);
    passTextureKey();
    defineNineSlices(settings.nineSlices);
    muvex::labelhelper::defaultfont(settings.font);
    muvex::timehelper::init();
    scheduler_.emplace().init();
    // `adopt` takes over the reference that `new` made and adds none.
    sounds_ = engine::RefPtr<muvex::AudioManager>::adopt(new muvex::AudioManager);
    sounds_->init();
    muvex::VisibleRect::reset();
    muvex::nodehelper::inithelper();
    muvex::view::init();
}

GameServices::~GameServices() {
    // Scheduled calls keep parts of the game alive, which must go while the rest of it is there.
    scheduler_.emplace();
    engine::AutoreleasePool::drain();
    while (!atEnd_.empty()) {
        // Taken out of the list before it runs, since an undo may call `atEnd` and change the
        // list; what it adds is run next. Registered as A, B, C, they run as C, B, A.
        const auto undo = std::move(atEnd_.back());
        atEnd_.pop_back();
        undo();
        // What one undo let go of is gone before the next one runs.
        engine::AutoreleasePool::drain();
    }

    // The static pointer is null before the registry is released, so nothing can reach it through
    // that pointer while it is destroyed.
    engine::RefPtr<modal::MessageRegistry>::adopt(std::exchange(modal::MessageRegistry::instance, nullptr)).reset();
    pelkin::LoadingScene::forgetSecondarySpritesheet();
    resetHelpers();
    if (current == this) current = nullptr;
}

void GameServices::atEnd(std::function<void()> undo) {
    // Without a game the function is dropped and not kept for a later one.
    if (current) current->atEnd_.push_back(std::move(undo));
}

}  // namespace common
