/*
 * Leads the player through the first moves by counting step_: 0 to 2 are the prepared shifts, 3 is
 * a shift of the player's choice, 4 is the swipe, and beyond that isOver() holds. onShapeMoved()
 * drives this: it advances the step and has the layer drop and clear, and the next shift is asked
 * for in the callback of that cascade. asked_ and outline_ hold what is marked on the board until
 * fallSilent() takes the marks away.
 */
#include "fennoway/controller/TutorialState.h"

#include "fennoway/view/board/BlockMotion.h"
#include "shapes/joinable/SpriteBatchGridJoinableJoiningContext.h"

namespace fennoway {

using engine::Vec2;
using shapes::getCenter;

namespace {

// With this seed the shapes that arrive meanwhile are in the way of none of the three shifts.
constexpr int TUTORIAL_SEED = 100;

// Nothing here has room to fall, so the drop in the constructor leaves the shapes in place. Row 2
// lacks columns 2 to 4: shape 7, moved right by one in row 3, falls into that gap and fills the
// row.
const Points tutorialBoard[] = {
    {{0, 0}, {1, 0}, {2, 0}},
    {{4, 0}, {5, 0}},
    {{6, 0}, {6, 1}, {5, 1}},
    {{4, 1}},
    {{2, 1}, {3, 1}},
    {{0, 1}, {0, 2}, {1, 2}},
    {{5, 2}, {6, 2}, {7, 2}, {7, 1}},
    {{1, 3}, {2, 3}, {3, 3}},
    {{5, 3}, {6, 3}},
    {{7, 3}, {7, 4}},
    {{5, 4}, {6, 4}},
    {{0, 4}, {1, 4}},
    {{2, 4}, {2, 5}, {1, 5}},
    {{5, 5}, {5, 6}, {4, 6}},
};

// Which shape, and where to from its place at the start: the second has fallen by a row when its turn comes.
const struct {
    // An index into tutorialBoard and also into layer->getShapes(), which therefore has to keep
    // the order of spawning.
    int shape;
    muvex::IntPoint way;
    const char* praise;
} tutorialShifts[] = {{7, {1, 0}, "Great!"}, {10, {-2, -1}, "Amazing!"}, {0, {1, 0}, "Fantastic!"}};

}  // namespace

TutorialState::TutorialState(Model* model, GridLayer* layer, Voice voice)
    : model_(model), layer_(layer), voice_(std::move(voice)), hand_(layer) {
    model->setRandomGeneratorSeed(TUTORIAL_SEED);
    for (const Points& points : tutorialBoard) layer->spawnCustomShape(points);
    layer->dropShapes(false);
    layer->setDropEnabled(false);

    for (const auto& shift : tutorialShifts) {
        Points target = tutorialBoard[shift.shape];
        // Shape 10 starts at (5, 4) and (6, 4), so its target is (3, 3) and (4, 3).
        for (muvex::IntPoint& point : target) point += shift.way;
        shifts_.push_back({layer->getShapes()[shift.shape], target});
    }
    askFor(shifts_.front(), "Move shape in position");
}

TutorialState::~TutorialState() { voice_.notifications->cancelAll(); }

void TutorialState::onShapeMoved() {
    if (step_ < std::ssize(shifts_)) return finishShift();
    // Step 3 becomes 4 here and goes on to teach the drop; step 4 becomes 5, which ends the
    // tutorial. A call after that would teach the drop again, so callers have to ask isOver()
    // first.
    if (step_++ == LAST_STEP) {
        letThePlayerGo();
        return layer_->dropShapesAndClearLines();
    }
    teachTheDrop();
    layer_->dropShapesAndClearLines([this] {
        std::vector<const view::Shape*> waiting;
        for (const model::Shape* shape : model_->getTopShapes()) waiting.push_back(layer_->getViewShape(shape));
        // The player may have swiped before this cascade was done, and then nothing is asked for
        // any more.
        if (!isOver()) singleOut(waiting);
    });
}

void TutorialState::askFor(const Shift& shift, const std::string& words) {
    setAllMovable(false);
    shift.shape->movable = true;
    singleOut({shift.shape});
    stitchOutline(shift.shape, shift.target);
    say(words, 0);
    hand_.showHandMovement([shape = shift.shape] { return getCenter(shape->points); }, getCenter(shift.target));
}

// Nobody can do anything wrong.
void TutorialState::onShapeRefused(const view::Shape* shape) {
    for (GridLayer::Block* block : layer_->getJoinablesForShape(shape)) motion::wriggle(block);
    for (const view::Shape* asked : asked_) {
        for (GridLayer::Block* block : layer_->getJoinablesForShape(asked)) motion::hop(block);
    }
}

// A shape that is let go anywhere else hangs there until it is moved on.
void TutorialState::finishShift() {
    // The lists are compared in order, so the shape's points have to keep the order they have in
    // tutorialBoard.
    if (shifts_[step_].shape->points != shifts_[step_].target) return;
    praise(tutorialShifts[step_].praise);
    if (step_ == 0) layer_->spawnTopShapes(false, true);
    // Counted after praise(), which is looked up for the finished shift, and before the drop,
    // whose callback reads the step to come.
    ++step_;
    layer_->dropShapesAndClearLines([this] {
        if (layer_->isEnding()) return;
        step_ == std::ssize(shifts_) ? setAllMovable(true) : askFor(shifts_[step_], "One more...");
    });
}

void TutorialState::teachTheDrop() {
    say("Swipe down to drop shapes", 0);
    hand_.showHandMovement([] { return Vec2(3, 9); }, {3, 6});
    layer_->setDropEnabled(true);
    // With no shape movable, a touch on the board can start nothing but a swipe, so the next move
    // reported is the drop.
    setAllMovable(false);
}

void TutorialState::letThePlayerGo() {
    // Has to come first: praise() cancels all messages and would take the next one with it.
    praise("Wonderful!");
    say("Fill the lines!", 4);
    setAllMovable(true);
    voice_.onLearnt();
}

void TutorialState::praise(const std::string& words) {
    fallSilent();
    say(words, 2);
}

void TutorialState::fallSilent() {
    hand_.stop();
    voice_.notifications->cancelAll();
    if (!asked_.empty()) singleOut({});
    clearOutline();
}

void TutorialState::refreshColors() {
    if (asked_.empty()) return;
    // The argument is a copy, because singleOut() empties asked_ before it reads the list.
    singleOut({asked_.begin(), asked_.end()});
    for (engine::Node* block : outline_) motion::tint(block, 0.25f, getThread(asked_.front()));
}

// Over the empty middle of the board: clock, score, buttons and the waiting shapes all stay in sight.
void TutorialState::say(const std::string& words, float seconds) {
    voice_.notifications->show(words, seconds, layer_->getBoardRect().getMaxY() - 2 * layer_->getCellSize());
}

void TutorialState::singleOut(const std::vector<const view::Shape*>& shapes) {
    for (const view::Shape* shape : std::exchange(asked_, {})) {
        for (GridLayer::Block* block : layer_->getJoinablesForShape(shape)) motion::breathe(block, false);
    }
    // asked_ is filled again from the shapes now on the layer, so one that has gone drops out. The
    // shapes not asked for turn pale: a channel of 200 over a tile of 237 becomes 220. Waiting
    // shapes are not tinted.
    const engine::ColorRgb tile = layer_->getPalette().tile;
    for (view::Shape* shape : layer_->getShapes()) {
        const bool isAsked = std::ranges::count(shapes, shape) > 0;
        if (isAsked) asked_.emplace_back(shape);
        const bool isWaiting = model_->getTopShapes().contains(shape->modelShape);
        const float paleness = shapes.empty() || isAsked ? 0 : 0.55f;
        for (GridLayer::Block* block : layer_->getJoinablesForShape(shape)) {
            if (!isWaiting) motion::tint(block, 0.25f, blend(shape->color.color, tile, paleness));
            if (isAsked) motion::breathe(block, true);
        }
    }
}

void TutorialState::stitchOutline(const view::Shape* shape, const Points& target) {
    clearOutline();
    std::vector<GridLayer::Block*> blocks;
    for (const auto& [x, y] : target) {
        blocks.push_back(layer_->createJoinable(x, y, {getThread(shape)}, false, false));
        blocks.back()->setLocalZOrder(0);
        outline_.pushBack(blocks.back());
    }
    shapes::joinAll(blocks);
    for (GridLayer::Block* block : blocks) motion::fadeIn(block, 0.5f);
}

engine::ColorRgb TutorialState::getThread(const view::Shape* shape) const {
    return blend(shape->color.color, layer_->getPalette().tile, 0.7f);
}

void TutorialState::clearOutline() {
    for (engine::Node* block : std::exchange(outline_, {})) block->removeFromParent();
}

void TutorialState::setAllMovable(bool movable) {
    for (view::Shape* shape : layer_->getShapes()) shape->movable = movable;
}

}  // namespace fennoway
