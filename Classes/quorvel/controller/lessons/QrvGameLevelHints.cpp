// How a level shows the player the next move: the hand, the dots on its way, and the cells where the set will be.

#include "engine/input/InputDispatcher.h"
#include "muvex/model/actions/ActionSteps.h"
#include "muvex/model/actions/GameActionManager.h"
#include "muvex/model/core/loop/MainGameLoop.h"
#include "muvex/utils/VisibleRect.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/utils/stringhelper.h"
#include "muvex/view/widgets/TimedSwitch.h"
#include "quorvel/QRVGameplaySession.h"
#include "quorvel/controller/QRVGameplayController.h"
#include "quorvel/controller/Running.h"
#include "quorvel/controller/input/QRVGameplayInputHandler.h"
#include "quorvel/controller/lessons/QrvGameLevel.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/solution/BoardSolutionCalculator.h"
#include "quorvel/model/solution/BoardSolutionSummary.h"
#include "quorvel/view/QRVGameplayScene.h"

#include <algorithm>
#include <cmath>

namespace quorvel {

using engine::Sprite;
using engine::Vec2;
using muvex::actionhelper;
using muvex::nodehelper;
using muvex::VisibleRect;
using Action = BlockSolver::AdvancedByAction;

namespace {

// Counted from the moment a hint was handed out. It is as long as one glide of the hand, which
// takes 0.5 seconds to the start and 1 along the way.
constexpr float SECONDS_BETWEEN_HINTS = 1.5f;

engine::ColorRgb colorOf(const BlockSet* set) { return Block::getColorRGB(set->getBlockSetColor()); }

// What one kind of sideways move is about.
struct Sideways {
    int side = 0;  // −1 left, 1 right, 0 for drops
    bool picksUp = false;
    bool turns = false;

    explicit Sideways(Action action) {
        using enum Action;
        side = BlockSolver::sideOf(action);
        picksUp = action == MoveLeftPickUp || action == MoveRightPickUp;
        turns = action == MoveLeftTurn || action == MoveRightTurn;
    }
    // Also true for a drop, which neither picks up nor turns, so look at `side` first where that
    // matters.
    bool isPlain() const { return !picksUp && !turns; }
};

// How much further than the end of its first moves the hand goes, in the set's own frame: one cell into a block or
// round the corner if that comes next, else up along the side that the set has just turned to.
Vec2 overshoot(const Sideways& first, const Sideways& next) {
    // The result is in cells and not yet rotated. A plain move to the right gives {1, 0} if a
    // right turn comes next, and {0, 0} if a drop does, so the hand then stops at the pivot
    // itself. A turn followed by a drop gives {0, 1}.
    if (first.picksUp || (next.side == first.side && !next.isPlain())) return {static_cast<float>(first.side), 0};
    return {0, first.turns ? 1.0f : 0};
}

// A soft streak that grows behind the hand and fades.
void addTrail(Sprite* hand, const Vec2& position, const Vec2& anchor, float degrees, float seconds,
              const engine::Size& size) {
    if (!hand->getParent()) return;
    // It is drawn at half scale, so callers pass twice the length they want to see. It removes
    // itself after the fade, and nobody has to keep it.
    auto* trail = nodehelper::newscale9sprite("very-small")
                      ->opacity(0.25f)
                      ->color(engine::ColorRgb::BLACK)
                      ->anchor(anchor)
                      ->size({20, 20})
                      ->scale(0.5f)
                      ->rot(degrees)
                      ->pos(position)
                      ->add(hand->getParent())
                      ->get();
    // Lifts the hand above the streak, which was added to the same parent after it.
    hand->setLocalZOrder(1);
    actionhelper::newaction()
        ->sequence()
        ->resizeto(seconds, size.width, size.height)
        ->fadeout(0.25f)
        ->removeself()
        ->end()
        ->run(trail);
}

void showDrop() {
    if (auto* input = running::controller()->getBoardInput()) input->showAnimateDrop(0.25f);
}

}  // namespace

// --- Solutions ---

void QrvGameLevel::createShowHintsAction() {
    // The hand itself marks that this was done: whatever called createHandSprite() before makes
    // this do nothing.
    if (hand_) return;
    Sprite* hand = createHandSprite();
    auto* watch = actionhelper::newaction()->func([this, hand] { monitorSolutions(hand); })->getaction();
    // The order matters: the hand has to be added before the second step runs an action on it.
    muvex::Action* steps[] = {muvex::AddSpriteAction::create()->sprite(hand),
                              muvex::CallActionSpriteAction::create()->sprite(hand)->action(watch)};
    QRVGameplaySession::getInstance()->getActionManager()->runActions(steps, std::size(steps));
}

void QrvGameLevel::showSolutionHint() {
    Sprite* hand = createHandSprite();
    // A hand that is already shown isn't added again. Null makes showHint() look up hand_ at each
    // answer.
    if (hand->getParent()) return monitorSolutions(nullptr);
    running::scene()->addChild(hand);
    monitorSolutions(hand);
}

void QrvGameLevel::monitorSolutions(Sprite* hand) {
    // front() is valid because empty answers go to the other function, which does nothing here.
    monitorSolutions([this, hand](Solutions& solutions) { showHint(hand, solutions.front()); }, [] {});
}

void QrvGameLevel::monitorSolutions(const std::function<void(Solutions&)>& onSolutions,
                                    const std::function<void()>& onNone) {
    using Calculator = BoardSolutionCalculator;
    // A watch that is already on wins over a new one. Subclasses can close this door too, with
    // setMonitoringSolutions(true).
    if (monitoringSolutions_ || stopped_ || !running::solutions()) return;
    // After an answer without solutions the flag is down but the registration is still there, so
    // it is taken back first. This also clears the flag, which is why the flag is raised only
    // afterwards.
    endSolutionMonitor();
    monitoringSolutions_ = true;
    calculator_ = running::solutions();
    // What the player is shown may end the level or this watch, and with it the functions that were handed over.
    const auto onAnswer = [this, onSolutions, onNone](Solutions& solutions) {
        const engine::RefPtr<QrvGameLevel> alive(this);
        if (solutions.empty()) {
            // Lowered before the call, so that onNone may start a new watch.
            monitoringSolutions_ = false;
            const auto tell = onNone;
            return tell();
        }
        // A copy on the stack, because ending the watch may destroy this closure, and the function
        // it holds, in the middle of the call.
        const auto tell = onSolutions;
        tell(solutions);
        // The captured `this` may be gone with the closure by now, so the local reference is used.
        // If the watch was ended meanwhile, calculator_ is null and nothing more is asked.
        alive->askForSolutionsLater();
    };
    calculator_->registerSolutionMonitor(Calculator::SolutionPrecision::FirstWithinMoveLimit, this, onAnswer,
                                         Calculator::RegistrationPolicy::OnRequest, false);
    // Answers come on request only. This is the first request, and askForSolutionsLater() makes
    // each further one.
    calculator_->monitor(this, 0);
}

void QrvGameLevel::askForSolutionsLater() {
    MainGameBoard* board = running::board();
    if (!board || !calculator_) return;
    const engine::RefPtr<QrvGameLevel> level(this);
    const auto ask = [level] {
        // Checked again, since the watch may have ended during the delay. The captured reference
        // keeps the level itself alive that long.
        if (level->calculator_) level->calculator_->monitor(level, 0);
    };
    actionhelper::newaction()->sequence()->delay(SECONDS_BETWEEN_HINTS)->func(ask)->end()->run(board);
}

void QrvGameLevel::endSolutionMonitor() {
    monitoringSolutions_ = false;
    // The member is emptied before the calculator is told, so a repeated call does nothing.
    if (const auto calculator = std::exchange(calculator_, nullptr)) calculator->unregisterSolutionMonitor(this);
}

bool QrvGameLevel::showHint(Sprite* hand, const BoardSolutionSummary* solution) {
    if (!hand) hand = hand_;
    // Comes first, because it also switches the snap watch off, which a plain sideways move turns
    // on again below. The old cells go even if there is nothing new to show.
    clearPulsatingBlocks();
    const MainGameBoard* board = running::board();
    if (!board || !board->isUpdateEnabled()) return false;

    // The search hands its states out from the last one back.
    std::vector<const ExtendedBlockSetState*> states;
    // Inserting each state at the front turns the order round: drop, right, right, start becomes
    // start, right, right, drop.
    for (const auto& state : solution->getStates()) {
        states.insert(states.begin(), static_cast<const ExtendedBlockSetState*>(state.get()));
    }
    // States without an action, such as the one the set is in already, give the player nothing to
    // do. If there are no others, only the drop is left.
    const auto first =
        std::find_if(states.begin(), states.end(), [](const auto* state) { return state->action != Action::None; });
    if (first == states.end()) {
        animateHandDrop(hand);
        return false;
    }
    const auto pulsate = [this](const ExtendedBlockSetState* state) {
        for (const Vec2& cell : state->getPositions()) placePulsatingBlock(cell);
    };
    const Action action = (*first)->action;
    if (action == Action::DropDown) {
        animateHandDrop(hand);
        // The cells of the state before the drop are lit. The check guards the step back when the
        // drop is the very first state.
        if (first != states.begin()) pulsate(first[-1]);
        return true;
    }

    // Equal actions in a row are shown as one move. With None, A, A, DropDown the search starts at
    // the first A and stops at DropDown, so `last` is the second A. As the first state always
    // matches its own action, next[-1] is valid.
    const auto next =
        std::find_if(first, states.end(), [action](const auto* state) { return state->action != action; });
    const ExtendedBlockSetState* last = next[-1];
    const BlockSetParameters& there = last->getParameters();
    const Sideways move(action);
    if (move.side != 0) {
        // Only a plain move ends where the player has to stop, so only then is the set held at the
        // pivot.
        if (move.isPlain()) monitorSnapPoint(there.pivot);
        // When no other action follows, the move counts as its own successor. The overshoot is
        // then turned into the direction the set has at the end of the move.
        const Vec2 further = overshoot(move, Sideways(next == states.end() ? action : (*next)->action));
        animateHandMoveH(hand, there.pivot + BoardMath::rotateTo(there.direction, further));
    }
    pulsate(last);
    return true;
}

bool QrvGameLevel::showHint(Sprite* hand, const Vec2& target) {
    if (!hand) hand = hand_;
    const BlockSet* set = running::blockSet();
    if (!set || set->getPivot() == target) return false;
    // A glide that is still running isn't started anew, but the answer is true all the same.
    // Without any hand only the dots are laid.
    if (!hand || !hand->getActionByTag(handActionTag_)) animateHandMoveH(hand, set->getPivot(), target);
    return true;
}

// --- The hand ---

Sprite* QrvGameLevel::createHandSprite() {
    if (!hand_) {
        hand_ = muvex::spritehelper::newsprite("finger.png")->getsprite();
        // The anchor is the middle of the upper edge, so that is the point which later positions
        // refer to.
        nodehelper::set(hand_)
            ->name("lessonHand")
            ->anchor({0.5f, 1})
            ->rot(-45)
            ->sth(nodehelper::vs.height / 2)
            ->pos(VisibleRect::bottom() - Vec2(50, 0));
    }
    return hand_;
}

void QrvGameLevel::animateHandMoveH(Sprite* hand, const Vec2& to) {
    if (const BlockSet* set = running::blockSet()) animateHandMoveH(hand, set->getPivot(), to);
}

void QrvGameLevel::animateHandMoveH(Sprite* hand, const Vec2& from, const Vec2& to) {
    const BlockSet* set = running::blockSet();
    // Only ways along one row or one column are shown. A way that changes both x and y is dropped
    // without a word.
    if (!set || set->isStopped() || (from.x != to.x && from.y != to.y)) return;
    // While a glide runs, neither a new glide nor new dots begin, so the two stay in step.
    if (hand && hand->getActionByTag(handActionTag_)) return;

    const BoardMath& math = running::board()->getMath();
    if (hand && hand->isVisible()) {
        // The hand slides sideways on the screen whichever way the set faces, so both cells are
        // transformed by the set's direction and only their x is used.
        glideHand(hand, math.transformFrom(set->getDirection(), from).x, math.transformFrom(set->getDirection(), to).x);
    }
    layDots(from, to);
}

void QrvGameLevel::glideHand(Sprite* hand, float fromColumn, float toColumn) {
    const MainGameBoard* board = running::board();
    // The scale can be negative, and a width must not be.
    const float scale = std::abs(board->getScaleX());
    const float left = board->getPositionX() - scale * board->getContentSize().width * 0.5f;
    const float height = VisibleRect::percent(0, 0.15f).y;
    const auto under = [&](float column) {
        // Cuts off fractions of a pixel. With the left edge at 20.5 and cells 30 wide on screen,
        // column 3 gives 110 plus half a block.
        return Vec2(std::trunc(left + std::trunc(Block::size * scale * column)) + Block::halfSize, height);
    };
    const Vec2 start = under(fromColumn), end = under(toColumn);
    const float way = end.x - start.x;
    const auto trail = [hand, start, way] {
        // Doubled because addTrail() draws at half scale. A way of -120 gives a length of 240,
        // seen as 120 and turned by 180 degrees to run left. Below 10 the way counts as 10, so a
        // streak is still seen.
        const float length = std::max(std::abs(way), 10.0f) * 2;
        addTrail(hand, start + Vec2(10, 0), {0, 0.5f}, way < 0 ? 180 : 0, 1, {length, 20});
    };
    // The streak starts when the hand has reached its first place and grows for the same second as
    // the hand moves. The tag is how showHint() and animateHandMoveH() notice a glide under way.
    actionhelper::newaction()
        ->sequence()
        ->moveto(0.5f, start)
        ->easesinein()
        ->func(trail)
        ->moveto(1, end)
        ->easesineout()
        ->end()
        ->tag(handActionTag_)
        ->run(hand);
}

void QrvGameLevel::animateHandDrop(Sprite* hand) {
    // Without a visible hand the drop is still shown on the board.
    if (!hand || !hand->isVisible()) return showDrop();
    const Vec2 start = VisibleRect::percent(0.7f, 0.2f);
    constexpr float WAY = 75;
    const auto trail = [hand, start] {
        // Turned by 180 degrees, the streak grows downwards from the hand. Its 150 at half scale
        // cover the 75 that the hand moves.
        addTrail(hand, start - Vec2(0, 10), {0.5f, 0}, 180, 0.25f, {20, 2 * WAY});
        showDrop();
    };
    // It carries no tag, so a sideways hint that follows isn't held back by it.
    actionhelper::newaction()
        ->sequence()
        ->moveto(0.5f, start)
        ->easesinein()
        ->func(trail)
        ->moveto(0.25f, start - Vec2(0, WAY))
        ->easesineout()
        ->end()
        ->run(hand);
}

void QrvGameLevel::showHandFollowingTouchEvents() {
    Sprite* hand = createHandSprite();
    const Vec2 start = VisibleRect::percent(0.6f, 0.25f);
    nodehelper::set(hand)->tryadd(running::scene())->pos(start)->opacity(0);
    actionhelper::newaction()->fadein(0.2f)->run(hand);

    // In landscape a drag of 100 moves the hand by only 30.
    const float share = QRVGameplayScene::isLandscape() ? 0.3f : 1;
    auto* touches = engine::TouchListener::create();
    touches->onTouchBegan = [](engine::Touch*, engine::Event*) { return true; };
    touches->onTouchMoved = [hand, share](engine::Touch* touch, engine::Event*) {
        hand->setPosition(hand->getPosition() + touch->getDelta() * share);
    };
    touches->onTouchEnded = [hand, start](engine::Touch*, engine::Event*) {
        actionhelper::newaction()->moveto(0.25f, start)->run(hand);
    };
    engine::InputDispatcher::get().add(touches, hand);
}

void QrvGameLevel::setXHintBackgroundVisible(bool visible) {
    if (!hand_) return;
    // The hand needs a parent first, since addTouchHint() puts the hint into that same parent.
    nodehelper::set(hand_)->tryadd(running::scene());
    // Made when it is first shown. Hiding it before that does nothing.
    if (!touchHintSwitch_ && visible) addTouchHint();
    if (touchHintSwitch_) touchHintSwitch_->set(visible);
}

void QrvGameLevel::addTouchHint() {
    touchHint_ = nodehelper::newscale9sprite("big")
                     ->color(engine::ColorRgb::BLACK)
                     ->size({0.85f * nodehelper::vs.width, 65})
                     ->opacity(0)
                     ->pos(VisibleRect::percent(0.5f, 0.15f))
                     ->add(hand_->getParent())
                     ->get();
    engine::Node* label = muvex::labelhelper::newlabel(12, muvex::stringhelper::get("level", "touch-here"))
                              ->anchor({0.5f, 1})
                              ->add(touchHint_)
                              ->posrparent({0.5f, 0.9f})
                              ->opacity(0)
                              ->get();

    const auto change = [this, label](bool visible) {
        // stop() has emptied the member if the hint is already fading out for good.
        if (!touchHint_) return;
        if (!visible) {
            actionhelper::newaction()->fadeout(0.25f)->run(touchHint_);
            actionhelper::newaction()->fadeout(0.25f)->run(label);
            return;
        }
        // Goes back through the switch, so that its state agrees with what is seen and the hint
        // can be shown again later.
        const auto rest = [this] { setXHintBackgroundVisible(false); };
        actionhelper::newaction()->fadein(0.25f)->run(label);
        auto* action = actionhelper::newaction()->sequence()->fadeto(0.25f, 38);
        // Two swells of a second each follow the fade of 0.25 seconds, so the hint takes itself
        // back after 2.25 seconds.
        for (int i = 0; i < 2; ++i) action->scaleto(0.5f, 1.05f)->easesineinout()->scaleto(0.5f, 1)->easesinein();
        action->func(rest)->end()->run(touchHint_);
    };
    touchHintSwitch_ = muvex::TimedSwitch<bool>::create(touchHint_, change, 0.5f, false);
}

// --- Cells ---

Sprite* QrvGameLevel::placePulsatingBlock(const Vec2& cell) {
    Sprite* sprite = popNextPulsatingSprite();
    nodehelper::set(sprite)->opacity(0)->scale(1)->pos(Block::middleOf(cell))->zorder(5)->add(running::board());
    // After 1.2 seconds the sprite is invisible and back at its normal size, but it stays on the
    // board. Until clearPulsatingBlocks() takes it off, it isn't free for another cell.
    actionhelper::newaction()
        ->sequence()
        ->fadeto(0.2f, 89)
        ->spawn()
        ->scaleto(1, 1.2f)
        ->fadeout(1)
        ->end()
        ->scaleto(0, 1)
        ->end()
        ->run(sprite);
    return sprite;
}

Sprite* QrvGameLevel::popNextPulsatingSprite() {
    // The sprites form a pool, and one without a parent is free. The pool grows only when all are
    // in use.
    const auto isFree = [](const auto& sprite) { return !sprite->getParent(); };
    const auto found = std::find_if(pulsatingSprites_.begin(), pulsatingSprites_.end(), isFree);
    Sprite* sprite = found != pulsatingSprites_.end()
                         ? found->get()
                         : muvex::spritehelper::newsprite("block_full_64.png")->getsprite();
    if (found == pulsatingSprites_.end()) pulsatingSprites_.pushBack(sprite);
    // Set each time, because a reused sprite still has the colour of an earlier set.
    if (const BlockSet* set = running::blockSet()) sprite->setColor(colorOf(set));
    return sprite;
}

void QrvGameLevel::clearPulsatingBlocks() {
    // The snap point belongs to the hint that these cells show, so both end together.
    watchingSnapPoint_ = false;
    for (const auto& sprite : pulsatingSprites_) sprite->removeFromParent();
}

void QrvGameLevel::monitorSnapPoint(const Vec2& cell) {
    snapPoint_ = cell;
    watchingSnapPoint_ = true;
    // The frame callback is added once for each level. Later calls only change the cell that it
    // reads.
    if (std::exchange(snapWatchAdded_, true)) return;
    QRVGameplaySession::getInstance()->getLoop()->addUpdatable(this, [this](float) {
        // Looked up anew in each frame, since the set changes. Null while nobody watches keeps the
        // callback idle.
        const BlockSet* set = watchingSnapPoint_ ? running::blockSet() : nullptr;
        if (!set || set->getPivot() != snapPoint_) return;
        if (auto* input = running::controller()->getBoardInput()) input->setSnapHorizontalMovement(true);
    });
}

// A row of dots that light up one after the other. Those that the last way had in common stay.
void QrvGameLevel::layDots(const Vec2& from, const Vec2& to) {
    MainGameBoard* board = running::board();
    const BlockSet* set = running::blockSet();
    // Keeps the old owner alive until its leftover dots are removed at the end. The new path_ is a
    // bare object that serves only as a mark of ownership.
    const engine::RefPtr<engine::Ref> lastPath = path_;
    path_ = engine::autoreleased(new engine::Ref);

    const Vec2 step = (to - from).normalized();
    // From (2, 0) to (5, 0) the length is 3 and the dots go to columns 3, 4 and 5, with delays of
    // 0, 0.15 and 0.3 seconds. The first cell is left out because the loop starts at 1.
    const int length = std::max(1, static_cast<int>(std::round(from.distance(to))));
    engine::RefVector<BoardCollectible> dots;
    float delay = 0;
    for (int i = 1; i <= length; ++i) {
        const Vec2 place = from + step * static_cast<float>(i);
        const int x = static_cast<int>(place.x), y = static_cast<int>(place.y);
        BlockGridCell* cell = board->getBlockCellAt(x, y);
        if (!cell) continue;
        BoardCollectible* dot = cell->getCollectible();
        // A collectible with some other owner lights up along the way, but it is neither taken
        // over nor removed with the path.
        const bool ours = !dot || (lastPath && dot->getOwner() == lastPath);
        // A cell with a block in it gets no new dot. It is skipped before the delay grows, so it
        // leaves no gap in the rhythm.
        if (!dot && !board->getBlockAt(x, y)) dot = cell->createCollectible(path_);
        if (!dot) continue;
        if (ours) {
            // The new owner is what saves a shared dot from the removal below.
            dot->setOwner(path_);
            dots.pushBack(dot);
        }
        nodehelper::set(dot)->color(colorOf(set))->opacity(0);
        actionhelper::newaction()->sequence()->delay(delay)->fadeto(0.25f, 200)->fadeout(0.5f)->end()->run(dot);
        delay += 0.15f;
    }
    // Has to come before dots_ is replaced, since the removal goes through the old list.
    if (lastPath) removeBoardCollectiblesForOwner(lastPath);
    // No dot stays under the set itself. This needs a falling set, which animateHandMoveH() has
    // checked for.
    for (const Block* block : set->getBlocks()) {
        BlockGridCell* cell = board->getBlockCellAt(block->getGridPosition());
        if (cell) cell->removeCollectible();
    }
    dots_ = dots;
}

void QrvGameLevel::removeBoardCollectibles() {
    MainGameBoard* board = running::board();
    if (!board) return;
    for (const auto& dot : dots_) dot->removeSelfFromBlockGridCell(board);
}

void QrvGameLevel::removeBoardCollectiblesForOwner(const engine::Ref* owner) {
    MainGameBoard* board = running::board();
    if (!board) return;
    for (const auto& dot : dots_) {
        if (dot->getOwner() == owner) dot->removeSelfFromBlockGridCell(board);
    }
}

void QrvGameLevel::clearCurrentBoardCollectiblesPath() {
    // Afterwards there is no last path, so the next layDots() takes over no earlier dots.
    if (path_) removeBoardCollectiblesForOwner(path_);
    path_.reset();
    dots_.clear();
}

}  // namespace quorvel
