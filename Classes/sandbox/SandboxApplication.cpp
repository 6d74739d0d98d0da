/*
 * Sets up the engine for the sandbox and opens its scene. didFinishLaunching prepares the view,
 * the resolution, the content scale and the services, and then hands openSandbox to the loading
 * scene. Going to the background stops animation and sound, and coming back starts both again.
 */
#include "sandbox/SandboxApplication.h"

#include "common/app/GameMain.h"
#include "engine/app/Director.h"
#include "engine/audio/AudioPlayer.h"
#include "sandbox/Mvc.h"

namespace {

constexpr engine::Size DESIGN(320, 480);
constexpr engine::Size DEVICES[] = {{320, 480}, {768, 1024}, {1536, 2048}};  // that pictures are made for

void openSandbox(engine::Scene* scene) {
    using pelkin::Mvc;
    // The order matters: the layer has to exist before it can join the scene, and the debug
    // drawing comes from the world that createLevel makes.
    Mvc::init();
    scene->addChild(Mvc::layer());
    Mvc::model()->createLevel();
    Mvc::controller()->addB2DebugDrawToView();
}

}  // namespace

SandboxApplication::~SandboxApplication() { engine::AudioPlayer::get().stopAll(); }

float SandboxApplication::contentScaleFor(float frameHeight) {
    // Picks the first device at least as high as the frame, or else the last. A frame 800 high
    // gets 768 by 1024, and the smaller of 1024 / 480 and 768 / 320 is about 2.13.
    const engine::Size* device = DEVICES;
    while (device->height < frameHeight && device + 1 != std::end(DEVICES)) ++device;
    return std::min(device->height / DESIGN.height, device->width / DESIGN.width);
}

bool SandboxApplication::didFinishLaunching() {
    auto& director = engine::Director::get();
    // A view that is already there is kept; without one, launching fails.
    if (!director.getView()) director.setView(engine::View::create("Pelkin"));
    if (!director.getView()) return false;

    director.setDisplayStats(true);
    setAnimationInterval(1 / 60.0f);
    director.getView()->setDesignResolution(DESIGN.width, DESIGN.height);
    director.setContentScaleFactor(contentScaleFor(director.getView()->getFrameSize().height));
    services_.emplace(common::GameServices::Settings{.searchPaths = {"normal"}, .font = "LuckiestGuy"});

    common::GameMain::showLoadingScene({.languages = {}}, openSandbox);
    return true;
}

void SandboxApplication::didEnterBackground() {
    engine::Director::get().stopAnimation();
    engine::AudioPlayer::get().pauseAll();
}

void SandboxApplication::willEnterForeground() {
    engine::Director::get().startAnimation();
    engine::AudioPlayer::get().resumeAll();
}
