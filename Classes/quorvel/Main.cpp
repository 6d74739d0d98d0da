#include "quorvel/Main.h"

#include "common/services/ServiceSettings.h"
#include "engine/app/DeveloperFunctions.h"
#include "engine/app/Director.h"
#include "engine/files/Files.h"
#include "engine/render/TextureCache.h"
#include "engine/services/Ads.h"
#include "engine/services/SavedGames.h"
#include "engine/services/Social.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/utils/persistencehelper.h"
#include "quorvel/QRVGameplayBootstrap.h"
#include "quorvel/controller/QRVGameplayController.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/model/progress/AppSession.h"
#include "quorvel/services/AudioManager.h"
#include "quorvel/services/PluginFbListener.h"
#include "quorvel/services/PluginPlayListener.h"
#include "quorvel/view/QRVGameplayScene.h"
#include "quorvel/view/screens/QRVLoadingScene.h"

namespace quorvel {

using muvex::EventDispatcher;

namespace {

// 32 hexadecimal digits; a build without packed pictures has none.
void passTextureKey() {
    unsigned parts[4] = {};
    std::sscanf(common::ServiceSettings::get("TextureKey").c_str(), "%8x%8x%8x%8x", &parts[0], &parts[1], &parts[2],
                &parts[3]);
    for (int i = 0; i < 4; ++i) engine::TextureCache::get().setTextureKeyPart(i, parts[i]);
}

// Screens that nothing in the game leads to.
struct SpareScreen {
    const char* name;
    void (*show)(QRVGameplayController* controller);
};
constexpr SpareScreen SPARE_SCREENS[] = {
    {"themes", [](QRVGameplayController* controller) { controller->showThemeLayer(); }},
    {"figures", [](QRVGameplayController* controller) { controller->showAnimationSelectionLayer(); }},
    {"characters", [](QRVGameplayController* controller) { controller->showCharacterSelection(); }},
    {"settings", [](QRVGameplayController* controller) { controller->showSettingsLayer(); }},
    {"more-games", [](QRVGameplayController* controller) { controller->showMoreGamesLayer(); }},
    {"chapter-boxes", [](QRVGameplayController* controller) { controller->showLevelPackSelectionLayer(); }},
    {"modes", [](QRVGameplayController* controller) { controller->showModeSelectionLayer(); }},
    {"welcome", [](QRVGameplayController* controller) { controller->showPromoLayer(); }},
};

// For scripts: "call tour" shows every screen once.
void offerDeveloperFunctions(QRVGameplayController* controller) {
    using engine::DeveloperFunctions;
    DeveloperFunctions::add("tour", [controller] { controller->runTest(0, 1); });
    DeveloperFunctions::add("record-touches", [controller] { controller->startTouchRecording(); });
    DeveloperFunctions::add("save-touches", [controller] { controller->endTouchRecording(); });
    DeveloperFunctions::add("play-touches", [controller] {
        controller->loadTouchRecording("recording/touches.txt");
        controller->playTouchRecording(nullptr);
    });
    for (const SpareScreen& screen : SPARE_SCREENS) {
        DeveloperFunctions::add(screen.name, [controller, show = screen.show] { show(controller); });
    }
}

}  // namespace

Main::~Main() {
    AudioManager::getInstance()->leaveSession();
    QRVLoadingScene::endServices();  // what is still to come holds parts of the session
    QRVGameplayBootstrap::destroySession();
}

void Main::init() {
    engine::Review::get().init();
    engine::SavedGames::get().init();
    PluginPlayListener::createInstance();
    engine::Social::get().init();
    PluginFbListener::createInstance();
    engine::Ads::get().init();
    ads_.emplace(common::AdListener::Settings{.banner = "bottom_banner",
                                              .cached = {"rewarded", "bottom_banner", "next_level", "next_chapter"},
                                              .bannerCheckSeconds = 1,
                                              .reportsLeaving = true});
    passTextureKey();

    engine::Files::get().setSearchPaths({"normal", "nonspritesheet", "illustrator", "particles"});

    auto* scene = engine::Scene::create();
    scene->setAnchorPoint({0, 0});
    scene->addChild(QRVLoadingScene::create(startGame));
    engine::Director::get().runWithScene(scene);
}

void Main::startGame() {
    auto* session = QRVGameplayBootstrap::createSession();
    session->getScene()->createAndLayerToRunningScene();

    auto* controller = session->getController();
    offerDeveloperFunctions(controller);
    const std::string screen = muvex::persistencehelper::key(AppSession::StartOption)->getstring();
    if (screen == "menu") controller->showMenuLayer();
    if (screen == "level") controller->showSelectLayer();
    if (screen == "continue") controller->continueGameLevel(false);
    if (screen == "promo") controller->showPromoLayer();
}

void Main::didEnterBackground() {
    muvex::Main::didEnterBackground();
    EventDispatcher::dispatchEvent(QrvEvent::ON_APP_GONE_BACKGROUND);
}

void Main::willEnterForeground() {
    muvex::Main::willEnterForeground();
    EventDispatcher::dispatchEvent(QrvEvent::ON_APP_GONE_FOREGROUND);
}

}  // namespace quorvel
