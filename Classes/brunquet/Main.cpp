#include "brunquet/Main.h"

#include "brunquet/Mvc.h"
#include "engine/app/Director.h"
#include "engine/files/KeyValueStore.h"
#include "quorvel/QRVGameplayBootstrap.h"
#include "quorvel/QRVGameplaySession.h"
#include "quorvel/view/QRVGameplayScene.h"

namespace brunquet {

namespace {

constexpr const char* SHOWS_KEY = "Shows";  // that were played to the end

// Model, controller and board are made anew for each show.
void open(float handAfter) {
    engine::Node* scene = engine::Director::get().getRunningScene();
    if (Mvc::layer()) Mvc::layer()->removeFromParent();
    const auto show = static_cast<unsigned>(engine::KeyValueStore::get().getInt(SHOWS_KEY));
    Mvc::init({.onLastBlock = [show] { engine::KeyValueStore::get().setInt(SHOWS_KEY, static_cast<int>(show + 1)); },
               .playAgain = [] { open(controller::FlapLesson::LONG); }});
    scene->addChild(Mvc::layer());
    if (Mvc::model()->createLevel(Mvc::controller(), show)) Mvc::controller()->teachFlapping(handAfter);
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
