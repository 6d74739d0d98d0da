/*
 * Runs a lesson in which the piece first moves by itself and the player then takes over. The
 * script shows the board, waits for a pick-up and for the piece to come to rest, and starts a
 * prepared control that pushes the piece to the left while the hand moves along.
 * watchDemonstration() looks for the end of that control and releases the script, so that
 * letPlayerTry() can follow.
 */
#include "quorvel/controller/lessons/WallBounceTutorialLevel.h"

#include "muvex/model/actions/ActionSteps.h"
#include "muvex/utils/VisibleRect.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/stringhelper.h"
#include "quorvel/controller/QRVGameplayController.h"
#include "quorvel/controller/Running.h"
#include "quorvel/controller/steering/BoardMoveAroundControl.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/model/board/MainGameBoard.h"

namespace quorvel {

using engine::Vec2;
using muvex::actionhelper;
using muvex::stringhelper;

namespace {

constexpr int PICKED_UP = 19, AT_REST = 22, DEMONSTRATION = 23;  // tags of steps
constexpr int DEMONSTRATION_STEPS = 15;                          // to the left
// 15 steps of 8 frames make 120 frames, or 2 seconds at 60 frames a second.
constexpr int FRAMES_BETWEEN_STEPS = 8;

}  // namespace

void WallBounceTutorialLevel::start() {
    engine::Sprite* hand = createHandSprite();
    hand->setPosition(muvex::VisibleRect::right() + Vec2(100, -100));
    running::controller()->setBoardInputEnabled(false);
    running::scene()->hideEverything();

    const auto pickedUp = [](muvex::Event*) { finish(PICKED_UP); };
    // The hand is added before untilAtRest(), whose repeated check runs as an action on it.
    play({
        wait(0.1f),
        call([this] { showBoard(); }),
        muvex::EventAction::create()->id(QrvEvent::ON_BLOCK_PICKEDUP)->func(pickedUp)->tag(PICKED_UP),
        wait(2.5f),
        muvex::AddSpriteAction::create()->sprite(hand)->zOrder(100),
        untilAtRest(AT_REST),
        call([this] { demonstrate(); }),
        repeat(DEMONSTRATION, [this] { watchDemonstration(); }),
        call([this] { letPlayerTry(); }),
    });
}

void WallBounceTutorialLevel::showBoard() {
    layOutBoard(true);
    layOutStage();
    running::board()->transitionGameIn();
    running::controller()->setBoardInputEnabled(true);
}

void WallBounceTutorialLevel::demonstrate() {
    showHintMessageOverGameBoard(stringhelper::get("level", "drag-to-sides"), 0);
    pointAlong(6);
    const auto again = [this] { pointAlong(5); };
    actionhelper::newaction()->sequence()->delay(1.5f)->func(again)->end()->run(createHandSprite());

    // layOutBoard() turned this off, so it has to be on before the control makes its moves.
    running::board()->setWallBounceEnabled(true);
    auto* control = BoardMoveAroundControl::create();
    control->setMoveDelay(FRAMES_BETWEEN_STEPS);
    for (int i = 0; i < DEMONSTRATION_STEPS; ++i) control->addH(-1);
    running::controller()->setSolving(control);
}

// The hand moves as the finger would.
void WallBounceTutorialLevel::pointAlong(int steps) {
    const BlockSet* set = running::blockSet();
    if (!set || set->isStopped()) return;
    const Vec2 right = BoardMath::rotateTo(set->getDirection(), {1, 0});
    // Starts one cell to the right of the pivot: with the pivot at (5, 3), right as (1, 0) and 6
    // steps, the hand goes from (6, 3) to (0, 3).
    const Vec2 from = set->getPivot() + right;
    animateHandMoveH(createHandSprite(), from, from - right * static_cast<float>(steps));
}

void WallBounceTutorialLevel::watchDemonstration() {
    // The cast also gives null when another kind of control has taken over, which counts as the
    // end too.
    const auto* control = dynamic_cast<BoardMoveAroundControl*>(running::board()->getControl());
    // It may have ended and gone between two looks.
    if (!control || control->getMoveCount() < 1) finish(DEMONSTRATION);
}

void WallBounceTutorialLevel::letPlayerTry() {
    // The demonstration's control is stopped before the player is told to try.
    running::controller()->stopSolving();
    addWallBounceHelpMonitor(true);
    showHintMessageOverGameBoard(stringhelper::get("level", "try-it"), 3);
    const auto help = [this] { monitorSolutions(createHandSprite()); };
    actionhelper::newaction()->sequence()->delay(1)->func(help)->end()->run(createHandSprite());
}

}  // namespace quorvel
