/*
 * Plays a short opening and then swaps the running scene for the session's. init() builds the
 * pictures and starts their actions; the last step of the logo's turn calls showGame(), so that
 * chain alone decides when the intro ends.
 */
#include "muvex/view/IntroScene.h"

#include "engine/app/Director.h"
#include "muvex/model/state/GameplaySession.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/VisibleRect.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/spritehelper.h"
#include "muvex/view/GameplayScene.h"

namespace muvex {

using namespace engine;

bool IntroScene::init() {
    initWithColor({0, 0, 0, 255});

    Node* logo = spritehelper::newsprite("Intro/logo.png")->pos(VisibleRect::center() - Vec2(0, 30))->opacity(0)->get();
    addChild(logo);
    actionhelper::newaction()->fadein(0.5f)->run(logo);
    // Runs beside the fade above. Two eased quarter turns of one second each leave the logo upside
    // down when showGame is called.
    actionhelper::newaction()
        ->sequence()
        ->rotateby(1, 90)
        ->easeexpinout()
        ->rotateby(1, 90)
        ->easeexpinout()
        ->func(showGame)
        ->end()
        ->run(logo);

    Node* title = spritehelper::newsprite("Intro/title.png")->pos(VisibleRect::center())->opacity(0)->get();
    addChild(title);
    actionhelper::newaction()->fadein(1)->run(title);
    return true;
}

void IntroScene::showGame() {
    GameplaySession* session = GameplaySession::getInstance();
    if (!Assertion::make(session && session->getScene())) return;
    // The session's scene is a layer, so it needs an engine scene around it before the director
    // can show it.
    Scene* scene = Scene::create();
    scene->addChild(session->getScene());
    Director::get().replaceScene(scene, 0.25f);
}

}  // namespace muvex
