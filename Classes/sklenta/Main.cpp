/*
 * Starts the services, then the loading scene, whose callback must build the Mvc before its layer
 * can be added.
 */
#include "sklenta/Main.h"

#include "engine/scene/Scene.h"
#include "sklenta/Mvc.h"
#include "sklenta/controller/DeveloperCalls.h"

namespace sklenta {

void Main::init() {
    startServices({.font = "junegull", .social = true});
    showLoadingScene({.languages = {}}, [](engine::Scene* scene) {
        Mvc::init();
        scene->addChild(Mvc::layer());
        controller::offerDeveloperCalls();
    });
}

}  // namespace sklenta
