/*
 * Counts fast drops in which the piece passes beside a loose block, and at the threshold makes a
 * hint due, which opens when the drop stops. A drop counts once at most: counted_ is set by the
 * first loose block it passes and cleared by the stop. A pick-up starts the count afresh, so with
 * a threshold of 3 it takes three such drops with no pick-up between them. The panel then plays a
 * small looping scene of a block that is hit from above.
 */
#include "quorvel/controller/coaching/SideDropGameLevelStateMonitor.h"

#include "common/view/effects/EffectManager.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/utils/stringhelper.h"
#include "quorvel/controller/lessons/BoardIllustration.h"
#include "quorvel/model/QRVGameplayModel.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/model/Running.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/board/block/GridJoinable.h"
#include "quorvel/model/board/block/SimpleGridJoinable.h"
#include "quorvel/view/boxes/Panel.h"

#include <algorithm>

namespace quorvel {

using engine::Vec2;
using muvex::nodehelper;

namespace {

bool isPlaying() { return running::board() && running::board()->isPlaying(); }

bool isLooseBlock(const Block* block) {
    return !block->isGray() && block->getType() == BlockType::Regular && !block->getParentBlockSet();
}

// One block falls on another, and both go on as one.
void actOut(BoardIllustration* board) {
    const engine::ColorRgb color = BoardIllustration::getPieceColor();
    auto* piece = board->addBlock({3, 6}, color);
    auto* loose = board->addBlock({3, 3}, color);

    // The action loops for ever, so each round first puts both blocks back and clears their join
    // masks. The lambdas capture by value because they run after this function has returned.
    const auto begin = [=] {
        board->place(piece, {3, 6});
        board->place(loose, {3, 3});
        for (auto* block : {piece, loose}) {
            block->setJoinMask({});
            block->redraw(false);
        }
    };
    const auto fall = [=] { board->place(piece, piece->getGridPosition() - Vec2(0, 1)); };
    const auto join = [=] {
        auto* context = GridJoinableJoiningContext::create(false);
        GridJoinable::tryJoin(piece, loose, context);
        context->finish();
    };
    const auto fallTogether = [=] {
        fall();
        board->place(loose, loose->getGridPosition() - Vec2(0, 1));
    };
    const auto land = [=] {
        auto* burst =
            running::model()->getEffectManager()->createEffect(common::EffectManager::Name::CircleBurst2, true);
        if (!burst) return;
        nodehelper::set(burst->getNode())
            ->color(color)
            ->zorder(1)
            ->add(board)
            ->pos(board->getPlace({3, -1}))
            ->stw(85)
            ->yScaleBy(0.3f);
    };
    // Two falls bring the piece from row 6 to 4, right above the loose block in row 3, where the
    // two are joined. Three falls together then take them to rows 1 and 0, and the burst appears
    // at row -1, just below the lower one.
    auto* action = muvex::actionhelper::newaction()->forever()->sequence();
    action->delay(0.25f)->func(begin)->delay(0.5f)->func(fall)->delay(0.05f)->func(fall)->delay(0.05f)->func(join);
    action->delay(0.2f)->func(fallTogether)->delay(0.05f)->func(fallTogether)->delay(0.05f)->func(fallTogether);
    action->func(land)->delay(0.5f)->end()->end()->run(piece->getRenderTexture());
}

}  // namespace

void SideDropGameLevelStateMonitor::init(QrvGameLevel* level) {
    watch(level);
    on(QrvEvent::ON_BLOCK_MOVED_DOWN, [this](muvex::Event*) { countIfPassingBlock(); });
    on(QrvEvent::ON_BLOCK_PICKEDUP, [this](muvex::Event*) {
        if (!isPlaying()) return;
        drops_ = 0;
        hintDue_ = false;
        // This drop has reached a block, so passing others on the rest of its way doesn't count.
        counted_ = true;
    });
    on(QrvEvent::ON_BLOCK_STOPPEDSPEEDMOVE, [this](muvex::Event*) {
        if (!isPlaying()) return;
        counted_ = false;
        // If the panel may not open now, the hint stays due and the next stop tries again.
        if (hintDue_) hintDue_ = !showSideDropHint();
    });
}

void SideDropGameLevelStateMonitor::countIfPassingBlock() {
    const BlockSet* set = running::blockSet();
    if (done_ || counted_ || !set || set->isStopped() || !isPlaying() || !running::board()->isSpeedMove()) return;
    if (!set->isBeside(isLooseBlock)) return;
    counted_ = true;
    // done_ stays set from here on, so this monitor counts up to the threshold just once.
    if (++drops_ >= threshold_) done_ = hintDue_ = true;
}

bool SideDropGameLevelStateMonitor::showSideDropHint() {
    Panel panel("side-drop-hint");
    if (!panel.mayOpen()) return false;
    panel.keepPlayGoing();
    panel.makeModal();
    panel.setFrameHeight(100);
    engine::Node* content = panel.addContent({0.85f * nodehelper::vs.width, 200});
    auto* board = BoardIllustration::create(7);
    nodehelper::set(board)->pos({0, 20})->add(content);
    actOut(board);
    BoardIllustration::addText(content, "hint-drop-block", 14, -74);
    // Sent on the press of Continue, not when the panel opens.
    panel.box->addButton(ButtonType::Continue,
                         [] { muvex::EventDispatcher::dispatchEvent(QrvEvent::ON_SIDEDROP_HINT_SHOWN); });
    panel.open(muvex::stringhelper::get("level", "hint"));
    return true;
}

}  // namespace quorvel
