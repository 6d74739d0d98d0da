/*
 * Starts the services and shows the loading scene, whose callback creates model, controller and
 * board; the board joins the scene before the controller's init deals a level onto it.
 */
#include "yabbel/Main.h"

#include "engine/scene/Scene.h"
#include "yabbel/Mvc.h"
#include "yabbel/controller/Controller.h"
#include "yabbel/controller/DeveloperCalls.h"

namespace yabbel {

void Main::init() {
    startServices({.font = FONTS.latin, .social = true, .ads = true});
    showLoadingScene({.colorA = 0xEDCF1A, .colorB = 0xEE2D6B, .languages = {}}, [](engine::Scene* scene) {
        Mvc::create();
        scene->addChild(Mvc::gridLayer());
        Mvc::controller()->init();
        offerDeveloperCalls();
    });
}

}  // namespace yabbel
