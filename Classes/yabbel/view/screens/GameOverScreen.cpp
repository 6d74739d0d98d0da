#include "yabbel/view/screens/GameOverScreen.h"

#include "engine/scene/Label.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "pelkin/LoadingScene.h"
#include "yabbel/view/Words.h"

namespace yabbel {

using engine::Vec2;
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
    Node* title = labelhelper::newlabel(fontSize, getDialogText("game-over"))->stw(0.5f * size.width)->get();
    nodehelper::set(title)->scaleToMaxHeight(0.1f * size.height)->add(content)->posrparent({0.5f, 0.75f});
    labelhelper::newlabel(25, getDialogText("tap-to-continue"))
        ->scaleToMaxWidth(0.7f * size.width)
        ->add(content)
        ->posrparent({0.5f, 0.1f});

    Node* scoreTitle =
        labelhelper::newlabel(fontSize, getDialogText("score"))->stw(0.15f * size.width)->add(content)->get();
    const float scale = scoreTitle->getScale();
    Node* bestTitle = labelhelper::newlabel(fontSize, getDialogText("best"))->scale(scale)->add(content)->get();
    const float left = (size.width - nodehelper::width(scoreTitle) - 11 - nodehelper::width(bestTitle)) / 2;
    nodehelper::set(scoreTitle)
        ->x(left + nodehelper::width(scoreTitle) / 2)
        ->offsetfromy(title, -0.05f * size.height, -1);
    nodehelper::set(bestTitle)->offsetfrom(scoreTitle, {11, 0}, {1, 0});

    const engine::Rect box = scoreTitle->getBoundingBox();
    Node* line = engine::ColorLayer::create(engine::ColorRgba(engine::ColorRgb::WHITE), 1, box.size.height);
    nodehelper::set(line)->pos(Vec2(box.getMaxX() + 5, box.getMinY()))->add(content);

    const auto addNumber = [&](int number, const char* name, Node* under) {
        labelhelper::newlabel(fontSize, std::to_string(number))
            ->name(name)
            ->scale(scale)
            ->add(content)
            ->offsetfrom(under, {0, -5}, {0, -1});
    };
    addNumber(score, "score", scoreTitle);
    addNumber(best, "best", bestTitle);

    nodehelper::set(content)->cascadeOpacity(true)->opacity(0);
    muvex::actionhelper::newaction()->fadein(0.25f)->run(content);
}

}  // namespace yabbel
