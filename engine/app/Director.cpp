/*
 * Holds the playing scene and the change to the next one, and turns a frame into scheduler
 * updates, a scene change and a picture. While holdsChanges_ is set, a requested scene only waits
 * in change_; step() carries it out once the updates are over. Without the hold, a change that has
 * no fade happens within the request. Scheduler, action manager and input are kept in Current, and
 * reset() fills it anew.
 */
#include "engine/app/Director.h"

#include "engine/app/FrameStatistics.h"
#include "engine/base/Log.h"
#include "engine/frame/Current.h"
#include "engine/render/Quad.h"
#include "engine/render/Screen.h"

namespace engine {

Director& Director::get() {
    // Never destroyed: what games keep to the end of the process may still ask for it.
    static Director& director = *new Director;
    return director;
}

Director::Director() { reset(); }
Director::~Director() = default;

void Director::reset() {
    // Only a scene that has entered gets onExit; one that was merely named goes straight to
    // cleanup.
    if (scene_ && scene_->isRunning()) scene_->onExit();
    if (scene_) scene_->cleanup();
    scene_ = nullptr;
    change_ = {};
    view_ = nullptr;
    statistics_.reset();
    holdsChanges_ = paused_ = ended_ = false;
    animating_ = true;

    Current::input() = &InputDispatcher::get();
    Current::scheduler() = Scheduler::create();
    ActionManager* manager = ActionManager::create();
    Current::actionManager() = manager;
    // The action manager gets its time as a callback of the scheduler, so a pause stops both.
    getScheduler()->scheduleUpdate(manager, 0, false, [manager](float dt) { manager->update(dt); });
}

void Director::runWithScene(Scene* scene) {
    if (!scene) return assertion();
    // Naming it here makes enterNextScene() find the same scene as old and new, so it is entered
    // without being cleaned up first.
    if (!scene_) scene_ = scene;
    replaceScene(scene);
}

void Director::replaceScene(Scene* scene, float fadeSeconds) {
    if (!scene) return assertion();
    // The last request wins, and its fade starts from 0.
    change_ = {scene, fadeSeconds, 0};
    if (!holdsChanges_ && fadeSeconds <= 0) advanceChange(0);
}

// The old scene sinks into black during the first half of a fade, the new one rises from it in the second.
void Director::advanceChange(float dt) {
    if (!change_.next && !change_.isFading()) return;
    const bool held = std::exchange(holdsChanges_, true);  // what a scene asks for while it enters waits a frame
    change_.elapsed += dt;
    if (change_.next && change_.elapsed >= change_.fadeSeconds / 2) enterNextScene();
    // Without a fade this follows in the same call as the entry. If the scene asked for another
    // one while entering, next is set again and the call is left to that one.
    if (!change_.next && !change_.isFading() && scene_) scene_->onEnterTransitionDidFinish();
    holdsChanges_ = held;
}

void Director::enterNextScene() {
    // Keeps the old scene alive through onExit and cleanup, since scene_ lets go of it on the next
    // line.
    RefPtr<Scene> old = scene_;
    // next is emptied before either scene hears of the change, so a request from onExit or onEnter
    // survives.
    scene_ = std::exchange(change_.next, nullptr);
    if (old && old != scene_) {
        if (old->isRunning()) old->onExit();
        old->cleanup();
    }
    if (!scene_->isRunning()) scene_->onEnter();
}

void Director::step(float dt) {
    holdsChanges_ = true;
    if (!paused_) {
        RefPtr<Scheduler> scheduler = getScheduler();  // a callback may put another one in its place
        scheduler->update(dt);
    }
    holdsChanges_ = false;
    // Outside the test for a pause, so a fade goes on while the game's time stands still.
    advanceChange(dt);
}

void Director::draw(bool toScreen) {
    const Rect& visible = Screen::get().visible;
    const float depth = 2 * Screen::get().designSize.height;
    const Mat4 projection =
        Mat4::orthographic(visible.getMinX(), visible.getMaxX(), visible.getMinY(), visible.getMaxY(), -depth, depth);
    auto& renderer = Renderer::get();
    renderer.setSkipScreen(!toScreen);
    renderer.beginFrame(projection, ColorRgba(0, 0, 0, 255));
    if (scene_) scene_->render(&renderer);
    if (change_.isFading()) {
        const float half = change_.fadeSeconds / 2;
        // Rises from 0 to 1 at the half and falls again: in a fade of 1 second, 0.25 seconds give
        // 0.5, an alpha of 127.
        const float black = 1 - std::abs(change_.elapsed - half) / half;
        placeQuad(renderer.addQuads({}, 1), Mat4::IDENTITY, visible, {},
                  premultiplied(ColorRgb::BLACK, static_cast<int>(255 * black)));
    }
    // Sends the scene before the statistics read the renderer's counts.
    renderer.flush();
    if (statistics_ && toScreen) statistics_->draw(renderer);
}

void Director::setDisplayStats(bool on) { statistics_ = on ? std::make_unique<FrameStatistics>() : nullptr; }

Size Director::getWinSize() const { return Screen::get().designSize; }
Size Director::getWinSizeInPixels() const { return getWinSize() * getContentScaleFactor(); }
Size Director::getVisibleSize() const { return Screen::get().visible.size; }
Vec2 Director::getVisibleOrigin() const { return Screen::get().visible.origin; }
void Director::setContentScaleFactor(float scale) { Screen::get().contentScale = scale; }
float Director::getContentScaleFactor() const { return Screen::get().contentScale; }

void Director::setScheduler(Scheduler* scheduler) {
    if (!scheduler) return assertion();
    Current::scheduler() = scheduler;
}
Scheduler* Director::getScheduler() const { return Current::scheduler(); }
void Director::setActionManager(ActionManager* manager) {
    if (!manager) return assertion();
    Current::actionManager() = manager;
}
ActionManager* Director::getActionManager() const { return Current::actionManager(); }

void Director::pause() { paused_ = true; }
void Director::resume() { paused_ = false; }
void Director::stopAnimation() { animating_ = false; }
void Director::startAnimation() { animating_ = true; }

}  // namespace engine
