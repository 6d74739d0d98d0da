#include "sklenta/view/screens/GameOverLayer.h"

#include "common/view/OnStage.h"
#include "common/view/screens/AnyTouch.h"
#include "common/view/screens/GameOverHeadings.h"
#include "engine/actions/GroupActions.h"
#include "engine/actions/LookActions.h"
#include "engine/actions/StepActions.h"
#include "engine/input/InputDispatcher.h"
#include "engine/scene/Label.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "pelkin/LoadingScene.h"
#include "sklenta/view/Masks.h"

namespace sklenta::view {

using namespace engine;
using namespace muvex;

GameOverLayer* GameOverLayer::create() {
    auto* layer = autoreleased(new GameOverLayer);
    layer->init();
    layer->setCascadeOpacityEnabled(true);
    const auto leave = [layer] { layer->runAction(Sequence::create({FadeOut::create(0.25f), RemoveSelf::create()})); };
    pelkin::LoadingScene::fade([layer, leave](Node*, Cancellable*) { layer->showTexts(leave); }, 0, {0, 0, 0, 180},
                               layer, [](Node* cover) { cover->setCameraMask(INTERFACE); });
    return layer;
}

void GameOverLayer::showTexts(std::function<void()> onTouch) {
    const Size screen = nodehelper::vs;
    Node* page = nodehelper::set(Node::create())->size(screen)->pos(nodehelper::vo)->add(this)->get();
    common::GameOverHeadings(page, {"GAME OVER", "SCORE", "BEST", 20, 16}).title->setName("gameOver");
    labelhelper::newlabel(20, "TAP TO CONTINUE")->stw(0.35f * screen.width)->add(page)->posrparent({0.5f, 0.1f});

    nodehelper::set(page)->cascadeOpacity(true)->opacity(0)->cameraMask(INTERFACE);
    page->runAction(FadeIn::create(0.25f));

    common::takeTouches(page, [page, onTouch] {
        common::stopInput(page);
        onTouch();
    });
}

}  // namespace sklenta::view
