#pragma once

#include "common/app/GameMain.h"
#include "engine/scene/Scene.h"

namespace simulation {

// The application of a small scene: the loading scene, then the scene's model, layer and controller for good.
class Main : public common::GameMain {
protected:
    static constexpr const char* FONT = "GameSans-Ultralight";

    template <class Mvc>
    void open(const common::GameServices::Settings& settings) {
        startServices(settings);
        showLoadingScene({}, [](engine::Scene* scene) {
            Mvc::init();
            scene->addChild(Mvc::layer());
        });
    }
};

}  // namespace simulation
