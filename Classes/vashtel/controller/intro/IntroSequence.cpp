#include "vashtel/controller/intro/IntroSequence.h"

#include "engine/app/Director.h"
#include "engine/input/InputDispatcher.h"
#include "engine/scene/Scene.h"
#include "muvex/model/events/EventScheduler.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/labelhelper.h"
#include "pelkin/SheetLoader.h"
#include "vashtel/VSHGameplayBootstrap.h"
#include "vashtel/VSHGameplaySession.h"
#include "vashtel/controller/DeveloperCalls.h"
#include "vashtel/controller/VSHGameplayController.h"
#include "vashtel/controller/intro/TutorialManager.h"
#include "vashtel/model/VSHGameplayModel.h"
#include "vashtel/model/ship/GravityShip.h"
#include "vashtel/view/Dress.h"
#include "vashtel/view/VSHGameplayScene.h"

namespace vashtel {

namespace {

void beginToPlay(bool withTutorial) {
    VSHGameplayController* controller = play::controller();
    if (withTutorial) {
        TutorialManager::start();
        controller->setGameHasEnded(true);  // so that the path is laid anew, under the tutorial's eyes
    } else {
        world::model()->setGameMode(world::model()->getDefaultGameMode());
    }
    controller->setGamePaused(false);
    controller->showGameplay();
    if (!withTutorial) play::scene()->setUiElementsHidden(false);
}

void showPrompt(bool withTutorial) {
    VSHGameplayScene* scene = VSHGameplayBootstrap::createSession()->getScene();
    engine::Director::get().getRunningScene()->addChild(scene);
    offerDeveloperCalls();
    scene->setUiElementsHidden(true);
    world::model()->getShip()->setRotation(90);

    engine::Node* prompt = dress::addRim(muvex::labelhelper::newlabel(24, "Tap to play")
                                             ->name("tapToPlay")
                                             ->add(scene)
                                             ->posr({0.5f, 0.15f})
                                             ->getlabel());
    muvex::actionhelper::newaction()->forever()->blink(5, 5)->end()->run(prompt);

    auto* listener = engine::TouchListener::create();
    listener->onTouchBegan = [](engine::Touch*, engine::Event*) { return true; };
    listener->onTouchEnded = [prompt, withTutorial](engine::Touch*, engine::Event*) {
        if (!prompt->getParent()) return;  // a second finger
        engine::keepForFrame(prompt);
        prompt->removeFromParent();
        beginToPlay(withTutorial);
    };
    engine::InputDispatcher::get().add(listener, prompt);
}

}  // namespace

void IntroSequence::start(bool showTutorial) {
    pelkin::SheetLoader::load({"spritesheet"}, [showTutorial](pelkin::SheetLoader* sheets) {
        sheets->registerFrames();
        muvex::EventScheduler::scheduleFunction([showTutorial] { showPrompt(showTutorial); }, 0);
    });
}

}  // namespace vashtel
