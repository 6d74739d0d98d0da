#include "engine/app/Director.h"
#include "pilots/cockpit/Pilot.h"
#include "quorvel/QRVGameplaySession.h"
#include "quorvel/controller/QRVGameplayController.h"
#include "quorvel/controller/Running.h"
#include "quorvel/model/QRVGameplayModel.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/progress/PackProgress.h"
#include "quorvel/model/solution/BoardSolutionCalculator.h"
#include "quorvel/model/solution/BoardSolutionSummary.h"
#include "quorvel/view/boxes/ModalMessageRegistry.h"
#include "quorvel/view/screens/GameplaySelectLayer.h"

namespace quorvel {

namespace {

using engine::Vec2;
using Action = BlockSolver::AdvancedByAction;

// Plays level after level in the fewest moves, and agrees to whatever a box says. Its goal is the end of the first
// chapter.
class PuzzlePilot : public pilots::Pilot {
public:
    using Pilot::Pilot;

    bool reachGoal() override {
        for (int level = 0; level < FIRST_CHAPTER; ++level) {
            if (!playOn()) return false;
        }
        return true;
    }

    // Ends in front of the level's stars.
    bool playOn() override {
        if (!player.until([] { return QRVGameplaySession::getInstance() != nullptr; })) return false;
        bool played = false;
        for (int turn = 0; turn < PATIENCE; ++turn) {
            if (!modal::MessageRegistry::getInstance()->getAllDisplayedMessages().empty()) {
                answerBox();
            } else if (player.find("continueButton")) {
                if (played) return true;
                player.tap("continueButton");
                player.seconds(1.5f);
            } else if (player.find("playButton") ||
                       dynamic_cast<GameplaySelectLayer*>(running::controller()->getGameplayOverlayLayer())) {
                // All is done: through the menu and the list of levels into an old one.
                if (player.find("playButton")) player.tap("playButton");
                player.seconds(3);
                player.tap(middle());
                player.seconds(0.5f);
            } else if (canSteer()) {
                played = true;
                steer();
            } else {
                player.seconds(0.25f);
            }
        }
        return false;
    }

    bool findsProgress() override {
        if (!player.until([] { return QRVGameplaySession::getInstance() && running::board(); })) return false;
        return PackProgress(running::model()->getLevelPack(0)).countFinished() == FIRST_CHAPTER &&
               running::model()->getGameLevelId()->getPack() == 1;
    }

    bool beginPlay() override {
        return player.start() && player.until([] { return running::isRunning() && canSteer(); });
    }
    std::string pauseName() const override { return "pause"; }
    void playOnAfterPause() override {  // a tap beside the box
        const auto screen = engine::Director::get().getView()->getVisibleRect();
        player.tap(Vec2(screen.getMidX(), screen.getMaxY() - 10));
    }

    bool winFirst() override {
        if (!player.start()) return false;
        // Whoever closes the window in the frame of the win.
        player.run().afterEachFrame([this](double) {
            if (running::isRunning() && state() == QRVGameplayLifecycleManager::State::Completed) player.run().quit();
        });
        playOn();
        return player.run().hasEnded();
    }
    bool findsFirstWin() override {
        return player.until([] { return running::isRunning(); }) &&
               PackProgress(running::model()->getLevelPack(0)).countFinished() == 1;
    }

private:
    static constexpr int FIRST_CHAPTER = 10;  // levels
    static constexpr int PATIENCE = 500;      // moves and looks for one level

    static QRVGameplayLifecycleManager::State state() {
        return running::controller()->getLifecycleManager()->getState();
    }

    static bool canSteer() {
        return state() == QRVGameplayLifecycleManager::State::Playing && running::blockSet() &&
               !running::blockSet()->isStopped() && running::board()->isBoardEnabled() &&
               running::board()->isUpdateEnabled();
    }

    static Vec2 middle() { return engine::Director::get().getView()->getVisibleRect().getCenter(); }

    // The button on the right. Boxes without any go by themselves.
    void answerBox() {
        const std::string button =
            modal::MessageRegistry::getInstance()->getAllDisplayedMessages().back()->getName() + "/boxButton";
        if (player.find(button)) player.tap(button);
        player.seconds(0.5f);
    }

    void steer() {
        const auto solution = running::solutions()->findBestNow();
        if (!solution) return lookAround();
        const auto& states = solution->getStates();  // from the last back to the first
        const Action action = static_cast<ExtendedBlockSetState*>(states[states.size() - 2])->action;
        if (action == Action::DropDown) return player.drag(middle(), middle() - Vec2(0, 110), 20);
        step(static_cast<float>(BlockSolver::sideOf(action)));
    }

    // Where there is nothing to pick up yet, the first lesson wants to see the piece go to and fro.
    void lookAround() {
        if (!step(way_)) way_ = -way_;
        player.seconds(0.2f);
    }

    // The finger slides until the piece answers. False when it doesn't.
    bool step(float way) {
        const engine::RefPtr<BlockSet> piece = running::blockSet();
        const BlockSetParameters before = piece->getParameters();
        const std::size_t size = piece->getBlocks().size();
        const auto moved = [&] { return piece->getParameters() != before || piece->getBlocks().size() != size; };
        Vec2 finger = middle();
        player.run().press(finger);
        player.run().frame();
        for (int i = 0; i < 20 && !moved(); ++i) player.run().move(finger += Vec2(5 * way, 0), 1);
        player.run().release();
        player.run().frames(2);
        return moved();
    }

    float way_ = -1;
};

const pilots::Licence<PuzzlePilot> LICENCE("quorvel");

}  // namespace

}  // namespace quorvel
