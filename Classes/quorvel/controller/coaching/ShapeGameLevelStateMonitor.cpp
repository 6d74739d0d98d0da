/*
 * Compares the piece with its last known state about once a second; after enough looks without a
 * change it asks the solution calculator and lays ghosts of the answer over the piece. Control
 * runs from update through askForSolution and showShapeCompletionHint to addGhosts, and
 * setPulsating(false) undoes the last step when the piece changes. calculator_ marks a question
 * under way and ghostsShown_ an answer already given, and either one keeps update from asking
 * again.
 */
#include "quorvel/controller/coaching/ShapeGameLevelStateMonitor.h"

#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "quorvel/model/Running.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/board/block/BlockSetState.h"
#include "quorvel/model/board/block/DisplayBlock.h"
#include "quorvel/model/board/block/GridJoinable.h"
#include "quorvel/model/board/block/SimpleGridJoinable.h"
#include "quorvel/model/solution/BoardSolutionCalculator.h"
#include "quorvel/model/solution/BoardSolutionSummary.h"

#include <algorithm>

namespace quorvel {

using engine::Vec2;
using muvex::actionhelper;

namespace {

constexpr int SHAPE_PATIENCE = 15;  // ticks of a second

DisplayBlock* blockAt(const BlockSet* set, std::size_t index) {
    return index < set->getBlocks().size() ? dynamic_cast<DisplayBlock*>(set->getBlocks()[index]) : nullptr;
}

void blinkForEver(engine::Node* node) {
    actionhelper::newaction()
        ->forever()
        ->sequence()
        ->fadeto(0, 125)
        ->blink(0.5f, 10)
        ->delay(1)
        ->fadeout(0.5f)
        ->easesineinout()
        ->delay(5)
        ->end()
        ->end()
        ->run(node);
}

}  // namespace

ShapeGameLevelStateMonitor::ShapeGameLevelStateMonitor() = default;

ShapeGameLevelStateMonitor::~ShapeGameLevelStateMonitor() {
    // An answer still owed would call back into this object through a bare this.
    if (calculator_) calculator_->unregisterSolutionMonitor(this);
    setPulsating(false);
}

void ShapeGameLevelStateMonitor::init(QrvGameLevel* level) {
    watch(level);
    lastState_ = engine::autoreleased(new BlockSetState);
    every(0, [this](float dt) { update(dt); });
}

void ShapeGameLevelStateMonitor::update(float dt) {
    time_ += dt;
    // Looks come about once a second, but on each frame while ghosts are shown, so that they go as
    // soon as the piece changes. The remainder is kept: 1.01 becomes 0.01.
    if (time_ > 1) {
        time_ -= 1;
    } else if (!ghostsShown_) {
        return;
    }
    BlockSet* set = running::blockSet();
    if (!set) return;

    if (!lastState_->equals(set)) {
        lastState_->set(set);
        quietTicks_ = 0;
        setPulsating(false);
        return;
    }
    // The old value must have reached 15, so the sixteenth unchanged look asks.
    if (!ghostsShown_ && quietTicks_++ >= SHAPE_PATIENCE && !calculator_) askForSolution();
}

void ShapeGameLevelStateMonitor::askForSolution() {
    using Calculator = BoardSolutionCalculator;
    calculator_ = running::solutions();
    if (!calculator_) return;
    const auto show = [this](std::vector<BoardSolutionSummary*>& solutions) {
        calculator_.reset();
        // Without a solution, the full patience has to run out again before the next question.
        quietTicks_ = 0;
        if (!solutions.empty()) showShapeCompletionHint(solutions.front());
    };
    calculator_->registerSolutionMonitor(Calculator::SolutionPrecision::FirstWithinMoveLimit, this, show,
                                         Calculator::RegistrationPolicy::Once, false);
    calculator_->monitor(this, 0);
}

void ShapeGameLevelStateMonitor::showShapeCompletionHint(const BoardSolutionSummary* solution) {
    if (ghostsShown_) return;
    ghostsShown_ = true;  // even if there are none: the next look waits for the piece to change
    const auto* shape = static_cast<const ExtendedBlockSetState*>(solution->getShape());
    if (running::blockSet() && shape) addGhosts(shape);
}

// It holds all blocks that the piece picks up, its own ones first.
void ShapeGameLevelStateMonitor::addGhosts(const ExtendedBlockSetState* shape) {
    MainGameBoard* board = running::board();
    const BlockSet* set = board->getCurrentBlockSet();
    const Points& cells = shape->getPositions();
    const std::vector<int>& ids = shape->getIds();

    // Finds the first block whose ID matches the one at its place in the shape; that pair fixes
    // the offset for all cells. With cells[0] at (4, 2) and its block at (4, 9), the offset is (0,
    // -7), and a cell at (5, 2) lands at (5, 9). Without a match, no ghosts are added.
    std::size_t known = 0;
    const auto isKnown = [&] { return blockAt(set, known) && blockAt(set, known)->getId() == ids[known]; };
    while (known < ids.size() && !isKnown()) ++known;
    if (known == ids.size()) return;
    const Vec2 offset = cells[known] - set->getBlocks()[known]->getGridPosition();

    for (std::size_t i = 0; i < ids.size(); ++i) {
        auto* ghost = SimpleGridJoinable::create();
        ghost->setGridPosition(cells[i] - offset);
        const DisplayBlock* own = blockAt(set, i);
        if (own) ghost->setJoinMask(own->getJoinMask());
        ghost->init();
        muvex::nodehelper::set(ghost->getRenderTexture())
            ->add(board)
            ->cascadeColor(false)
            ->color(Block::getColorRGB(set->getBlockSetColor()))
            ->opacity(0.3f);
        const auto touches = [ghost](const auto& other) { return GridJoinable::isJoinable(other, ghost, true); };
        // Ghosts of own blocks copy the join mask. Past those, the first ghost that can join an
        // earlier one is joined and ends the loop: with 2 own blocks and 5 IDs, if the ghost at
        // index 2 joins, 3 and 4 get none.
        const bool joins = !own && std::any_of(ghosts_.begin(), ghosts_.end(), touches);
        if (joins) {
            auto* context = GridJoinableJoiningContext::create(false);
            for (const auto& other : ghosts_) GridJoinable::tryJoin(other, ghost, context);
            context->finish();
        }
        ghosts_.pushBack(ghost);
        if (joins) break;
    }
    for (const auto& ghost : ghosts_) blinkForEver(ghost->getRenderTexture());
}

void ShapeGameLevelStateMonitor::setPulsating(bool pulsating) {
    // True just sets the flag and adds no ghosts. False also takes their textures off the board,
    // which would otherwise keep them as children.
    ghostsShown_ = pulsating;
    if (pulsating) return;
    for (const auto& ghost : ghosts_) ghost->getRenderTexture()->removeFromParent();
    ghosts_.clear();
}

}  // namespace quorvel
