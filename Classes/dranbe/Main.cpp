#include "dranbe/Main.h"

#include "common/app/GameServices.h"
#include "dranbe/Mvc.h"
#include "dranbe/controller/Controller.h"
#include "dranbe/controller/ScriptCalls.h"
#include "dranbe/model/Model.h"
#include "dranbe/view/MainLayer.h"
#include "dranbe/view/effects/BackgroundEffect.h"
#include "engine/scene/Scene.h"
#include "pelkin/LoadingScene.h"

namespace dranbe {

void Main::init() {
    startServices({.font = "GameSans-Ultralight", .review = true, .social = true, .ads = true});
    const pelkin::LoadingScene::Settings look{
        .colorA = 0x00E3BF, .colorB = 0x00C7F5, .showBackgroundEffect = false, .languages = {}};
    auto* loading = showLoadingScene(look, [](engine::Scene* scene) {
        Mvc::create();
        // A level takes its things off the stage, so it has to go before the stage does.
        common::GameServices::atEnd([] { Mvc::model()->unloadLevel(); });
        Mvc::model()->init();
        Mvc::layer()->init();
        scene->addChild(Mvc::layer());
        Mvc::controller()->init();
        controller::offerDeveloperFunctions();
    });
    loading->addChild(view::BackgroundEffect::create());
}

}  // namespace dranbe
