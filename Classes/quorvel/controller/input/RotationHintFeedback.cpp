/*
 * Places an arrow on either side of the falling set, at the cell where it would meet a wall, and
 * fades the pair in and out as events arrive. update() finds the cells and showHint() puts the
 * sprites there; hide() fades them out when the board turns, a fast fall begins or the level ends.
 * The sprites are children of the board and are found again by name, so a board keeps and reuses
 * them. Both fades share one tag, which lets a new fade replace the one that is running.
 */
#include "quorvel/controller/input/RotationHintFeedback.h"

#include "muvex/model/events/EventDispatcher.h"
#include "muvex/model/events/ListenAs.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/model/board/BoardMath.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/view/QRVGameplayScene.h"
#include "quorvel/view/Running.h"

#include <algorithm>
#include <optional>

namespace quorvel {

using engine::Vec2;
using muvex::actionhelper;
using muvex::EventDispatcher;

namespace {

constexpr const char* RIGHT_HINT = "rightRotationHint";
constexpr const char* LEFT_HINT = "leftRotationHint";
constexpr int FADE_TAG = 16;

// The last cell before the first wall that the set runs into on that way, on the board. What else lies on the way, such
// as spikes, doesn't count.
std::optional<Vec2> findCellBeforeWall(MainGameBoard* board, const BlockSet* set, const Vec2& way) {
    // The search moves all blocks outward together, one cell at a time, so the first hit is the
    // nearest wall. With blocks at x 3 and 4 and a wall at 6 in their rows, distance 1 finds
    // nothing, distance 2 takes the second block to 6, and the result is 5.
    const int farthest = std::max(board->getWidth(), board->getHeight());
    for (int distance = 1; distance <= farthest; ++distance) {
        for (const Block* member : set->getBlocks()) {
            const Vec2 cell = member->getGridPosition() + way * static_cast<float>(distance);
            const int x = static_cast<int>(cell.x), y = static_cast<int>(cell.y);
            if (!board->blockInRange(x, y)) break;
            if (board->grayBlockAt(x, y)) return cell - way;
        }
    }
    return {};
}

void showHint(const char* name, bool flipped, const Vec2& cell, float angle) {
    MainGameBoard* board = running::board();
    if (!board) return;
    engine::Node* hint = board->getChildByName(name);
    if (!hint) {
        hint = muvex::spritehelper::newsprite("rotationHint.png")->flipx(flipped)->get();
        // A new arrow starts fully transparent, so that its first fade in has something to do.
        muvex::nodehelper::set(hint)->stw(2 * Block::size)->name(name)->opacity(0)->add(board);
    }
    const BlockSet* set = board->getCurrentBlockSet();
    if (set) hint->setColor(Block::getColorRGB(set->getBlockSetColor()));
    muvex::nodehelper::set(hint)->pos(Block::middleOf(cell))->rot(-angle)->visible(true);
    // A fade out still under way would end by hiding the arrow that has just been made visible.
    hint->stopActionByTag(FADE_TAG);
    actionhelper::newaction()->fadein(0.5f)->tag(FADE_TAG)->run(hint);
}

}  // namespace

// The arrows belong to the board and outlast this object, so they are faded out here.
RotationHintFeedback::~RotationHintFeedback() {
    EventDispatcher::deleteListeners(this);
    hide();
}

bool RotationHintFeedback::init() {
    const muvex::ListenAs on{this};
    on(QrvEvent::ON_BOARD_ROTATION_START, [this] {
        rotating_ = true;
        hide();
    });
    on(QrvEvent::ON_BOARD_ROTATION_END, [this] {
        // Must be cleared first, because update() does nothing while the board turns.
        rotating_ = false;
        update();
    });
    on(QrvEvent::ON_LEVEL_LOADED, [this] { update(); });
    // The board doesn't always turn for a new set, after a drop or for a block that was met on the side.
    for (int event :
         {QrvEvent::ON_BLOCKSET_GENERATED, QrvEvent::ON_BLOCK_STOPPEDSPEEDMOVE, QrvEvent::ON_BLOCK_PICKEDUP}) {
        on(event, [this] {
            const MainGameBoard* board = running::board();
            if (board && board->isUpdateEnabled() && !board->isBlockSpeedFalling()) update();
        });
    }
    for (int event : {QrvEvent::ON_LEVEL_UNLOADED, QrvEvent::ON_BLOCK_STARTEDSPEEDMOVE, QrvEvent::ON_LEVEL_COMPLETE}) {
        on(event, [this] { hide(); });
    }
    // The input may begin anew in the middle of play.
    rotating_ = running::scene()->isBoardCurrentlyRotating();
    if (running::board() && !running::board()->isBlockSpeedFalling()) update();
    return true;
}

void RotationHintFeedback::update() {
    MainGameBoard* board = running::board();
    if (!board || rotating_ || !board->isWallBounceEnabled()) return;
    const BlockSet* set = board->getCurrentBlockSet();
    if (!set || set->isStopped()) return hide();

    const BlockDirection direction = set->getDirection();
    // Turned into the set's own frame, y is the height whichever way the set falls. The set must
    // have at least one block, since the first one gives the starting value.
    float top = BoardMath::rotateFrom(direction, set->getBlocks().front()->getGridPosition()).y;
    for (const Block* block : set->getBlocks()) {
        top = std::max(top, BoardMath::rotateFrom(direction, block->getGridPosition()).y);
    }
    const auto place = [&](Vec2 cell) {
        cell = BoardMath::rotateFrom(direction, cell);
        // Raises the arrow to the top of the set if the wall was met lower down: with blocks at
        // heights 4 and 5 and a hit at 4, it goes to 5. The result is turned back to the board's
        // frame.
        return BoardMath::rotateTo(direction, {cell.x, std::max(cell.y, top)});
    };
    const Vec2 right = BoardMath::rotateTo(direction, {1, 0});
    const float angle = getRotationDegrees(direction);
    if (const auto cell = findCellBeforeWall(board, set, right)) setRightRotationHintVisible(true, place(*cell), angle);
    if (const auto cell = findCellBeforeWall(board, set, -right)) setLeftRotationHintVisible(true, place(*cell), angle);
}

void RotationHintFeedback::hide() {
    MainGameBoard* board = running::board();
    if (!board) return;
    for (const char* name : {RIGHT_HINT, LEFT_HINT}) {
        engine::Node* hint = board->getChildByName(name);
        if (!hint) continue;
        hint->stopActionByTag(FADE_TAG);
        // Hiding comes last in the sequence, so the arrow stays visible for the half second of the
        // fade.
        actionhelper::newaction()->sequence()->fadeout(0.5f)->hide()->end()->tag(FADE_TAG)->run(hint);
    }
}

void RotationHintFeedback::setRightRotationHintVisible(bool, const Vec2& cell, float angle) {
    showHint(RIGHT_HINT, false, cell, angle);
}

void RotationHintFeedback::setLeftRotationHintVisible(bool, const Vec2& cell, float angle) {
    showHint(LEFT_HINT, true, cell, angle);
}

float RotationHintFeedback::getRotationDegrees(BlockDirection direction) {
    // One quarter turn gives 90 degrees and three give 270; showHint() negates the angle when it
    // sets the rotation.
    return 90 * static_cast<float>(BoardMath::getQuarterTurns(direction));
}

}  // namespace quorvel
