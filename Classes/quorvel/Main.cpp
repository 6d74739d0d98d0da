/*
 * Starts the services, account listeners and ads of the block puzzle, then shows a loading scene
 * whose callback makes the session and opens the first screen. A stored option chooses that
 * screen. Later the application's moves to the background and back are passed on to the game as
 * events.
 */
#include "quorvel/Main.h"

#include "engine/base/Log.h"
#include "engine/scene/Scene.h"
#include "engine/services/SavedGames.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/utils/persistencehelper.h"
#include "quorvel/QRVGameplayBootstrap.h"
#include "quorvel/controller/DeveloperCalls.h"
#include "quorvel/controller/QRVGameplayController.h"
#include "quorvel/controller/accounts/PluginFbListener.h"
#include "quorvel/controller/accounts/PluginPlayListener.h"
#include "quorvel/controller/achievements/AchievementManager.h"
#include "quorvel/controller/sound/AudioManager.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/model/progress/AppSession.h"
#include "quorvel/view/QRVGameplayScene.h"
#include "quorvel/view/screens/QRVLoadingScene.h"

namespace quorvel {

using muvex::EventDispatcher;

// This runs before ads_ and the base class are destroyed.
Main::~Main() { AudioManager::getInstance()->leaveSession(); }

common::GameServices::Settings Main::getServiceSettings() {
    return {.nineSlices = {{"very-very-small", "scale9VeryVerySmall.png", 0.4f},
                           {"medium", "button_box.png", 1 / 3.0f},
                           {"big", "scale9Medium.png", 1 / 3.0f},
                           {"glow", "scale9Glow.png", 1 / 3.0f}},
            .review = true};
}

void Main::init() {
    startServices(getServiceSettings());
    engine::SavedGames::get().init();
    PluginPlayListener::createInstance();
    engine::Social::get().init();  // it knows this game without an id
    PluginFbListener::createInstance();
    engine::Ads::get().init();
    // The listener is built here and not together with Main, so that the ads have been started
    // first; hence the optional.
    ads_.emplace(common::ADListener::Settings{.banner = "bottom_banner",
                                              .cached = {"rewarded", "bottom_banner", "next_level", "next_chapter"},
                                              .bannerCheckSeconds = 1,
                                              .reportsLeaving = true});

    // The session goes last: the banner of an achievement may still hold its scene.
    common::GameServices::atEnd(QRVGameplayBootstrap::destroySession);
    runFirstScene()->addChild(QRVLoadingScene::create([this] {
        startGame();
        AudioManager::getInstance()->init();  // listens to the session, which exists from here on
    }));

    const engine::RefPtr achievements = engine::autoreleased(new AchievementManager);
    achievements->init();
    // The function does nothing when called. It is there to hold the manager, which would
    // otherwise go when init's own reference ends. Being registered after the session's function,
    // it goes before the session does.
    common::GameServices::atEnd([achievements] {});
}

void Main::startGame() {
    auto* session = QRVGameplayBootstrap::createSession();
    // The scene attaches itself to the running scene, which init has started by then.
    session->getScene()->createAndLayerToRunningScene();

    auto* controller = session->getController();
    // Comes before the choice of screen, because "none" returns early and a script then needs
    // something to call.
    offerDeveloperCalls();
    // Each known name returns after opening its screen, so just one is opened. An unknown one is
    // logged and then treated like "continue".
    const std::string screen = muvex::persistencehelper::key(AppSession::StartOption)->getstring();
    if (screen == "none") return;  // a script takes it from here
    if (screen == "menu") return controller->showMenuLayer();
    if (screen == "level") return controller->showSelectLayer();
    if (screen == "promo") return controller->showPromoLayer();
    if (screen != "continue") engine::log("The stored StartOption names no screen: play continues");
    controller->continueGameLevel(false);
}

void Main::didEnterBackground() {
    // The base class goes first, so listeners get the event when its own handling is over.
    muvex::Main::didEnterBackground();
    EventDispatcher::dispatchEvent(QrvEvent::ON_APP_GONE_BACKGROUND);
}

void Main::willEnterForeground() {
    muvex::Main::willEnterForeground();
    // Sent when the application comes back, again after the base class.
    EventDispatcher::dispatchEvent(QrvEvent::ON_APP_GONE_FOREGROUND);
}

}  // namespace quorvel
