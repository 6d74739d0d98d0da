#include "yabbel/view/screens/GameOverScreen.h"

#include "common/view/screens/GameOverHeadings.h"
#include "engine/scene/Label.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "pelkin/LoadingScene.h"
#include "yabbel/view/Words.h"

namespace yabbel {

using muvex::labelhelper;
using muvex::nodehelper;

GameOverScreen* GameOverScreen::create(int score, int best, Action onContinue) {
    auto* screen = engine::autoreleased(new GameOverScreen);
    screen->setName("gameOver");
    const auto onDark = [=](Node*, muvex::Cancellable*) {
        screen->showResult(score, best);
        screen->leaveOnTouch(onContinue);
    };
    // The cover is placed for the whole scene, and must lie behind the screen's own touches.
    Node* behind = nodehelper::set(Node::create())->pos(-screen->getPosition())->zorder(-1)->add(screen)->get();
    pelkin::LoadingScene::fade(onDark, 0, {0, 0, 0, 180}, behind);
    return screen;
}

void GameOverScreen::showResult(int score, int best) {
    const engine::Size size = getContentSize();
    Node* content = nodehelper::set(Node::create())->size(size)->add(this)->get();

    // Large letters made smaller stay sharp.
    constexpr int fontSize = 32;
    const common::GameOverHeadings headings(
        content, {getDialogText("game-over"), getDialogText("score"), getDialogText("best"), fontSize, fontSize});
    labelhelper::newlabel(25, getDialogText("tap-to-continue"))
        ->scaleToMaxWidth(0.7f * size.width)
        ->add(content)
        ->posrparent({0.5f, 0.1f});

    const auto addNumber = [&](int number, const char* name, Node* under) {
        labelhelper::newlabel(fontSize, std::to_string(number))
            ->name(name)
            ->scale(under->getScale())
            ->add(content)
            ->offsetfrom(under, {0, -5}, {0, -1});
    };
    addNumber(score, "score", headings.score);
    addNumber(best, "best", headings.best);

    nodehelper::set(content)->cascadeOpacity(true)->opacity(0);
    muvex::actionhelper::newaction()->fadein(0.25f)->run(content);
}

}  // namespace yabbel
