#include "quorvel/view/boxes/GameOverBox.h"

#include "muvex/utils/Assertion.h"
#include "muvex/utils/render/nodehelper.h"
#include "muvex/utils/stringhelper.h"
#include "quorvel/Play.h"
#include "quorvel/controller/QRVGameplayController.h"
#include "quorvel/view/boxes/Panel.h"
#include "quorvel/view/buttons/Buttons.h"

namespace quorvel {

using muvex::nodehelper;
using muvex::stringhelper;
using play::controller;

namespace {

struct ReasonTexts {
    const char* title;
    const char* details;
};

// By QRVGameplayLifecycleManager::GameOverReason.
constexpr ReasonTexts REASONS[] = {
    {"no-moves", "no-moves-detail"}, {"no-solution", "no-solution-detail"}, {"no-match", "no-match-detail"},
    {"spikes", "spikes-detail"},     {"wrong-color", "wrong-color-detail"},
};

}  // namespace

void GameOverBox::show(QRVGameplayLifecycleManager::GameOverReason reason) {
    Panel panel("game-over");
    const auto reload = [](bool next) {
        return [next] {
            controller()->reloadGameLevel(next, GameLevelUnloadSource::GameOver);
            QRVGameplayController::transitionOutAndCallFunc(nullptr, nullptr, 1, QRVGameplayController::wipeColor);
        };
    };
    const auto text = [](const char* key) { return stringhelper::get("gameover", key); };
    const float width = nodehelper::vs.width;
    if (controller()->isSkipLevelEnabled(true)) {
        panel.box->addCustomTextButton(text("skip"), reload(true), Buttons::REFUSE_COLOR, width * 0.28f);
    } else {
        panel.box->addButton(ButtonType::Pause, [] { controller()->showPauseLayer(PauseContext::GameOver); });
    }
    panel.box->addCustomTextButton(text("retry"), reload(false), panel.box->getDefaultButtonColor(), width * 0.359375f);

    panel.makeModal();
    const auto index = static_cast<std::size_t>(reason);
    const bool known = muvex::Assertion::make(index < std::size(REASONS));
    const ReasonTexts& texts = REASONS[known ? index : 0];
    panel.open(text(texts.title), text(texts.details));
}

}  // namespace quorvel
