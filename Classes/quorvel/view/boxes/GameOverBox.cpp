/*
 * Turns the reason for a loss into a title and details and opens them in a modal panel with two
 * buttons. Retry is one of them; the other skips the level if that is enabled, or else leads to
 * the pause menu. Once the box is open its height is known, and the board is raised above it.
 */
#include "quorvel/view/boxes/GameOverBox.h"

#include "muvex/utils/Assertion.h"
#include "muvex/utils/render/nodehelper.h"
#include "muvex/utils/stringhelper.h"
#include "quorvel/view/QRVGameplayScene.h"
#include "quorvel/view/Running.h"
#include "quorvel/view/boxes/Panel.h"
#include "quorvel/view/buttons/Buttons.h"
#include "quorvel/view/effects/MistakeEffect.h"
#include "quorvel/view/flow/BoxFlow.h"
#include "quorvel/view/flow/LevelFlow.h"
#include "quorvel/view/flow/ScreenFlow.h"

namespace quorvel {

using muvex::nodehelper;
using muvex::stringhelper;

namespace {

// Holds keys, not finished texts; show() looks them up in the "gameover" group.
struct ReasonTexts {
    const char* title;
    const char* details;
};

// By GameOverReason.
constexpr ReasonTexts REASONS[] = {
    {"no-moves", "no-moves-detail"}, {"no-solution", "no-solution-detail"}, {"no-match", "no-match-detail"},
    {"spikes", "spikes-detail"},     {"wrong-color", "wrong-color-detail"},
};

}  // namespace

void GameOverBox::show(GameOverReason reason) {
    Panel panel("game-over");
    // Makes the click handler for both ways on: true goes with skipping, false with trying again.
    const auto reload = [](bool next) {
        return [next] {
            flow::levels()->reloadGameLevel(next, GameLevelUnloadSource::GameOver);
            ScreenFlow::transitionOutAndCallFunc(nullptr, nullptr, 1);
        };
    };
    const auto text = [](const char* key) { return stringhelper::get("gameover", key); };
    const float width = nodehelper::vs.width;
    if (flow::levels()->isSkipLevelEnabled(true)) {
        panel.box->addCustomTextButton(text("skip"), reload(true), Buttons::REFUSE_COLOR, width * 0.21875f);
    } else {
        // Pause leaves this box open, so the pause menu is told that it comes from a lost level.
        panel.box->addButton(ButtonType::Pause, [] { flow::boxes()->showPauseLayer(PauseContext::GameOver); });
    }
    panel.box->addCustomTextButton(text("retry"), reload(false), panel.box->getDefaultButtonColor(), width * 0.359375f);

    panel.makeModal();
    const auto index = static_cast<std::size_t>(reason);
    // A reason outside the table falls back to the first row. With five rows, index 5 fails the
    // check, and a negative value becomes a huge index and fails too.
    const bool known = muvex::Assertion::make(index < std::size(REASONS));
    const ReasonTexts& texts = REASONS[known ? index : 0];
    panel.open(text(texts.title), text(texts.details));

    const float foot = running::scene()->getBottomBannerAdHeight() + 10;
    // With the origin at 0, a banner of 50 and a box 200 high, the board has to clear 0 + 60 + 200
    // = 260.
    MistakeEffect::raiseBoardAbove(nodehelper::vo.y + foot + nodehelper::getscaledsize(panel.box).height);
}

}  // namespace quorvel
