/*
 * Registers named developer functions that open scenes and effects directly, without playing up to
 * them. openShowroom() fetches the controller once and the lambdas keep that pointer, while the
 * grid layer is looked up at each call. So "combo" and "secondsLeft" need a grid layer by the time
 * they are called, not when they are registered.
 */
#include "fennoway/controller/Showroom.h"

#include "common/view/speech/SpeechLabel.h"
#include "engine/app/DeveloperFunctions.h"
#include "fennoway/Mvc.h"
#include "fennoway/controller/Controller.h"
#include "fennoway/view/hud/Announcements.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "shapes/showroom/Showroom.h"

namespace fennoway {

namespace {

void showSpeechLabel() {
    auto* bubble = engine::autoreleased(new common::SpeechLabel);
    // font() isn't handed the bubble, so it stands before initWithText(), which sets up the text.
    muvex::labelhelper::font("junegullrg");
    bubble->initWithText("Hello!");
    addScreenLayer(Screen::Z_ORDER)->addChild(bubble);
    muvex::nodehelper::set(bubble)->center(nullptr);
    bubble->runBobbingAction();
}

}  // namespace

void openShowroom() {
    using engine::DeveloperFunctions;
    using shapes::offerWithNumber;
    Controller* controller = Mvc::controller();
    DeveloperFunctions::add("game", [=] { controller->createGameplayScene(Controller::GAME_SECONDS); });
    DeveloperFunctions::add("intro", [=] { controller->createGameplayIntroScene("Get ready!"); });
    DeveloperFunctions::add("shortIntro", [=] { controller->createShortIntroScene(); });
    DeveloperFunctions::add("completed", [=] { controller->createCompleteScene(); });
    DeveloperFunctions::add("completeLevel", [=] { controller->completeLevel(); });
    DeveloperFunctions::add("modeButton", [=] { controller->showModeButton(addScreenLayer(1)); });
    DeveloperFunctions::add("speech", showSpeechLabel);
    shapes::offerConstellation();
    offerWithNumber("result", [=](int score) { controller->createImprovedCompleteScene(score, 4, "Time's Up"); });
    offerWithNumber("combo", [](int index) { showComboEffect(Mvc::gridLayer(), index); });
    offerWithNumber("secondsLeft", [](int seconds) {
        GameClock& clock = Mvc::gridLayer()->getClock();
        // The clock takes a difference, not a value: with 30 seconds left, asking for 10 adds -20.
        // Numbers above GAME_SECONDS are cut to it.
        clock.addRemainingTimeSeconds(std::min(seconds, Controller::GAME_SECONDS) - clock.getRemainingSeconds());
    });
}

}  // namespace fennoway
