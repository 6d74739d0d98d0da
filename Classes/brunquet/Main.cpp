#include "brunquet/Main.h"

#include "brunquet/Mvc.h"
#include "engine/app/Director.h"
#include "quorvel/QRVGameplayBootstrap.h"
#include "quorvel/QRVGameplaySession.h"
#include "quorvel/view/QRVGameplayScene.h"

namespace brunquet {

namespace {

// Model, controller and board are made anew each time.
void open(float handAfter) {
    engine::Node* scene = engine::Director::get().getRunningScene();
    if (Mvc::layer()) Mvc::layer()->removeFromParent();
    Mvc::init([] { open(controller::FlapLesson::LONG); });
    scene->addChild(Mvc::layer());
    if (Mvc::model()->createLevel(Mvc::controller())) Mvc::controller()->teachFlapping(handAfter);
}

}  // namespace

void Main::startGame() {
    // The puzzle's own scene wants a parent, but never comes on stage.
    const engine::RefPtr<engine::Node> wings = engine::Node::create();
    wings->addChild(quorvel::QRVGameplayBootstrap::createSession()->getScene());
    common::GameServices::atEnd([wings] { wings->removeAllChildren(); });

    engine::Director::get().getRunningScene()->addChild(engine::ColorLayer::create(view::CANVAS));
    open(1.2f);
}

}  // namespace brunquet
