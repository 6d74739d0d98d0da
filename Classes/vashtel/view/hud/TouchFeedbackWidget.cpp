/*
 * Turns touches into commands for the gameplay model while the widget is enabled. init hooks up a
 * touch listener that starts switched off and has to come first, as setEnabled uses that listener;
 * the running scene and model must exist too. The first finger takes the slot primary_ and the
 * second secondary_, each with a disc in the scene that follows it. Lifting a finger, or disabling
 * the widget, empties the slot and takes its command back.
 */
#include "vashtel/view/hud/TouchFeedbackWidget.h"

#include "engine/input/InputDispatcher.h"
#include "engine/input/Touch.h"
#include "muvex/model/events/EventDispatcher.h"
#include "vashtel/model/VSHGameplayModel.h"
#include "vashtel/model/ship/GravityShip.h"
#include "vashtel/view/Dress.h"
#include "vashtel/view/Running.h"
#include "vashtel/view/VSHGameplayScene.h"
#include "vashtel/view/hud/JuiceBar.h"

namespace vashtel {

using engine::Touch;

namespace {

constexpr int FIRST_LEVEL_WITHOUT_BUTTON = 5;
constexpr float POWER_BUTTON_REACH = 50;
constexpr float POWER_BUTTON_WIDTH = 65;

Node* createPowerButton() {
    auto* dial = spritehelper::newsprite("widgets/buttons/bg.png")->color(dress::palette().buttonColor);
    Node* button = dial->name("powerButton")->posr({0.75f, 0.2f})->zorder(200)->opacity(0.5f)->get();
    // Without it the world would show through the words.
    auto* ground = spritehelper::newsprite("widgets/buttons/bg.png")->color(dress::palette().buttonColor);
    ground->opacity(0.7f)->zorder(-1)->add(button)->center(nullptr);
    auto* words = labelhelper::newlabel(24, "APPLY\nFORCE")->add(button)->center(nullptr);
    dress::addRim(words->scaleToMaxWidth(button->getContentSize().width * 0.7f)->getlabel());
    return button;
}

}  // namespace

TouchFeedbackWidget::~TouchFeedbackWidget() {
    // Both listeners call back into this object, so neither may outlive it.
    muvex::EventDispatcher::deleteListeners(this);
    engine::InputDispatcher::get().remove(touchListener_);
}

bool TouchFeedbackWidget::init() {
    muvex::EventDispatcher::registerListener(Ship::EVENT_SHIP_DESTROYED, this,
                                             [this](muvex::Event*) { setEnabled(false); });
    touchListener_ = engine::TouchListener::create();
    touchListener_->onTouchBegan = [this](Touch* touch, engine::Event*) { return touchBegan(touch); };
    touchListener_->onTouchMoved = [this](Touch* touch, engine::Event*) { touchMoved(touch); };
    touchListener_->onTouchEnded = [this](Touch* touch, engine::Event*) { touchEnded(touch); };
    // A touch that the system takes away must end like any other, or the ship's power would stay
    // on.
    touchListener_->onTouchCancelled = touchListener_->onTouchEnded;
    touchListener_->setEnabled(enabled_);
    running::scene()->registerListener(touchListener_, nullptr);
    return true;
}

void TouchFeedbackWidget::reset() {
    // This comes first, as the hop is given only to a button that is in the scene.
    setEnabled(true);
    hopPowerButton();
}

void TouchFeedbackWidget::setEnabled(bool enabled) {
    enabled_ = enabled;
    setPowerButtonShown(enabled && running::scene()->getJuiceBar()->getLevelIndex() < FIRST_LEVEL_WITHOUT_BUTTON);
    touchListener_->setEnabled(enabled);
    if (enabled) return;
    // Fingers still down are let go here. Their slots are then empty, so an end that arrives later
    // matches neither.
    primary_.lift();
    running::model()->setShipPowerOn(false);
    secondary_.lift();
    setDoubleTouchEnabled(false);
}

void TouchFeedbackWidget::setDoubleTouchEnabled(bool enabled) { running::model()->setForceAdvancePlanets(enabled); }

void TouchFeedbackWidget::setPowerButtonShown(bool shown) {
    if (!shown) {
        // The reference stays, so the same button is put back next time.
        if (powerButton_) powerButton_->removeFromParent();
        return;
    }
    if (!powerButton_) powerButton_ = createPowerButton();
    // It may have gone in the middle of a hop.
    nodehelper::set(powerButton_)->stw(POWER_BUTTON_WIDTH)->tryadd(running::scene());
}

void TouchFeedbackWidget::hopPowerButton() {
    if (powerButton_ && powerButton_->getParent()) dress::hop(powerButton_, 1.2f);
}

bool TouchFeedbackWidget::touchBegan(Touch* touch) {
    if (!primary_.touch) {
        const bool needsButton = powerButton_ && powerButton_->getParent();
        // The reach of 50 is more than the button's half width of 32.5, so a near miss still
        // counts. While no button is in the scene, the first finger may land anywhere.
        if (needsButton && touch->getLocation().distance(powerButton_->getPosition()) > POWER_BUTTON_REACH) {
            hopPowerButton();
            return false;
        }
        primary_.press(touch);
        running::model()->setShipPowerOn(true);
    } else if (!secondary_.touch) {
        secondary_.press(touch);
        setDoubleTouchEnabled(true);
    }
    return true;
}

void TouchFeedbackWidget::touchMoved(Touch* touch) {
    for (Finger* finger : {&primary_, &secondary_}) {
        if (finger->touch == touch) finger->circle->setPosition(touch->getLocation());
    }
    // Outside the loop, so the drag counts whichever finger makes it. Only its vertical part is
    // passed on.
    running::model()->getShip()->resizePlanetAttachementRadius(touch->getDelta().y);
}

void TouchFeedbackWidget::touchEnded(Touch* touch) {
    // Each slot is freed on its own. If the first finger leaves while the second stays, the power
    // goes off, the forcing goes on, and the next finger down takes the first slot.
    if (primary_.touch == touch) {
        primary_.lift();
        running::model()->setShipPowerOn(false);
    } else if (secondary_.touch == touch) {
        secondary_.lift();
        setDoubleTouchEnabled(false);
    }
}

void TouchFeedbackWidget::Finger::press(Touch* pressed) {
    touch = pressed;
    auto* disc = spritehelper::newsprite("ui/disc.png")->color(dress::palette().planetColor)->opacity(0.5f)->stw(64);
    circle = disc->pos(touch->getLocation())->add(running::scene())->get();
    // Read before it is set to 0: this is the scale that makes the disc 64 wide.
    const float scale = circle->getScale();
    circle->setScale(0);
    actionhelper::newaction()->scaleto(0.1f, scale)->easesineinout()->run(circle);
}

void TouchFeedbackWidget::Finger::lift() {
    if (!touch) return;
    // A short tap may end while the disc is still growing, and the two scalings would pull against
    // each other. The scene holds the disc until it has shrunk, while the slot lets go of it at
    // once.
    circle->stopAllActions();
    actionhelper::newaction()->sequence()->scaleto(0.1f, 0)->removeself()->end()->run(circle);
    *this = {};
}

}  // namespace vashtel
