/*
 * Registers named calls that lead to a level, a mode or a dialog. Those that deal a board first
 * remove open screens and release the current level, because the controller expects none when it
 * creates one. The callbacks ask Mvc for controller and board when they run, and keep no pointer
 * to them.
 */
#include "yabbel/controller/DeveloperCalls.h"

#include "engine/app/DeveloperFunctions.h"
#include "engine/app/Director.h"
#include "engine/input/InputDispatcher.h"
#include "muvex/utils/render/nodehelper.h"
#include "shapes/DeveloperCalls.h"
#include "shapes/input/MergeTouchListener.h"
#include "yabbel/Mvc.h"
#include "yabbel/controller/Controller.h"
#include "yabbel/view/screens/Screen.h"

namespace yabbel {

namespace {

// What is called from a win, the level list or a game over takes that screen's place.
Controller* withoutScreen() {
    // Searches afresh after each removal, so several screens on top of one another all go.
    engine::Scene* scene = engine::Director::get().getRunningScene();
    while (auto* screen = muvex::nodehelper::set(scene)->findchildbyclass<Screen>()) screen->removeFromParent();
    return Mvc::controller();
}

Controller* withoutLevel() {
    withoutScreen()->destroyLevel();
    Mvc::gridLayer()->updateBackgroundColor();  // after a win it is still that level's
    return Mvc::controller();
}

// In place of the drag, for as long as this board lasts.
void playBySweeping() {
    GridLayer* layer = Mvc::gridLayer();
    // Without a drag listener there is nothing to replace.
    if (!layer->getDragInput()) return;
    layer->getDragInput()->stop();
    // The targets belong to dragging, so they go along with it.
    layer->getDragInput()->removeTargetShapes();
    engine::InputDispatcher::get().add(shapes::MergeTouchListener::create(layer), layer->getGridContainer());
}

}  // namespace

void offerDeveloperCalls() {
    using engine::DeveloperFunctions;
    // Numbers count from 1 and indices from 0: 7 loads index 6, while 0 and 1 both load index 0.
    DeveloperFunctions::addWithNumber("level", 0, 999'999'999,
                                      [](int number) { withoutLevel()->loadLevel(std::max(0, number - 1)); });
    DeveloperFunctions::add("endless", [] { withoutLevel()->createEndlessTimeLevel(); });
    // The fixed seed deals the same board each time.
    DeveloperFunctions::add("tenByTen", [] { withoutLevel()->createEmptyLevel(0)->loadTenByTen(); });
    DeveloperFunctions::add("bonus", [] { withoutLevel()->createEmptyLevel(0)->loadBonus(); });
    // These two need no withoutLevel, as leaveLevel releases the level itself.
    DeveloperFunctions::add("previousLevel", [] { withoutScreen()->previousLevel(); });
    DeveloperFunctions::add("win", [] { withoutScreen()->finishLevel(); });
    DeveloperFunctions::add("settings", [] { Mvc::controller()->createPauseScene(); });
    DeveloperFunctions::add("languages", [] { Mvc::controller()->createLanguageScene(); });
    DeveloperFunctions::add("merge", playBySweeping);
    shapes::offerDeveloperCalls();
}

}  // namespace yabbel
