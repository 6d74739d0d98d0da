/*
 * Opens the game's model, controller and world layer, and offers the pitch as a developer
 * function.
 */
#include "hasprel/Main.h"

#include "engine/app/DeveloperFunctions.h"
#include "hasprel/Mvc.h"

namespace hasprel {

void Main::init() {
    open<Mvc>({.font = FONT});
    engine::DeveloperFunctions::add("soccer", [] {
        // The function can be called when no model exists, and then does nothing.
        if (Mvc::model()) Mvc::model()->createLevel();
    });
}

}  // namespace hasprel
