#include "sklenta/view/screens/GameOverLayer.h"

#include "common/view/OnStage.h"
#include "common/view/screens/AnyTouch.h"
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
    const auto addText = [&](int size, const char* text, float widthShare) {
        return labelhelper::newlabel(size, text)->stw(widthShare * screen.width)->add(page);
    };
    Node* title = addText(20, "GAME OVER", 0.5f)->name("gameOver")->posrparent({0.5f, 0.75f})->get();
    addText(20, "TAP TO CONTINUE", 0.35f)->posrparent({0.5f, 0.1f});

    // SCORE | BEST, centred as one row.
    constexpr float GAP = 5, RULE = 1;
    Node* score = addText(16, "SCORE", 0.15f)->offsetfrom(title, {0, -0.05f * screen.height}, {0, -1})->get();
    Node* best = labelhelper::newlabel(16, "BEST")->scale(score->getScale())->add(page)->get();
    nodehelper::set(score)->addx(-(2 * GAP + RULE + nodehelper::width(best)) / 2);
    Node* rule = spritehelper::newsprite("pixel.png")->scaleXToWidth(RULE)->add(page)->get();
    nodehelper::set(rule)->scaleYToHeight(nodehelper::height(score))->offsetfrom(score, {GAP, 0}, {1, 0});
    nodehelper::set(best)->offsetfrom(rule, {GAP, 0}, {1, 0});

    nodehelper::set(page)->cascadeOpacity(true)->opacity(0)->cameraMask(INTERFACE);
    page->runAction(FadeIn::create(0.25f));

    common::takeTouches(page, [page, onTouch] {
        common::stopInput(page);
        onTouch();
    });
}

}  // namespace sklenta::view
