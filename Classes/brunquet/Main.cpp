/*
 * Starts a puzzle session off stage, then puts a background and the board's own layer on the
 * running scene.
 */
#include "brunquet/Main.h"

#include "brunquet/Mvc.h"
#include "engine/app/Director.h"
#include "quorvel/QRVGameplayBootstrap.h"
#include "quorvel/view/QRVGameplayScene.h"

namespace brunquet {

void Main::startGame() {
    // The puzzle's own scene wants a parent, but never comes on stage.
    const engine::RefPtr<engine::Node> wings = engine::Node::create();
    wings->addChild(quorvel::QRVGameplayBootstrap::createSession()->getScene());
    // The callback holds a reference to the parent, which keeps the session's scene alive until
    // the services end.
    common::GameServices::atEnd([wings] { wings->removeAllChildren(); });

    engine::Node* scene = engine::Director::get().getRunningScene();
    scene->addChild(engine::ColorLayer::create(view::CANVAS));
    Mvc::init();
    scene->addChild(Mvc::layer());
    if (Mvc::model()->createLevel(Mvc::controller())) Mvc::controller()->teachFlapping();
}

}  // namespace brunquet
