/*
 * Registers two named calls that rebuild the world. They fetch the model only when called, so Mvc
 * must exist by then.
 */
#include "sklenta/controller/DeveloperCalls.h"

#include "engine/app/DeveloperFunctions.h"
#include "sklenta/Mvc.h"

namespace sklenta::controller {

void offerDeveloperCalls() {
    using engine::DeveloperFunctions;
    using model::Model;
    DeveloperFunctions::add("lessons", [] { Mvc::model()->createWorld(Model::Start::Tutorial); });
    DeveloperFunctions::addWithNumber("race", 1, 99, [](int number) {
        // The race is set before the world is built for it.
        Mvc::model()->getTour().setRace(number);
        Mvc::model()->createWorld();
    });
}

}  // namespace sklenta::controller
