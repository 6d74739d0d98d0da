/*
 * Keeps what must survive the change from one race session to the next, and links events to it.
 * Taken stars go to the career and then to the counter, a new scene gets the counter moved into
 * it, and the game over, pause and menu events are passed to whichever controller is current. The
 * constructor stores the object in a static reference, which holds it until clearSession.
 */
#include "dreskel/controller/DRKAppSession.h"

#include "dreskel/DRKGameplaySession.h"
#include "dreskel/controller/DRKGameplayController.h"
#include "dreskel/model/career/Career.h"
#include "dreskel/view/DRKGameplayScene.h"
#include "engine/scene/Scene.h"
#include "muvex/model/events/Event.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/persistencehelper.h"

namespace dreskel {

using namespace muvex;

int DRKAppSession::EVENT_SCENE_CHANGED = EventDispatcher::registerEventName();
int DRKAppSession::EVENT_GAME_OVER = EventDispatcher::registerEventName("gameover");
int DRKAppSession::EVENT_GAME_PAUSE = EventDispatcher::registerEventName("pause");
int DRKAppSession::EVENT_GAME_MENU = EventDispatcher::registerEventName("menu");

AtomicRef<DRKAppSession*> DRKAppSession::instance;

DRKAppSession::DRKAppSession() : ListedAppSession(career::entries()) { instance = this; }

DRKAppSession::~DRKAppSession() { EventDispatcher::deleteListeners(this); }

void DRKAppSession::clearSession() {
    // The store is this very object, so it is taken out of persistencehelper before the reference
    // that keeps it alive goes.
    persistencehelper::setstore(nullptr);
    instance.reset();
}

void DRKAppSession::init() {
    ListedAppSession::init();
    career::forgetTicks();
    // The base class is initialized by now; from here on stored values go through this object.
    persistencehelper::setstore(this);

    // A second init would make another counter and register the listeners twice, so that each star
    // would count double.
    Assertion::make(!currencyWidget_);
    currencyWidget_ = autoreleased(new ScoreCurrencyWidget);
    currencyWidget_->setCount(career::getStars());
    EventDispatcher::registerListener(Stars::EVENT_TAKEN, this, [this](Event*) {
        // Career first, since the counter shows what getStars returns after the star is added.
        career::addStar();
        currencyWidget_->setCount(career::getStars());
        currencyWidget_->updateLabel();
    });
    EventDispatcher::registerListener(EVENT_SCENE_CHANGED, this, [this](Event* event) {
        // Among the session's own layers the panels roll over the counter, not under it.
        const bool onStage = dynamic_cast<engine::Scene*>(event->getSender()) != nullptr;
        // A sender that isn't an engine scene gives null here, so the counter gets no parent from
        // the session.
        currencyWidget_->refresh(onStage ? DRKGameplaySession::getInstance()->getScene() : nullptr);
    });

    for (const auto& [id, show] : {std::pair{EVENT_GAME_OVER, &DRKGameplayController::showGameOver},
                                   {EVENT_GAME_PAUSE, &DRKGameplayController::showPause},
                                   {EVENT_GAME_MENU, &DRKGameplayController::showMenu}}) {
        // The controller is looked up when the event arrives, not when the listener is registered,
        // because each new session brings another one.
        EventDispatcher::registerListener(id, this, [show](Event*) { (DRKGameplayController::current()->*show)(); });
    }
}

}  // namespace dreskel
