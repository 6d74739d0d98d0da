/*
 * Starts the services, then shows a loading scene with the game's own moving background instead of
 * the standard one. The game itself is built in the callback.
 */
#include "dranbe/Main.h"

#include "dranbe/Mvc.h"
#include "dranbe/controller/DeveloperCalls.h"
#include "dranbe/view/effects/BackgroundEffect.h"
#include "engine/scene/Scene.h"
#include "pelkin/LoadingScene.h"

namespace dranbe {

void Main::init() {
    startServices({.font = "GameSans-Ultralight", .review = true, .social = true, .ads = true});
    const pelkin::LoadingScene::Settings look{
        .colorA = 0x00E3BF, .colorB = 0x00C7F5, .showBackgroundEffect = false, .languages = {}};
    auto* loading = showLoadingScene(look, [](engine::Scene* scene) {
        // The model, view and controller must exist before the developer calls are offered.
        Mvc::init(scene);
        controller::offerDeveloperCalls();
    });
    loading->addChild(view::BackgroundEffect::create());
}

}  // namespace dranbe
