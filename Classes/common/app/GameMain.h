#pragma once

#include "common/app/GameServices.h"
#include "muvex/Main.h"
#include "pelkin/LoadingScene.h"

namespace engine {
class Scene;
}

namespace common {

// The application of a game that starts in the usual way:
//
//     void Main::init() {
//         startServices({.font = "OpenSans-Bold", .social = true, .ads = true});
//         showLoadingScene({.colorA = 0xEDCF1A, .colorB = 0xEE2D6B}, [](engine::Scene* scene) {
//             Mvc::create();
//             scene->addChild(Mvc::layer());
//             Mvc::controller()->init();
//         });
//     }
class GameMain : public muvex::Main {
public:
    // Runs the first scene with the loading layer in it, and returns that layer. `onLoaded` builds the first screen.
    static pelkin::LoadingScene* showLoadingScene(const pelkin::LoadingScene::Settings& settings,
                                                  std::function<void(engine::Scene*)> onLoaded);
    // For games without a loading scene. It stays the running scene; screens are its children.
    static engine::Scene* runFirstScene();

protected:
    void startServices(const GameServices::Settings& settings) { services_.emplace(settings); }

private:
    std::optional<GameServices> services_;
};

}  // namespace common
