/*
 * Watches how far a finger travels while it is down and shows a modal hint when it has moved too
 * much. init hooks into the scene's touches and the pause event; every move feeds track, which
 * decides whether warn is due. The distance starts afresh with each touch, while the threshold is
 * kept and grows over the life of the object.
 */
#include "vashtel/controller/intro/TouchMoveListener.h"

#include "engine/input/InputDispatcher.h"
#include "engine/scene/DrawNode.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/spritehelper.h"
#include "vashtel/controller/Running.h"
#include "vashtel/controller/VSHGameplayController.h"
#include "vashtel/model/Basics.h"
#include "vashtel/view/VSHGameplayScene.h"
#include "vashtel/view/hud/JuiceBar.h"

namespace vashtel {

// The object is autoreleased, so a caller who wants it to go on listening must hold a reference,
// as TutorialManager does.
TouchMoveListener* TouchMoveListener::create() {
    auto* watcher = engine::autoreleased(new TouchMoveListener);
    watcher->init();
    return watcher;
}

// Both registrations hold a bare pointer to this object, so both must end with it.
TouchMoveListener::~TouchMoveListener() {
    engine::InputDispatcher::get().remove(listener_);
    muvex::EventDispatcher::deleteListeners(this);
}

void TouchMoveListener::init() {
    listener_ = engine::TouchListener::create();
    listener_->onTouchBegan = [this](engine::Touch*, engine::Event*) {
        tracking_ = true;
        movedDistance_ = 0;
        return true;
    };
    listener_->onTouchMoved = [this](engine::Touch* touch, engine::Event*) { track(touch->getDelta().length()); };
    engine::InputDispatcher::get().add(listener_, running::scene());
    // During a pause the touches are not for the ship, so they are not counted.
    muvex::EventDispatcher::registerListener(VSHGameplayController::EVENT_GAMEPLAY_PAUSECHANGED, this,
                                             [this](muvex::Event* event) { listener_->setEnabled(!flagOf(event)); });
}

// Adds up the steps, not the distance from the start: 150 to the left and 150 back make 300 and
// pass the first threshold of 250. After a warning the same touch can't warn again, and the next
// limits are 500, then 1000. With a full juice bar nothing is shown and the threshold stays.
void TouchMoveListener::track(float distance) {
    movedDistance_ += distance;
    if (!tracking_ || movedDistance_ <= moveThreshold_) return;
    if (running::scene()->getJuiceBar()->isFull()) return;
    tracking_ = false;
    moveThreshold_ *= 2;
    warn();
}

void TouchMoveListener::warn() {
    using muvex::actionhelper;
    engine::Node* message = running::controller()->showModalOkMessage("Do not move your finger\nhold your thumb down");
    constexpr engine::Vec2 PLACE(0.5f, 0.15f);

    // The spot and the thumb are children of the message, so they leave together with it.
    auto* spot = engine::DrawNode::create();
    spot->drawSolidCircle({}, 32, 0, 32, {0, 0, 0, 0.5f});
    muvex::nodehelper::set(spot)->scale(0)->zorder(2)->add(message)->posrparent(PLACE);
    actionhelper::newaction()->scaleto(0.1f, 1)->easesineinout()->run(spot);

    engine::Node* thumb = muvex::spritehelper::newsprite("tutorial/touchgesture.png")
                              ->stw(30)
                              ->zorder(3)
                              ->add(message)
                              ->posrparent(PLACE)
                              ->get();
    // Read after the picture was fitted to its width, so the pulse is relative to that: a scale of
    // 0.4 swings between 0.4 and 0.44.
    const float scale = thumb->getScale();
    actionhelper::newaction()
        ->forever()
        ->sequence()
        ->scaleto(1, 1.1f * scale)
        ->easesinein()
        ->scaleto(0.5f, scale)
        ->easesineout()
        ->end()
        ->end()
        ->run(thumb);
}

}  // namespace vashtel
