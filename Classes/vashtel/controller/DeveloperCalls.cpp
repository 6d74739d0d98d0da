/*
 * Offers a table of named calls through which a script can open screens and force events of a run.
 * Each entry pairs a name with the largest number it takes and a function to run, and
 * offerDeveloperCalls hands the entries to the engine one by one. The functions look up the
 * running controller, model or scene only when they are called, so registering them touches no
 * session, but calling them needs one.
 */
#include "vashtel/controller/DeveloperCalls.h"

#include "engine/app/DeveloperFunctions.h"
#include "vashtel/controller/Curiosities.h"
#include "vashtel/controller/Running.h"
#include "vashtel/controller/VSHGameplayController.h"
#include "vashtel/model/VSHGameplayModel.h"
#include "vashtel/model/obstacles/ObstacleManager.h"
#include "vashtel/model/progress/CoinManager.h"
#include "vashtel/model/ship/GravityShip.h"
#include "vashtel/model/themes/themeshelper.h"
#include "vashtel/model/wheel/FortuneWheelReward.h"
#include "vashtel/view/VSHGameplayScene.h"
#include "vashtel/view/hud/JuiceBar.h"
#include "vashtel/view/hud/SlotMachine.h"
#include "vashtel/view/prompts/notificationhelper.h"

namespace vashtel {

namespace {

// The function is a plain pointer, which keeps the table constexpr. A lambda in it can therefore
// capture nothing and has to fetch what it needs through running.
struct DeveloperCall {
    const char* name;
    int largest;  // of the number that may follow the name
    void (*run)(int number);
};

// Counts from the planet the run is at: with the current sequence at 12, 0 looks up planet 12 and
// 1 looks up planet 13.
Planet* planetAhead(int planets) {
    return running::model()->getPlanetBySequence(running::model()->getCurrentPlanetSequence() + planets);
}

// Does nothing when no planet has that sequence. The type is cast unchecked, so the limit in the
// table is what keeps it in range.
void placeAhead(int type, int planets) {
    if (Planet* planet = planetAhead(planets)) ObstacleManager::placeObstacle(static_cast<ObstacleType>(type), planet);
}

// Entries with a largest of 0 ignore their number. Where a number becomes an enum value, the limit
// has to follow when that enum grows or shrinks.
constexpr DeveloperCall DEVELOPER_CALLS[] = {
    {"menu", 0, [](int) { running::controller()->showMenu(); }},
    {"themes", 0, [](int) { running::controller()->showThemeSelection(); }},
    {"characters", 0, [](int) { running::controller()->showCharacterSelection(); }},
    {"general-help", 0, [](int) { running::controller()->showGeneralHelp(); }},
    {"help", 5, [](int mode) { running::controller()->showHelp({}, static_cast<GameMode>(mode)); }},
    {"card", 8, [](int type) { running::controller()->showObstacleTutorial(static_cast<ObstacleType>(type)); }},
    {"palette", 12, [](int theme) { themeshelper::setPalette(theme); }},
    {"coins", 100000, [](int coins) { running::model()->getCoinManager()->addCoins(coins); }},
    {"praise", 10, [](int index) { running::scene()->getJuiceBar()->showAffirmation(index); }},
    {"combo", 99, [](int count) { running::scene()->getJuiceBar()->showCombo(count); }},
    {"slots", 0, [](int) { running::scene()->getJuiceBar()->getSlotMachine()->setShown(true); }},
    {"stop-reel", 0, [](int) { running::scene()->getJuiceBar()->getSlotMachine()->stopCurrentRoll(true); }},
    {"message", 0,
     [](int) { running::controller()->showModalOkMessage("Do not move your finger\nhold your thumb down"); }},
    {"time-up", 0, [](int) { running::model()->getShip()->destroyDueToOutOfTime(); }},
    {"obstacle", 8, [](int type) { placeAhead(type, 0); }},
    {"next-obstacle", 8, [](int type) { placeAhead(type, 1); }},
    {"powerup", 4,
     [](int type) {
         // The power-up in use goes first, so that the new one starts on a ship without any.
         running::model()->getShip()->removePowerup();
         running::model()->getShip()->activatePowerup(type, true);
     }},
    {"curiosities", 0, [](int) { showCuriosities(planetAhead(0)); }},
    {"prompt", 7, [](int id) { notificationhelper::getGameOverNotificationWidget()->show(id); }},
    {"play-mode", 5,
     [](int mode) {
         // Ending the run first records its results before the mode changes, and makes restartGame
         // tell the model that the run was over. The restart then clears the flag again.
         running::controller()->setGameHasEnded(true);
         running::model()->setGameMode(static_cast<GameMode>(mode));
         running::controller()->restartGame();
     }},
    {"reward", 12,  // 0 is the surprise
     [](int theme) {
         using Kind = FortuneWheelReward::Kind;
         // So 7 gives a theme reward for theme 7 with palette 7, while 0 gives a gift that carries
         // palette 0.
         const Kind kind = theme == 0 ? Kind::Gift : Kind::Theme;
         running::controller()->showReward(FortuneWheelReward::create(kind, theme, themeshelper::createPalette(theme)));
     }},
};

}  // namespace

void offerDeveloperCalls() {
    // The bounds are 0 and the entry's largest, so "card" takes 0 to 8.
    for (const DeveloperCall& call : DEVELOPER_CALLS) {
        engine::DeveloperFunctions::addWithNumber(call.name, 0, call.largest, call.run);
    }
}

}  // namespace vashtel
