/*
 * Checks every two seconds whether the piece is beside a gray block, and at the second such look
 * opens a panel that shows the bounce. The panel goes when a look finds the piece away from the
 * edge or when the first wall bounce comes. That bounce also ends the watch for good, with praise
 * if celebrate_ is set.
 */
#include "quorvel/controller/coaching/WallBounceHelperGameLevelMonitor.h"

#include "muvex/utils/render/SpriteUtils.h"
#include "quorvel/controller/lessons/BoardIllustration.h"
#include "quorvel/controller/lessons/QrvGameLevel.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/model/Running.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/view/boxes/Panel.h"

#include <algorithm>

namespace quorvel {

using muvex::nodehelper;

namespace {

constexpr float SECONDS_BETWEEN_LOOKS = 2;

}  // namespace

void WallBounceHelperGameLevelMonitor::init(QrvGameLevel* level) {
    watch(level);
    on(QrvEvent::ON_BLOCK_WALL_BOUNCED, [this](muvex::Event*) { onWallBounced(); });
    every(SECONDS_BETWEEN_LOOKS, [this](float) { look(); });
}

void WallBounceHelperGameLevelMonitor::onWallBounced() {
    // The exchange sets the flag and gives its old value, so just the first bounce gets past here.
    if (std::exchange(done_, true)) return;
    hideHelp();
    if (!celebrate_) return;
    QrvGameLevel::showAffirmation();
    QrvGameLevel::showKonfetti();
}

void WallBounceHelperGameLevelMonitor::look() {
    if (done_) return;
    if (!isIdleAtEdge()) {
        if (!helpShown_) return;
        looksAtEdge_ = 0;
        hideHelp();
    } else if (!helpShown_ && looksAtEdge_++ >= 1) {
        // The old count must be at least 1, so the first look at the edge doesn't get here. When
        // the panel may not open, helpShown_ stays false and the next look at the edge tries
        // again.
        helpShown_ = showHelpMessage();
    }
}

void WallBounceHelperGameLevelMonitor::hideHelp() {
    helpShown_ = false;
    const auto help = std::exchange(help_, nullptr);
    // The player may have closed the box already; without a parent there is nothing to roll out.
    if (help && help->getParent()) muvex::layerhelper::set(help)->hiderollout();
}

bool WallBounceHelperGameLevelMonitor::isIdleAtEdge() const {
    const MainGameBoard* board = running::board();
    const BlockSet* set = running::blockSet();
    if (!set || set->isStopped() || !board->isPlaying()) return false;
    return set->isBeside([](const Block* block) { return block->isGray(); });
}

bool WallBounceHelperGameLevelMonitor::showHelpMessage() {
    Panel panel("tutorial-wall-bounce-hint");
    if (!panel.mayOpen()) return false;
    panel.keepPlayGoing();
    panel.display->disableRolloutTouch = panel.display->shakeWhenClickedOutside = true;
    panel.setFrameHeight(120);
    engine::Node* content = panel.addContent({0.8f * nodehelper::vs.width, 200});
    auto* board = BoardIllustration::create(6);
    nodehelper::set(board)->pos({0, 25})->add(content);
    board->runRound(board->addBlock({0, 0}, BoardIllustration::getPieceColor()), 5, 5);
    BoardIllustration::addText(content, "move-bounce-hint", 14, -75);
    panel.box->addButton(ButtonType::Continue, nullptr);
    panel.box->setDim(0);
    panel.open("");
    // Kept so that hideHelp can take the box down later.
    help_ = panel.box;
    return true;
}

}  // namespace quorvel
