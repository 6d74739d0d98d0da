/*
 * Takes the game from its first picture to the first touch. start loads the sprite sheet, then
 * showPrompt builds the session and lays the prompt and logo over the paused-looking, gently
 * floating world. A tap clears both away and hands over to beginToPlay, which starts either the
 * tutorial or the default mode. The tutorial flag is handed from callback to callback and decides
 * nothing before that last step.
 */
#include "vashtel/controller/intro/IntroSequence.h"

#include "common/view/OnStage.h"
#include "engine/app/Director.h"
#include "engine/input/InputDispatcher.h"
#include "muvex/model/events/EventScheduler.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/labelhelper.h"
#include "muvex/utils/render/spritehelper.h"
#include "muvex/view/ViewLayer.h"
#include "pelkin/SheetLoader.h"
#include "vashtel/VSHGameplayBootstrap.h"
#include "vashtel/controller/DeveloperCalls.h"
#include "vashtel/controller/Running.h"
#include "vashtel/controller/VSHGameplayController.h"
#include "vashtel/controller/intro/TutorialManager.h"
#include "vashtel/model/VSHGameplayModel.h"
#include "vashtel/model/ship/GravityShip.h"
#include "vashtel/view/Dress.h"
#include "vashtel/view/VSHGameplayCamera.h"
#include "vashtel/view/VSHGameplayScene.h"
#include "vashtel/view/VSHGameplayView.h"

namespace vashtel {

namespace {

// The tutorial has to listen before the run restarts, since it holds back passages as they are
// added. With it the interface stays hidden here; TutorialManager::complete shows it when the
// lessons are over.
void beginToPlay(bool withTutorial) {
    VSHGameplayController* controller = running::controller();
    if (withTutorial) {
        TutorialManager::start();
        controller->setGameHasEnded(true);  // so that the path is laid anew, under the tutorial's eyes
    } else {
        running::model()->setGameMode(running::model()->getDefaultGameMode());
    }
    controller->setGamePaused(false);
    controller->showGameplay();
    if (!withTutorial) running::scene()->setUiElementsHidden(false);
}

// The node first drops by half the way, so that it swings evenly round its old place: from 2 below
// to 2 above and back, one second each way.
void floatOnTheSpot(engine::Node* node) {
    const engine::Vec2 way(0, 4);
    node->setPosition(node->getPosition() - way / 2);
    auto* floating = muvex::actionhelper::newaction()->forever()->sequence()->moveby(1, way)->easesineinout();
    floating->moveby(1, -way)->easesineinout()->end()->end()->run(node);
}

// The blinking is stopped first, and may stop while the node is hidden, hence setVisible. The fade
// ends after 0.15 of the 0.25 seconds, so the node is gone from sight before it is removed.
void flyAway(engine::Node* node) {
    node->stopAllActions();
    node->setVisible(true);
    const engine::Vec2 way(0, muvex::nodehelper::vs.height);
    auto* flight = muvex::actionhelper::newaction()->sequence()->spawn()->moveby(0.25f, way)->easesinein();
    flight->fadeout(0.15f)->end()->removeself()->end()->run(node);
}

void showPrompt(bool withTutorial) {
    // The session comes first: the running:: calls below reach for its model, camera and view.
    VSHGameplayScene* scene = VSHGameplayBootstrap::createSession()->getScene();
    engine::Director::get().getRunningScene()->addChild(scene);
    offerDeveloperCalls();
    scene->setUiElementsHidden(true);
    running::model()->getShip()->setRotation(90);

    engine::Node* prompt = dress::addRim(muvex::labelhelper::newlabel(24, "Tap to play")
                                             ->name("tapToPlay")
                                             ->add(scene)
                                             ->posr({0.5f, 0.15f})
                                             ->getlabel());
    muvex::actionhelper::newaction()->forever()->blink(5, 5)->end()->run(prompt);
    // At most 200 wide, with 20 left free on each side of a narrow screen: a width of 220 gives
    // 180.
    engine::Node* logo = muvex::spritehelper::newsprite("ui/title.png")
                             ->stw(std::min(200.0f, muvex::nodehelper::vs.width - 40))
                             ->add(scene)
                             ->posr({0.5f, 0.75f})
                             ->get();
    running::camera()->settle();
    floatOnTheSpot(running::view()->getWorldLayer());

    auto* listener = engine::TouchListener::create();
    listener->onTouchBegan = [](engine::Touch*, engine::Event*) { return true; };
    listener->onTouchEnded = [=](engine::Touch*, engine::Event*) {
        // The prompt stays in the scene while it flies off, and a second tap in that time must not
        // begin the game again.
        common::stopInput(prompt);
        for (engine::Node* leaving : {prompt, logo}) flyAway(leaving);
        // The floating can be cut off anywhere in its swing, so the layer is put back to the
        // origin before play.
        running::view()->getWorldLayer()->stopAllActions();
        running::view()->getWorldLayer()->setPosition({});
        dress::hop(running::model()->getShip(), 1.25f);
        beginToPlay(withTutorial);
    };
    engine::InputDispatcher::get().add(listener, prompt);
}

}  // namespace

void IntroSequence::start(bool showTutorial) {
    pelkin::SheetLoader::load({"spritesheet"}, [showTutorial](pelkin::SheetLoader* sheets) {
        sheets->registerFrames();
        // Scheduled with no delay, so that the scene is built outside the loader's own callback
        // and after the frames are registered.
        muvex::EventScheduler::scheduleFunction([showTutorial] { showPrompt(showTutorial); }, 0);
    });
}

}  // namespace vashtel
