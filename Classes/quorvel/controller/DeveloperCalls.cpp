/*
 * Registers calls by name with which a script can start the tour, jump to a level, record and
 * replay touches, or open screens directly. The functions and the table above the registration
 * hold what each call does. The calls go to the running session without looking whether there is
 * one, so they are of use only while it lasts.
 */
#include "quorvel/controller/DeveloperCalls.h"

#include "engine/app/DeveloperFunctions.h"
#include "muvex/model/actions/ActionSteps.h"
#include "muvex/model/actions/GameActionManager.h"
#include "muvex/utils/stringhelper.h"
#include "quorvel/QRVGameplaySession.h"
#include "quorvel/controller/QRVGameplayController.h"
#include "quorvel/controller/Running.h"
#include "quorvel/controller/lessons/TutorialLevel.h"
#include "quorvel/view/QRVGameplayScene.h"
#include "quorvel/view/screens/characters/CreateCharacterLayer.h"

namespace quorvel {

namespace {

void showWorkshop() {
    auto* workshop = engine::autoreleased(new CreateCharacterLayer);
    workshop->init();
    // Goes straight into the scene and not through the controller, so the controller does not know
    // it as its overlay.
    running::scene()->addChild(workshop, 200);
}

// These two lead to a level.
void showWelcome() {
    running::controller()->closeScreens();
    running::controller()->showPromoLayer();
}

void showChapterBoxes() {
    running::controller()->closeScreens();
    running::controller()->showLevelPackSelectionLayer();
}

// It comes in, says hello and goes at a tap.
void showChef() {
    // Merely autoreleased, so nothing here keeps the lesson beyond this frame. The reference in
    // the last step's function does, for as long as that step exists.
    auto* lesson = engine::autoreleased(new TutorialLevel);
    lesson->createChef();
    muvex::Action* steps[] = {lesson->createChefTransitionInAction(),
                              lesson->createChefBubbleCreateAction(muvex::stringhelper::get("talk", "hello")),
                              lesson->createCharacterMessageBubbleFastforwardOnTapAction(30),
                              lesson->createChefTransitionOutAction(), muvex::DelayAction::create()->by(0.5f),
                              // The lesson would take the chef along before it is outside.
                              muvex::CallFuncAction::create()->func([lesson = engine::RefPtr(lesson)] {})};
    QRVGameplaySession::getInstance()->getActionManager()->runActions(steps, std::size(steps));
}

// Screens that nothing in the game leads to.
constexpr std::pair<const char*, void (*)()> SPARE_SCREENS[] = {
    {"themes", [] { running::controller()->showThemeLayer(); }},
    {"figures", [] { running::controller()->showAnimationSelectionLayer(); }},
    {"characters", [] { running::controller()->showCharacterSelection(); }},
    {"settings", [] { running::controller()->showSettingsLayer(); }},
    {"more-games", [] { running::controller()->showMoreGamesLayer(); }},
    {"chapter-boxes", showChapterBoxes},
    {"modes", [] { running::controller()->showModeSelectionLayer(); }},
    {"welcome", showWelcome},
    {"new-character", [] { running::controller()->showCharacterUnlockedLayer(0); }},
    {"workshop", showWorkshop},
    {"chef", showChef},
    {"share-picture", [] { running::controller()->createShareImage([](const std::string&) {}); }},
    {"loading", [] { running::controller()->showLoadingMessage(); }},
    {"cloud-saves",
     [] {
         // Two made-up entries with nothing behind them, so that the list has something to show.
         running::controller()->showLoadFromCloudSaveSelectionLayer({{"Phone", nullptr}, {"Tablet", nullptr}});
     }},
};

}  // namespace

// Registers functions that look up the controller when they are called, not now. So they also
// reach a session that is built later.
void offerDeveloperCalls() {
    using engine::DeveloperFunctions;
    DeveloperFunctions::add("tour", [] { running::controller()->runTest(0, 1); });
    DeveloperFunctions::addWithArgument("level", [](const std::string& name) {
        int chapter = 0, level = 0;
        // Scripts count from 1 and the controller from 0: "3-12" is read as 3 and 12 and jumps to
        // 2 and 11. Both numbers must be there. "3" alone gives one match, and the call fails
        // without a jump.
        return std::sscanf(name.c_str(), "%3d-%3d", &chapter, &level) == 2 &&
               running::controller()->jumpToLevel(chapter - 1, level - 1);
    });
    DeveloperFunctions::add("record-touches", [] { running::controller()->startTouchRecording(); });
    DeveloperFunctions::add("save-touches", [] { running::controller()->endTouchRecording(); });
    DeveloperFunctions::add("play-touches", [] {
        // Read anew at each call, before it is played.
        running::controller()->loadTouchRecording("recording/touches.txt");
        running::controller()->playTouchRecording(nullptr);
    });
    // The table's names become the names of the calls, so a further screen needs just a row there.
    for (const auto& [name, show] : SPARE_SCREENS) DeveloperFunctions::add(name, show);
}

}  // namespace quorvel
