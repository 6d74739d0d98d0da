/*
 * Opens the game and adds a developer function, which looks for the controller anew at each call.
 */
#include "ovrandel/Main.h"

#include "engine/app/DeveloperFunctions.h"
#include "ovrandel/Mvc.h"

namespace ovrandel {

void Main::init() {
    open<Mvc>({.font = "OpenSans-Bold", .social = true});
    engine::DeveloperFunctions::add("chain", [] {
        if (Mvc::controller()) Mvc::controller()->showChain();
    });
}

}  // namespace ovrandel
