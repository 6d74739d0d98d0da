/*
 * Starts the services and shows the loading scene, whose callback creates the model, view and
 * controller and puts the grid layer into the scene before the controller starts.
 */
#include "fennoway/Main.h"

#include "engine/scene/Scene.h"
#include "fennoway/Mvc.h"
#include "fennoway/controller/Controller.h"
#include "fennoway/controller/DeveloperCalls.h"

namespace fennoway {

void Main::init() {
    startServices({.font = "OpenSans-Bold", .social = true, .ads = true});
    showLoadingScene({.colorA = 0xEDCF1A, .colorB = 0xEE2D6B, .languages = {}}, [](engine::Scene* scene) {
        Mvc::create();
        scene->addChild(Mvc::gridLayer());
        Mvc::controller()->init();
        offerDeveloperCalls();
    });
}

void Main::didEnterBackground() {
    GameMain::didEnterBackground();
    // The controller may not exist yet if the app leaves during loading.
    if (Mvc::controller()) Mvc::controller()->pause();
}

}  // namespace fennoway
