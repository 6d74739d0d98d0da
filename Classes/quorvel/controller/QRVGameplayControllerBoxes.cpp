// Which box opens when. How each looks is in view/boxes.
#include "engine/base/Dictionary.h"
#include "muvex/model/core/vars/Cancellable.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/utils/persistencehelper.h"
#include "muvex/utils/render/layerhelper.h"
#include "quorvel/controller/QRVGameplayController.h"
#include "quorvel/controller/lessons/QrvGameLevel.h"
#include "quorvel/model/QRVGameplayModel.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/model/Running.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/modes/GameMode.h"
#include "quorvel/model/progress/AppSession.h"
#include "quorvel/view/boxes/CharacterSelectBox.h"
#include "quorvel/view/boxes/CloudSavesBox.h"
#include "quorvel/view/boxes/GameOverBox.h"
#include "quorvel/view/boxes/HintOptionsBox.h"
#include "quorvel/view/boxes/LevelStartBox.h"
#include "quorvel/view/boxes/LoadingBox.h"
#include "quorvel/view/boxes/MessageRectangleLayer.h"
#include "quorvel/view/boxes/ModalMessageRegistry.h"
#include "quorvel/view/boxes/NewCharacterBox.h"
#include "quorvel/view/boxes/NoticeBox.h"
#include "quorvel/view/boxes/RewardBox.h"
#include "quorvel/view/boxes/SolvingBox.h"
#include "quorvel/view/boxes/options/CreditsBox.h"
#include "quorvel/view/boxes/options/HelpBox.h"
#include "quorvel/view/boxes/options/LanguageBox.h"
#include "quorvel/view/boxes/options/MoreOptionsBox.h"
#include "quorvel/view/boxes/options/PauseBox.h"
#include "quorvel/view/boxes/options/SensitivityBox.h"
#include "quorvel/view/effects/MistakeEffect.h"
#include "quorvel/view/screens/QRVLoadingScene.h"

namespace quorvel {

void QRVGameplayController::showGameOverLayer(GameOverReason reason) {
    // Asked before anything changes: if the box is refused, the autopilot, the lifecycle and play
    // stay as they are.
    if (!modal::MessageRegistry::getInstance()->canDiplay("game-over", true)) return;
    stopSolving();  // a drop that began before a hint may end badly
    lifecycle_->setGameOver();
    // The lifecycle manager is told before the event goes out. Listeners get the reason as a plain
    // integer and have to cast it back to GameOverReason.
    muvex::EventDispatcher::dispatchEvent(QrvEvent::ON_LEVEL_GAMEOVER,
                                          engine::IntObject::create(static_cast<int>(reason)));
    pauseGameplay();
    GameOverBox::show(reason);
    MistakeEffect::show(reason);
}

// If the box is refused, the character is not stored either, so the current one stays.
void QRVGameplayController::showCharacterUnlockedLayer(int character) {
    if (!modal::MessageRegistry::getInstance()->canDiplay("unlocked-character", true)) return;
    // Stored before the definition is loaded, because loadCharacterDefinition() is not handed the
    // character.
    muvex::persistencehelper::key(AppSession::CurrentCharacter)->setint(character);
    muvex::persistencehelper::flush();
    loadCharacterDefinition();
    NewCharacterBox::show(character);
}

void QRVGameplayController::showPauseLayer(PauseContext context) {
    // Relies on the order of the enumerators: whatever stands from ChapterPage to AfterChapters,
    // both included, gets the options box instead of the pause box. A new context placed between
    // them falls under this rule too.
    const bool atHome = context >= PauseContext::ChapterPage && context <= PauseContext::AfterChapters;
    atHome ? MoreOptionsBox::show(context) : PauseBox::show(context);
}

// offerCallForAction() comes here with a box that already has its buttons and its roll-out
// listener.
void QRVGameplayController::showLevelCallForActionLayer(MessageRectangleLayer* box) { LevelStartBox::show(box); }

void QRVGameplayController::showSolvingMessage(muvex::Cancellable* search) { SolvingBox::show(search); }

void QRVGameplayController::showLoadingMessage() { LoadingBox::show(); }

// Static, so code without a controller at hand can call it, as the apology for a missing video
// does. The two flags stand side by side and are easily swapped: that apology passes true for the
// button and false for modal.
void QRVGameplayController::showCustomModalMessage(const std::string& title, const std::string& text, bool withOkButton,
                                                   bool modal) {
    NoticeBox::show(title, text, withOkButton, modal);
}

void QRVGameplayController::showCharacterSelection() {
    // The box is handed over as a callback for the loading of the sprite sheet instead of being
    // opened here. Callers should not count on it being open when this method returns.
    QRVLoadingScene::loadSecondarySpritesheet(whileCurrent(CharacterSelectBox::show));
}

void QRVGameplayController::showMoreOptionsLayer(PauseContext context) { MoreOptionsBox::show(context); }

void QRVGameplayController::showLanguageLayer() { LanguageBox::show(); }

void QRVGameplayController::showSensitivityLayer() { SensitivityBox::show(); }

void QRVGameplayController::showHelpLayer() { HelpBox::show(); }

void QRVGameplayController::showCreditsLayer() { CreditsBox::show(); }

void QRVGameplayController::showHintOptionsLayer() { HintOptionsBox::show(); }

void QRVGameplayController::showRewardLayer(engine::Node* reward) { RewardBox::show(reward); }

// Each string has one callback. The map keeps them sorted by that string, not in the order in
// which they were added.
void QRVGameplayController::showLoadFromCloudSaveSelectionLayer(const std::map<std::string, Callback>& entries) {
    CloudSavesBox::show(entries);
}

// The box that says what to build. It comes until the player has closed it once.
void QRVGameplayController::offerCallForAction() {
    const GameLevelState* state = running::model()->getOrCreateGameLevelState(nullptr, false);
    // There may be no mode, or a mode without a level. Neither prevents the box: only a level that
    // exists can switch it off.
    QrvGameLevel* level = running::mode() ? running::mode()->getLevel() : nullptr;
    // A number below zero, such as -1, marks a level without a place in a pack. It gets no box.
    const bool invented = state->getId()->getLevel() < 0;
    if (invented || state->isCallForActionShown() || (level && !level->isCallForActionEnabled())) return;
    // Asked last, so the registry is not consulted for a box that the level does not want.
    if (!modal::MessageRegistry::getInstance()->canDiplay("call-for-action", true)) return;

    auto* box = engine::autoreleased(new MessageRectangleLayer);
    box->addButton(ButtonType::Pause, [this] { showPauseLayer(PauseContext::CallForAction); });
    // The button has no action of its own. What follows the box hangs on the roll-out listener, so
    // it does not depend on which button was pressed.
    box->addButton(ButtonType::LetsGo, [] {});
    // The level is marked only once the box has rolled out, so a box that never got that far is
    // offered again. State and board are looked up afresh then instead of being captured, and the
    // board is checked because it may be gone.
    muvex::layerhelper::set(box)->addrolloutlistener(whileCurrent([] {
        running::model()->getOrCreateGameLevelState(nullptr, false)->onCallForActionShown();
        if (running::board()) running::board()->getView()->introduce();
    }));
    showLevelCallForActionLayer(box);
}

}  // namespace quorvel
