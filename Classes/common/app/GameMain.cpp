/*
 * Starts the engine's first scene and, for games that load first, puts a loading layer in it that
 * passes the same scene on to `onLoaded`.
 */
#include "common/app/GameMain.h"

#include "engine/app/Director.h"

namespace common {

pelkin::LoadingScene* GameMain::showLoadingScene(const pelkin::LoadingScene::Settings& settings,
                                                 std::function<void(engine::Scene*)> onLoaded) {
    // The scene must exist first, as the loading layer's callback captures it.
    engine::Scene* scene = runFirstScene();
    auto* loading =
        pelkin::LoadingScene::create([scene, onLoaded = std::move(onLoaded)] { onLoaded(scene); }, settings);
    scene->addChild(loading);
    return loading;
}

engine::Scene* GameMain::runFirstScene() {
    auto* scene = engine::Scene::create();
    scene->setAnchorPoint({0, 0});
    engine::Director::get().runWithScene(scene);
    return scene;
}

}  // namespace common
