/*
 * Starts the services with this game's folders, font and options, then runs the first scene and
 * offers the developer calls.
 */
#include "wistomere/Main.h"

#include "engine/app/Director.h"
#include "engine/scene/Scene.h"
#include "wistomere/WTMGameplayBootstrap.h"
#include "wistomere/controller/DeveloperCalls.h"

namespace wistomere {

void Main::init() {
    startServices({.searchPaths = {"normal", "nonspritesheet", "ai"},
                   .font = "Exo2.0-Thin",
                   .nineSlices = {{"medium", "scale9Medium.png", 1 / 3.0f}},
                   .review = true,
                   .social = true,
                   .ads = true});
    engine::Director::get().setDisplayStats(false);
    engine::Scene* scene = runFirstScene();
    // The session's scene becomes a child of the running scene and doesn't replace it.
    scene->addChild(WTMGameplayBootstrap::createSession()->getScene());
    offerDeveloperCalls();
}

}  // namespace wistomere
