#include "quorvel/Main.h"

#include "engine/app/DeveloperFunctions.h"
#include "engine/base/Log.h"
#include "engine/scene/Scene.h"
#include "engine/services/SavedGames.h"
#include "muvex/model/actions/GameActionManager.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/utils/persistencehelper.h"
#include "muvex/utils/stringhelper.h"
#include "quorvel/Play.h"
#include "quorvel/QRVGameplayBootstrap.h"
#include "quorvel/controller/QRVGameplayController.h"
#include "quorvel/controller/accounts/PluginFbListener.h"
#include "quorvel/controller/accounts/PluginPlayListener.h"
#include "quorvel/controller/achievements/AchievementManager.h"
#include "quorvel/controller/lessons/TutorialLevel.h"
#include "quorvel/controller/sound/AudioManager.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/model/progress/AppSession.h"
#include "quorvel/view/QRVGameplayScene.h"
#include "quorvel/view/screens/QRVLoadingScene.h"
#include "quorvel/view/screens/characters/CreateCharacterLayer.h"

namespace quorvel {

using muvex::EventDispatcher;

namespace {

void showWorkshop(QRVGameplayController*) {
    auto* workshop = engine::autoreleased(new CreateCharacterLayer);
    workshop->init();
    play::scene()->addChild(workshop, 200);
}

// It comes in, says hello and goes at a tap.
void showChef(QRVGameplayController*) {
    auto* lesson = engine::autoreleased(new TutorialLevel);
    lesson->createChef();
    muvex::Action* steps[] = {lesson->createChefTransitionInAction(),
                              lesson->createChefBubbleCreateAction(muvex::stringhelper::get("talk", "hello")),
                              lesson->createCharacterMessageBubbleFastforwardOnTapAction(30),
                              lesson->createChefTransitionOutAction()};
    QRVGameplaySession::getInstance()->getActionManager()->runActions(steps, std::size(steps));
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
    {"new-character", [](QRVGameplayController* controller) { controller->showCharacterUnlockedLayer(0); }},
    {"workshop", showWorkshop},
    {"chef", showChef},
    {"share-picture",
     [](QRVGameplayController* controller) { controller->createShareImage([](const std::string&) {}); }},
    {"loading", [](QRVGameplayController* controller) { controller->showLoadingMessage(); }},
    {"cloud-saves",
     [](QRVGameplayController* controller) {
         controller->showLoadFromCloudSaveSelectionLayer({{"Phone", nullptr}, {"Tablet", nullptr}});
     }},
};

// For scripts: "call tour" shows every screen once, "call level 3-12" loads a level.
void offerDeveloperFunctions(QRVGameplayController* controller) {
    using engine::DeveloperFunctions;
    DeveloperFunctions::add("tour", [controller] { controller->runTest(0, 1); });
    DeveloperFunctions::addWithArgument("level", [controller](const std::string& name) {
        int chapter = 0, level = 0;
        return std::sscanf(name.c_str(), "%3d-%3d", &chapter, &level) == 2 &&
               controller->jumpToLevel(chapter - 1, level - 1);
    });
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

Main::~Main() { AudioManager::getInstance()->leaveSession(); }

common::GameServices::Settings Main::getServiceSettings() {
    return {.nineSlices = {{"very-very-small", "scale9VeryVerySmall.png", 0.4f},
                           {"medium", "button_box.png", 1 / 3.0f},
                           {"big", "scale9Medium.png", 1 / 3.0f},
                           {"glow", "scale9Glow.png", 1 / 3.0f}},
            .review = true,
            .social = true,
            .ads = true};
}

void Main::init() {
    startServices(getServiceSettings());
    engine::SavedGames::get().init();
    PluginPlayListener::createInstance();
    PluginFbListener::createInstance();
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
    common::GameServices::atEnd([achievements] {});
}

void Main::startGame() {
    auto* session = QRVGameplayBootstrap::createSession();
    session->getScene()->createAndLayerToRunningScene();

    auto* controller = session->getController();
    offerDeveloperFunctions(controller);
    const std::string screen = muvex::persistencehelper::key(AppSession::StartOption)->getstring();
    if (screen == "none") return;  // a script takes it from here
    if (screen == "menu") return controller->showMenuLayer();
    if (screen == "level") return controller->showSelectLayer();
    if (screen == "promo") return controller->showPromoLayer();
    if (screen != "continue") engine::log("The stored StartOption names no screen: play continues");
    controller->continueGameLevel(false);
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
