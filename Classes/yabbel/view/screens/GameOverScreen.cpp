/*
 * Shows the result of an endless game in two stages. The create function makes an empty layer and
 * starts a fade, and the fade's callback then fills the layer with the result and the hint and
 * lets a touch lead on. The numbers fall into place under their headings while everything fades
 * in. A new best is celebrated once they have landed, since the bubble is placed by the final
 * position of the best score.
 */
#include "yabbel/view/screens/GameOverScreen.h"

#include "common/view/effects/Confetti.h"
#include "common/view/screens/GameOverHeadings.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "pelkin/LoadingScene.h"
#include "yabbel/view/Words.h"
#include "yabbel/view/hud/PraiseBubble.h"

namespace yabbel {

using muvex::actionhelper;
using muvex::labelhelper;
using muvex::nodehelper;

namespace {

// The fall, the fade-in and the tap sound share this time, and the celebration's delay is counted
// from it, so they stay in step when it changes.
constexpr float SECONDS_TO_APPEAR = 0.25f;  // from when it is dark

}  // namespace

GameOverScreen* GameOverScreen::create(const Result& result, Action onContinue) {
    auto* screen = engine::autoreleased(new GameOverScreen);
    screen->setName("gameOver");
    // Everything is captured by value, because the references given to create may be gone by the
    // time the fade calls this.
    const auto onDark = [=](Node*, muvex::Cancellable*) {
        screen->showResult(result);
        screen->showHint(engine::ColorRgb::WHITE, 0);
        screen->leaveOnTouch(onContinue);
    };
    // The cover is placed for the whole scene, and must lie behind the screen's own touches.
    Node* behind = nodehelper::set(Node::create())->pos(-screen->getPosition())->zorder(-1)->add(screen)->get();
    // An alpha of 180 out of 255 leaves about 30 % of the table's light.
    pelkin::LoadingScene::fade(onDark, 0, {0, 0, 0, 180}, behind);
    return screen;
}

void GameOverScreen::showResult(const Result& result) {
    const engine::Size size = getContentSize();
    Node* content = nodehelper::set(Node::create())->size(size)->add(this)->get();

    // Large letters made smaller stay sharp.
    constexpr int FONT_SIZE = 32;
    const common::GameOverHeadings headings(
        content, {getDialogText("game-over"), getDialogText("score"), getDialogText("best"), FONT_SIZE, FONT_SIZE});

    // They come down from the bar.
    const auto addNumber = [&](int number, const char* name, Node* under) {
        Node* label = labelhelper::newlabel(FONT_SIZE, std::to_string(number))
                          ->name(name)
                          ->scale(under->getScale())
                          ->add(content)
                          ->offsetfrom(under, {0, -5}, {0, -1})
                          ->get();
        // The label was first laid out at rest under its heading, so its final scale and place can
        // be read back here, before it is moved up to the start of the fall and made 2.5 times as
        // large.
        const float rest = label->getScale();
        const engine::Vec2 place = label->getPosition();
        nodehelper::set(label)->pos({size.width / 2, 0.87f * size.height})->scale(2.5f * rest);
        auto* fall = actionhelper::newaction()->spawn()->moveto(SECONDS_TO_APPEAR, place)->easesineinout();
        fall->scaleto(SECONDS_TO_APPEAR, rest)->easesinein()->end()->run(label);
        return label;
    };
    addNumber(result.score, "score", headings.score);
    Node* best = addNumber(result.best, "best", headings.best);
    // The opacity must cascade, or the labels would stay visible while their parent is still at 0.
    nodehelper::set(content)->cascadeOpacity(true)->opacity(0);
    const auto land = [] { muvex::audiohelper::play("audio/tap.mp3", false, true); };
    actionhelper::newaction()->sequence()->fadein(SECONDS_TO_APPEAR)->func(land)->end()->run(content);

    if (!result.isNewBest) return;
    // At 0.25 + 0.2 = 0.45 s the number has been at rest for 0.2 s.
    actionhelper::newaction()->sequence()->delay(SECONDS_TO_APPEAR + 0.2f)->func([=, this] { celebrate(best); })->end();
    actionhelper::helper()->run(this);
}

void GameOverScreen::celebrate(Node* best) {
    // Half the number's height and 30 more: for a number 40 high, the bubble is placed 50 below
    // its position.
    const engine::Vec2 below(0, -nodehelper::height(best) / 2 - 30);
    showPraiseBubble(this, getRandomAffirmation(), best->getPosition() + below)->pointUp();
    common::throwConfetti(this);
    muvex::audiohelper::play("audio/win.mp3", false, true);
}

}  // namespace yabbel
