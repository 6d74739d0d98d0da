/*
 * Builds the ready-made steps of a sequence and does their work. Each create() goes through
 * initialised(), chained setters then fill in the fields, and start() acts on them once the step
 * is run. Some steps call finish() within start(); others leave that to a clock, a tap, the end of
 * an engine action or outside code. Callbacks that hold a step's bare pointer must not outlive it,
 * so destructors withdraw them or the callback checks that the step still exists.
 */
#include "muvex/model/actions/ActionSteps.h"

#include "engine/actions/GroupActions.h"
#include "muvex/model/actions/GameActionManager.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/model/state/GameplaySession.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/view/GameplayScene.h"

#include <utility>

namespace muvex {

namespace {

constexpr float LABEL_FADE = 0.25f;  // seconds

// init() is called on the complete object, not from a constructor, so the virtual resetFields()
// that it calls is the step's own.
template <typename Step>
Step* initialised(Step* step) {
    autoreleased(step)->init();
    return step;
}

// Asked for when a step starts, not when it is built, so a chain can be put together before the
// session has its scene.
GameplayScene* scene() { return GameplaySession::getInstance()->getScene(); }

}  // namespace

AddSpriteAction* AddSpriteAction::create() { return initialised(new AddSpriteAction); }

AddSpriteAction* AddSpriteAction::sprite(engine::Sprite* sprite) {
    Assertion::make(!sprite_);
    sprite_ = sprite;
    return this;
}

AddSpriteAction* AddSpriteAction::zOrder(int z) {
    zOrder_ = z;
    return this;
}

void AddSpriteAction::start() {
    scene()->addChild(sprite_, zOrder_);
    // run() has set running_ before start(), so a step that finishes in here already counts as
    // running.
    finish();
}

void AddSpriteAction::resetFields() { sprite_ = nullptr; }

CallActionSpriteAction* CallActionSpriteAction::create() { return initialised(new CallActionSpriteAction); }

CallActionSpriteAction::~CallActionSpriteAction() {
    if (!keepRunning_ && sprite_ && action_ && !action_->isDone()) sprite_->stopAction(action_);
}

CallActionSpriteAction* CallActionSpriteAction::sprite(engine::Sprite* sprite) {
    Assertion::make(!sprite_);
    sprite_ = sprite;
    return this;
}

CallActionSpriteAction* CallActionSpriteAction::action(engine::Action* action) {
    Assertion::make(!action_);
    action_ = action;
    return this;
}

CallActionSpriteAction* CallActionSpriteAction::dontStopAction() {
    keepRunning_ = true;
    return this;
}

CallActionSpriteAction* CallActionSpriteAction::wait() {
    wait_ = true;
    return this;
}

void CallActionSpriteAction::start() {
    auto* finite = dynamic_cast<engine::FiniteAction*>(action_.get());
    // RepeatForever is singled out because a sequence would never get past it to the call that
    // finishes the step. Such an action is run as it is, and with wait() the step then stays open
    // until something else finishes it.
    const bool endless = !finite || dynamic_cast<engine::RepeatForever*>(finite);
    if (!wait_ || endless) {
        sprite_->runAction(action_);
        if (!wait_) finish();
        return;
    }
    // What runs is the whole sequence, so that is what stops with this step, or else outlives it.
    auto done = [this, exists = std::weak_ptr(exists_)] {
        // After dontStopAction() the sequence can outlive the step. exists_ dies with the step, so
        // the expired pointer keeps finish() from being called on a destroyed object.
        if (!exists.expired()) finish();
    };
    action_ = actionhelper::newaction()->sequence()->custom(finite)->func(done)->end()->getaction();
    sprite_->runAction(action_);
}

void CallActionSpriteAction::resetFields() {
    sprite_ = nullptr;
    action_ = nullptr;
    keepRunning_ = false;
    wait_ = false;
}

CallFuncAction* CallFuncAction::create() { return initialised(new CallFuncAction); }

CallFuncAction* CallFuncAction::func(std::function<void()> callback) {
    callback_ = std::move(callback);
    return this;
}

CallFuncAction* CallFuncAction::advanceAutomatically(bool advance) {
    advance_ = advance;
    return this;
}

void CallFuncAction::start() {
    const AtomicRef<Action*> alive = this;  // the callback may drop every step
    callback_();
    // Read only after the callback, which can therefore still call advanceAutomatically(false) and
    // leave the finish for later.
    if (advance_) finish();
}

DelayAction* DelayAction::create() { return initialised(new DelayAction); }

// The clock and the tap listener both call back through a bare pointer to this step, so both have
// to go before it does. stage_ is null if the step never started.
DelayAction::~DelayAction() {
    if (stage_) stage_->stopActionByTag(engineTag_);
    EventDispatcher::deleteListeners(this);
}

DelayAction* DelayAction::by(float seconds) {
    delay_ = seconds;
    return this;
}

DelayAction* DelayAction::advanceByTap() {
    Assertion::make(!acceptsTap_, "either any tap or chosen ones");
    advanceByTap_ = true;
    return this;
}

DelayAction* DelayAction::tapFunction(std::function<bool()> accepts) {
    Assertion::make(!advanceByTap_, "either any tap or chosen ones");
    acceptsTap_ = std::move(accepts);
    return this;
}

void DelayAction::start() {
    // The shared counter gives each wait its own tag, 200 with the counter at 0 and 201 at 1, so
    // stopping one clock leaves those of other waits alone.
    engineTag_ = 200 + indexGenerator++;
    // Kept so that the destructor reaches the node that runs the clock even if the session has
    // another scene by then, or has ended.
    stage_ = scene();
    // The clock starts for waits with taps too, so a tap can only shorten the time given to by().
    actionhelper::newaction()
        ->sequence()
        ->delay(delay_)
        ->func([this] { finish(); })
        ->end()
        ->tag(engineTag_)
        ->run(stage_);

    if (!advanceByTap_ && !acceptsTap_) return;
    EventDispatcher::registerListener(Event::ON_INPUT_TAP, this, [this](Event*) {
        if (acceptsTap_ ? acceptsTap_() || advanceByTap_ : advanceByTap_) finish();
    });
}

void DelayAction::resetFields() {
    advanceByTap_ = false;
    delay_ = 0;
    engineTag_ = 0;
}

EndAction* EndAction::create() { return initialised(new EndAction); }

EndAction* EndAction::action(Action* target) {
    target_ = target;
    return this;
}

EndAction* EndAction::byTag(int tag) {
    targetTag_ = tag;
    return this;
}

void EndAction::start() {
    // A target given directly wins over a tag. Tags count from 1 here, as 0 is what an untagged
    // step has.
    if (target_) {
        target_->finish();
    } else {
        Assertion::make(targetTag_ >= 1, "neither a step nor a tag to end");
        GameplaySession::getInstance()->getActionManager()->finishActionByTag(targetTag_, false);
    }
    finish();
}

void EndAction::resetFields() {
    targetTag_ = 0;
    target_ = nullptr;
}

EventAction* EventAction::create() { return initialised(new EventAction); }

// The listener is registered under this step's pointer, and that is how it is found again here.
EventAction::~EventAction() { EventDispatcher::deleteListeners(this); }

EventAction* EventAction::func(std::function<void(Event*)> callback) {
    callback_ = std::move(callback);
    return this;
}

EventAction* EventAction::id(int eventId) {
    eventId_ = eventId;
    return this;
}

void EventAction::start() { EventDispatcher::registerListener(eventId_, this, callback_, false); }

void EventAction::resetFields() { eventId_ = 0; }

LabelAction* LabelAction::create() { return initialised(new LabelAction); }

// Covers a step that is dropped without end(). After end() label_ is null, and the fade doesn't
// run a second time.
LabelAction::~LabelAction() { fadeLabelOut(); }

LabelAction* LabelAction::label(engine::Label* label) {
    label_ = label;
    return this;
}

LabelAction* LabelAction::tagNode(int tag) {
    nodeTag_ = tag;
    return this;
}

void LabelAction::start() {
    if (nodeTag_ >= 1) {
        scene()->addChild(label_, 0, nodeTag_);
    } else {
        scene()->addChild(label_);
    }
    // Comes before the fade, which would otherwise begin with the label in full view.
    label_->setOpacity(0);
    actionhelper::newaction()->fadein(LABEL_FADE)->run(label_);
}

void LabelAction::end() { fadeLabelOut(); }

void LabelAction::fadeLabelOut() {
    if (!label_) return;
    actionhelper::newaction()->sequence()->fadeout(LABEL_FADE)->removeself()->end()->run(label_);
    label_ = nullptr;
}

void LabelAction::resetFields() {
    label_ = nullptr;
    nodeTag_ = 0;
}

SpawnAction* SpawnAction::create() { return initialised(new SpawnAction); }

SpawnAction* SpawnAction::action(Action* action) {
    action_ = action;
    return this;
}

void SpawnAction::start() {
    GameplaySession::getInstance()->getActionManager()->runAction(action_);
    // Nothing here keeps track of the spawned chain, so what follows this step doesn't wait for
    // it.
    finish();
}

void SpawnAction::resetFields() { action_ = nullptr; }

// An EndAction can find this step through byTag() only if it was given a tag of 1 or more.
BlockAction* BlockAction::create() { return initialised(new BlockAction); }

}  // namespace muvex
