// For developers: recorded touches, and a tour through all screens.

#include "muvex/utils/persistencehelper.h"
#include "muvex/utils/render/nodehelper.h"
#include "quorvel/controller/QRVGameplayController.h"
#include "quorvel/model/QRVGameplayModel.h"
#include "quorvel/model/progress/AppSession.h"
#include "quorvel/view/QRVGameplayScene.h"
#include "quorvel/view/Running.h"
#include "quorvel/view/boxes/ModalMessageRegistry.h"
#include "quorvel/view/screens/ChapterSelectLayer.h"
#include "quorvel/view/screens/GameplayCompleteLayer.h"

namespace quorvel {

namespace {

constexpr float SECONDS_PER_SCREEN = 2.5f;

using running::scene;

// The scene is looked up at the moment of the call, so this can be handed to a timer and then
// works on whatever scene runs by that time. Without such a child it does nothing.
template <typename Screen>
void remove() {
    if (auto* screen = muvex::nodehelper::set(scene())->findchildbyclass<Screen>()) screen->removeFromParent();
}

// This overwrites the stored value, so after a full tour it holds what the last such step wrote:
// 4, from scenario 21.
void setUnlockedPack(int pack) { muvex::persistencehelper::key(AppSession::UnlockedLevelPack)->setint(pack); }

}  // namespace

void QRVGameplayController::startTouchRecording() { touchRecorder_.start(); }
void QRVGameplayController::endTouchRecording() { touchRecorder_.stop("recording/touches.txt"); }
void QRVGameplayController::loadTouchRecording(const std::string& path) { touchRecorder_.load(path); }
void QRVGameplayController::playTouchRecording(engine::Node* pausedMeanwhile) { touchRecorder_.play(pausedMeanwhile); }

void QRVGameplayController::closeScreens() {
    hideCurrentGameplayOverlayLayer();
    remove<ChapterSelectLayer>();
    hideCompletionLayer();
    modal::MessageRegistry::getInstance()->hideAll();
}

// The checks come before closeScreens(), so a refused jump leaves the screens as they are. Levels
// count from 0: with a count of 20, level 19 passes and 20 is refused.
bool QRVGameplayController::jumpToLevel(int pack, int level) {
    const GameLevelPack* chapter = running::model()->getLevelPack(pack);
    if (!chapter || level < 0 || level >= chapter->getLevelCount(true)) return false;
    closeScreens();
    playLevel(pack, level, GameLevelUnloadSource::Other, GameLevelLoadSource::Other);
    return true;
}

// Each step clears away what the one before it left, shows its screen and schedules the next
// number, so the tour can start at any scenario from 0 to 26. It ends when showScreenOfTour()
// returns false, as it does for 27.
void QRVGameplayController::runTest(int scenario, float delay) {
    runAfter(delay, [this, scenario] {
        hideCurrentGameplayOverlayLayer();
        unloadGameLevel(GameLevelUnloadSource::Other);
        modal::MessageRegistry::getInstance()->hideAll();
        if (showScreenOfTour(scenario)) runTest(scenario + 1, SECONDS_PER_SCREEN);
    });
}

// False when there is none of this number.
bool QRVGameplayController::showScreenOfTour(int scenario) {
    const auto loadLevel = [this] {
        loadGameDef();
        loadGameLevel(GameLevelLoadSource::Other);
    };
    const auto isBetween = [scenario](int first, int last) { return scenario >= first && scenario <= last; };

    if (scenario == 0) {
        showMenuLayer();
        // runTest() has no call of its own for this layer, as closeScreens() has, so the step sets
        // a timer that is as long as one step.
        runAfter(SECONDS_PER_SCREEN, remove<ChapterSelectLayer>);
    } else if (scenario == 1) {
        showPauseLayer(PauseContext::Play);
    } else if (scenario == 2) {
        showPauseLayer(PauseContext::GameOver);
    } else if (scenario == 3) {
        showPauseLayer(static_cast<PauseContext>(6));  // one that nobody knows
    } else if (isBetween(4, 8)) {
        // Scenarios 4 to 8 stand for packs 0 to 4, each shown as the one unlocked last.
        setUnlockedPack(scenario - 4);
        showChapters(false);
        runAfter(SECONDS_PER_SCREEN, remove<ChapterSelectLayer>);
    } else if (scenario == 9) {
        scene()->showHintReadyMessage();
    } else if (scenario == 10) {
        showChapterCompleteLayer();
        runAfter(SECONDS_PER_SCREEN, remove<ChapterSelectLayer>);
    } else if (isBetween(11, 16)) {
        loadLevel();
        // Scenarios 11 to 15 give reasons 0 to 4. 16 would give 5 and is held at 4, so that reason
        // is shown a second time.
        const auto reason = static_cast<GameOverReason>(std::min(scenario - 11, 4));
        runAfter(1, [this, reason] { showGameOverLayer(reason); });  // lessons bring their board late
    } else if (isBetween(17, 21)) {
        setUnlockedPack(scenario - 17);
        running::model()->getGameLevelId()->setPack(scenario - 17);
        showSelectLayer();
    } else if (isBetween(22, 26)) {
        loadLevel();
        running::model()->getOrCreateGameLevelState(nullptr, false)->onCallForActionShown();  // no start box over it
        // 22 is the bare case, with zeros and an empty list; 23 to 26 pass 1 to 4 with the same
        // list.
        const auto showResult = [this, scenario] {
            if (scenario == 22) showLevelCompleteLayer(0, {}, 0);
            if (scenario > 22) showLevelCompleteLayer(scenario - 22, {1, 2, 3}, 5);
        };
        runAfter(0.1f, showResult);  // it takes a lesson's box away
        runAfter(SECONDS_PER_SCREEN, remove<GameplayCompleteLayer>);
    } else {
        return false;
    }
    return true;
}

}  // namespace quorvel
