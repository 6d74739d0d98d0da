/*
 * Runs the registered callbacks whenever the scheduler calls. New ones wait in the manager's
 * queue; each pass lets them join, then walks the active ones and drops those that report they are
 * finished. Starting and stopping only attach to and detach from the scheduler, so registrations
 * survive a pause.
 */
#include "muvex/model/core/loop/MainGameLoop.h"

#include "engine/frame/Current.h"
#include "muvex/model/core/loop/Updatable.h"

namespace muvex {

Loopable<float>* UpdatableManager::addUpdatable(engine::Ref* owner, std::function<void(float)> callback,
                                                std::function<bool()> existenceTest) {
    auto* context = Context::create();
    context->owner = owner;
    context->callback = std::move(callback);
    context->existenceTest = std::move(existenceTest);
    return addLoopable(context);
}

Loopable<float>* UpdatableManager::createLoopable(Context* context) {
    // Zero and negative intervals end here, so PeriodicUpdatable gets one above 0, which its fmod
    // relies on.
    if (context->interval <= 0) {
        return autoreleased(new Updatable(context->owner, context->callback, context->existenceTest));
    }
    return autoreleased(
        new PeriodicUpdatable(context->owner, context->callback, context->existenceTest, context->interval));
}

MainGameLoop* MainGameLoop::createRunning() {
    auto* loop = autoreleased(new MainGameLoop);
    loop->init();
    return loop;
}

MainGameLoop::MainGameLoop() : manager_(std::make_shared<UpdatableManager>()) {}

MainGameLoop::~MainGameLoop() {
    stop();
    // A pass in progress may still share the manager, so destroying this loop alone would not drop
    // the callbacks.
    manager_->clear();
}

void MainGameLoop::start() {
    if (isRunning() || !Assertion::make(engine::Current::scheduler() != nullptr)) return;
    // Remembered so that stop() unschedules from the same scheduler even if the current one has
    // changed.
    scheduler_ = engine::Current::scheduler();
    // Not one of the per-frame updates: those come first, and with them the event scheduler.
    scheduler_->schedule(this, "update", {}, false, [this](float dt) { update(dt); });
}

void MainGameLoop::stop() {
    if (!isRunning()) return;
    scheduler_->unschedule(this, "update");
    scheduler_.reset();
}

void MainGameLoop::setRunning(bool running) { running ? start() : stop(); }

void MainGameLoop::init() { start(); }

void MainGameLoop::bootstrap() { init(); }

Loopable<float>* MainGameLoop::addUpdatable(engine::Ref* owner, std::function<void(float)> callback,
                                            std::function<bool()> existenceTest) {
    return manager_->addUpdatable(owner, std::move(callback), std::move(existenceTest));
}

Loopable<float>* MainGameLoop::addUpdatable(LoopableAdditionContext<float>* context) {
    return manager_->addLoopable(context);
}

// Only marks it; the drop comes in a later pass, and until then containsUpdatable may still say
// true.
void MainGameLoop::removeUpdatable(engine::Ref* owner) { manager_->markFirstAsStale(owner); }

bool MainGameLoop::containsUpdatable(engine::Ref* owner) const { return manager_->contains(owner); }

void MainGameLoop::update(float dt) {
    const auto manager = manager_;  // a callback may end the session, and this loop with it
    manager->processToAddQueue();
    manager->walk([dt](Loopable<float>& loopable) { return loopable.loop(dt); });
    // Counted after the walk: callbacks in the first pass still read 0.
    ++manager->passes;
}

}  // namespace muvex
