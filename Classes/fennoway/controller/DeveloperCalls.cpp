/*
 * Registers named calls that open screens and effects directly or change the clock of the running
 * game. Most of them go through the controller's own methods, so they change its state just as
 * play does: "completeLevel", for instance, moves the career on.
 */
#include "fennoway/controller/DeveloperCalls.h"

#include "common/view/speech/SpeechLabel.h"
#include "engine/app/DeveloperFunctions.h"
#include "fennoway/Mvc.h"
#include "fennoway/controller/Controller.h"
#include "fennoway/view/hud/Announcements.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "shapes/DeveloperCalls.h"

namespace fennoway {

namespace {

void showSpeechLabel() {
    auto* bubble = engine::autoreleased(new common::SpeechLabel);
    muvex::labelhelper::font("junegullrg");
    bubble->initWithText("Hello!");
    addScreenLayer(Screen::Z_ORDER)->addChild(bubble);
    muvex::nodehelper::set(bubble)->center(nullptr);
    bubble->runBobbingAction();
}

}  // namespace

void offerDeveloperCalls() {
    using engine::DeveloperFunctions;
    // The handlers keep a copy of this pointer, so the function must run after Mvc::create(), and
    // the controller must outlive the registered calls.
    Controller* controller = Mvc::controller();
    DeveloperFunctions::add("game", [=] { controller->createGameplayScene(Controller::GAME_SECONDS); });
    DeveloperFunctions::add("intro", [=] { controller->createGameplayIntroScene("Get ready!"); });
    DeveloperFunctions::add("shortIntro", [=] { controller->createShortIntroScene(); });
    DeveloperFunctions::add("completed", [=] { controller->createCompleteScene(); });
    DeveloperFunctions::add("completeLevel", [=] { controller->completeLevel(); });
    DeveloperFunctions::add("modeButton", [=] { controller->showModeButton(addScreenLayer(1)); });
    DeveloperFunctions::add("speech", showSpeechLabel);
    shapes::offerDeveloperCalls();
    // The number is the score; the combo of 4 and the title are fixed. The score is kept like a
    // played one and may raise the saved best.
    DeveloperFunctions::addWithNumber(
        "result", 0, 999'999'999, [=](int score) { controller->createImprovedCompleteScene(score, 4, "Time's Up"); });
    DeveloperFunctions::addWithNumber("combo", 0, 999'999'999,
                                      [](int index) { showComboEffect(Mvc::gridLayer(), index); });
    DeveloperFunctions::addWithNumber("secondsLeft", 0, 999'999'999, [](int seconds) {
        GameClock& clock = Mvc::gridLayer()->getClock();
        // The clock takes a difference, not a new value. With 150 seconds left, asking for 10 adds
        // -140, and asking for 500 is first cut to 180 and adds 30.
        clock.addRemainingTimeSeconds(std::min(seconds, Controller::GAME_SECONDS) - clock.getRemainingSeconds());
    });
}

}  // namespace fennoway
