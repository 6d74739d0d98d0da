/*
 * Runs a lesson as a script: show the shape to build, bring in the board, point at the shape, then
 * lead the player with hints. start() sets up a one-time listener, opens the objective box and
 * plays the steps, which call the other methods in order. Box and script run side by side and meet
 * at the step tagged OBJECTIVE_SEEN, which closing the box ends. Automatic spawning stays off from
 * showBoard() until beginPlay().
 */
#include "quorvel/controller/lessons/SimpleDropsTutorialLevel.h"

#include "muvex/model/actions/ActionSteps.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/utils/VisibleRect.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/utils/stringhelper.h"
#include "quorvel/controller/QRVGameplayController.h"
#include "quorvel/controller/Running.h"
#include "quorvel/controller/lessons/BoardIllustration.h"
#include "quorvel/model/QRVGameplayModel.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/color/ColorPaletteManager.h"
#include "quorvel/model/modes/GameMode.h"
#include "quorvel/model/spawn/SpawnBlockManager.h"
#include "quorvel/view/boxes/Panel.h"
#include "quorvel/view/shapes/BlockShapePreview.h"
#include "quorvel/view/shapes/ShapeRow.h"

namespace quorvel {

using engine::Vec2;
using muvex::actionhelper;
using muvex::nodehelper;
using muvex::stringhelper;

namespace {

// The box opens under this name, and the script later hides it by the same one.
constexpr const char* OBJECTIVE = "tutorial-complete-shape";
constexpr int OBJECTIVE_SEEN = 5, LEAD_ON = 15;  // tags of steps
constexpr int BACKGROUND_TINT = 50;              // the tag of a picture behind the board, if there is one

}  // namespace

void SimpleDropsTutorialLevel::start() {
    engine::Sprite* hand = createHandSprite();
    hand->setPosition(muvex::VisibleRect::right() + Vec2(50, 0));
    running::scene()->hideEverything();
    // Has to come after hideEverything(), which would otherwise hide the panel again.
    running::scene()->setUiPanelVisible(true);
    showObjective();
    running::controller()->setBoardInputEnabled(false);
    // The listener takes itself off first, so the hint comes at the first pick-up only, and not at
    // all if play is being recorded at that moment.
    muvex::EventDispatcher::registerListener(QrvEvent::ON_BLOCK_PICKEDUP, this, [this](muvex::Event*) {
        muvex::EventDispatcher::deleteListener(QrvEvent::ON_BLOCK_PICKEDUP, this);
        if (running::scene()->isRecordingGameplay()) return;
        showHintMessageOverGameBoard(stringhelper::get("level", "board-rotates"), 4);
    });

    auto* leave = actionhelper::newaction()->sequence()->moveby(0.5f, Vec2(200, 0))->hide()->end()->getaction();
    // The 30 seconds are an upper limit: closing the box ends that step sooner, and if they run
    // out, the next step hides the box. The last step is ended by its tag, from leadOn().
    play({
        wait(0.1f),
        call([this] { showBoard(); }),
        muvex::AddSpriteAction::create()->sprite(hand)->zOrder(100),
        pointAtShape(),
        muvex::DelayAction::create()->by(30)->tag(OBJECTIVE_SEEN),
        call([this] {
            hideMessageRectangleLayer(OBJECTIVE);
            showHintMessageOverGameBoard(stringhelper::get("level", "complete-shape-above"), 0);
        }),
        call([this] { beginPlay(); }),
        muvex::CallActionSpriteAction::create()->sprite(hand)->action(leave)->wait(),
        call([this] { leadOn(); }),
        muvex::BlockAction::create()->tag(LEAD_ON),
    });
}

void SimpleDropsTutorialLevel::showObjective() {
    Panel panel(OBJECTIVE);
    if (!panel.mayOpen()) return;
    panel.keepPlayGoing();
    panel.display->shakeWhenClickedOutside = true;
    const engine::Size size(0.75f * nodehelper::vs.width, 130);
    engine::Node* content = panel.addContent(size);

    GameLevelId* level = running::model()->getGameLevelId();
    auto* shapes = ShapeRow::create(running::controller()->createGameDef(level), {50, 10});
    nodehelper::set(shapes)->pos({0, 0.2f * size.height})->add(content);
    BoardIllustration::addText(content, "complete-shape", 12, -0.25f * size.height);
    panel.box->addButton(ButtonType::Continue, nullptr);
    panel.box->setDim(0.25f);
    // finish() is static, so the callback captures nothing and doesn't depend on the level still
    // being there.
    muvex::layerhelper::set(panel.box)->addrolloutlistener([] { finish(OBJECTIVE_SEEN); });
    panel.open(stringhelper::get("level", "objective"));
}

void SimpleDropsTutorialLevel::showBoard() {
    layOutBoard(false);
    running::controller()->setBoardInputEnabled(true);
    MainGameBoard* board = running::board();
    board->transitionGameIn();
    board->setControl(nullptr);
    board->setDefaultManualControl();
    layOutStage();
}

// The hand waves beside the shape above the board.
muvex::Action* SimpleDropsTutorialLevel::pointAtShape() {
    const Vec2 place = running::scene()->getBlockShapePreview()->getPosition() + Vec2(10, -10);
    // One wave goes 10 to the right in 1 second and 10 back in 0.5, so it ends where it began and
    // repeating it causes no drift. 999 waves take about 25 minutes; the step has no wait(), so
    // the script goes on meanwhile.
    auto* wave = actionhelper::newaction()
                     ->sequence()
                     ->moveto(0.5f, place)
                     ->easesineout()
                     ->repeat(999)
                     ->sequence()
                     ->moveby(1, Vec2(10, 0))
                     ->easesineout()
                     ->moveby(0.5f, Vec2(-10, 0))
                     ->easesinein()
                     ->end()
                     ->end()
                     ->end()
                     ->getaction();
    return muvex::CallActionSpriteAction::create()->sprite(createHandSprite())->action(wave)->dontStopAction();
}

void SimpleDropsTutorialLevel::beginPlay() {
    running::mode()->setAutoSpawnEnabled(true);
    running::mode()->getSpawnBlockManager()->spawn();
    // The wave has to end before the script's next step moves the hand out, or two movements would
    // act on it at once.
    createHandSprite()->stopAllActions();
}

void SimpleDropsTutorialLevel::leadOn() {
    if (engine::Node* tint = running::scene()->getChildByTag(BACKGROUND_TINT)) {
        const auto color = running::model()->getColorPaletteManager()->getColor(static_cast<Palette::Type>(1));
        actionhelper::newaction()->tintto(0.5f, color)->run(tint);
    }
    // front() needs at least one solution, so the first callback relies on never getting an empty
    // list. The second one releases the script's last step.
    monitorSolutions([this](Solutions& solutions) { showHint(nullptr, solutions.front()); }, [] { finish(LEAD_ON); });
}

}  // namespace quorvel
