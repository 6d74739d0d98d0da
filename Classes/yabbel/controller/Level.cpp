/*
 * Deals a level's board and decides what a match leads to. init picks a loader by index, and the
 * loader fills the model through dealBoard or layBoard; both end in startPlay, which sets up the
 * board layer and its drag listener. From then on the level runs on callbacks: onMatch handlers
 * answer completed targets, and functions in the model's loop drain the bar. The bar and the hand
 * are kept in nodes_, so that destroy can fade them out after it has dropped the listeners and
 * cleared model and board.
 */
#include "yabbel/controller/Level.h"

#include "muvex/model/events/EventDispatcher.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/nodehelper.h"
#include "yabbel/model/RandomHelper.h"
#include "yabbel/view/Words.h"
#include "yabbel/view/hud/LevelBar.h"
#include "yabbel/view/hud/TimeBar.h"

namespace yabbel {

using engine::Vec2;
using muvex::EventDispatcher;

int Level::EVENT_LEVEL_COMPLETE = EventDispatcher::registerEventName();
int Level::EVENT_GAME_OVER = EventDispatcher::registerEventName();

namespace {

// A difficulty of 2 halves it to 1/48, so 48 blocks are needed instead of 24.
constexpr float BLOCK_WORTH = 1 / 24.0f;  // of a bar, at a difficulty of 1
constexpr float ENDLESS_DRAIN_RATE = 0.65f;
// Scores count matches, not blocks.
constexpr int ENDLESS_GROWTH_SCORES[] = {5, 12, 18, 30, 40};

// The rate is the share lost in 6 seconds: at 0.25, three seconds take 0.125.
float drained(float rate, float seconds) { return seconds * rate / 6; }

DragTouchListener::Options oneTarget(bool refills) {
    return {.generateNewBlocksAfterRemoval = refills, .addTargetShapesAutomatically = true, .targetShapeCount = 1};
}

DragTouchListener::Options fourTargets(bool refills) {
    return {.generateNewBlocksAfterRemoval = refills,
            .addTargetShapesAutomatically = true,
            .targetShapeCount = 4,
            .requireGeneratedBlocksToShareBoard = true,
            .allowSnappingShapeToBoard = true};
}

// Lesson two relies on this order: positions 0 and 1 form the left column, 2 and 3 the right one.
std::vector<shapes::Points> fourSingles() { return {{{0, 0}}, {{0, 1}}, {{1, 0}}, {{1, 1}}}; }

}  // namespace

void Level::destroy() {
    // The destructor calls this again after an explicit call; a null model_ marks that the work is
    // done.
    if (!model_) return;
    // The handlers capture this and use the board, so they go before anything is cleared.
    EventDispatcher::deleteListeners(this);
    std::exchange(model_, nullptr)->destroy();
    layer_->destroy();
    fadeOutAndRemoveNodes();
}

void Level::fadeOutAndRemoveNodes() {
    // The hand is in nodes_ as well, so it fades out with the others once it has stopped.
    if (hand_) hand_->stop();
    hand_.reset();
    // The nodes remove themselves after the fade, so they may stay on the layer a little longer
    // than the level exists.
    for (engine::Node* node : std::exchange(nodes_, {})) {
        muvex::nodehelper::set(node)->cascadeOpacity(true);
        muvex::actionhelper::newaction()->sequence()->fadeout(0.25f)->removeself()->end()->run(node);
    }
}

// Indices 0 to 2 are lessons, 3 is a board of 3 by 3, 4 and 5 are boards of 4 by 4, and from 6 on
// a plan with a bar applies.
void Level::init(int index) {
    switch (index) {
        case 0:
            return loadTutorialOne();
        case 1:
            return loadTutorialTwo();
        case 2:
            return loadTutorialThree();
        case 3:
            return loadStatic(3);
        case 4:
        case 5:
            return loadStatic(4);
        default:
            return loadDynamic(index, LevelPlan::of(index));
    }
}

// Boards

void Level::dealBoard(int side, const SizeRange& sizes, const DragTouchListener::Options& options) {
    model_->init();
    // Belongs between its neighbours: init resets the range to 1 to 4, and createGrid already
    // deals with it.
    model_->setShapeSizeRange(sizes);
    model_->createGrid(side, side, true);
    startPlay(options);
}

void Level::layBoard(int side, const std::vector<shapes::Points>& shapes, int targetCount) {
    model_->init();
    // The grid stays empty, so that the given shapes find their cells free. They are laid in list
    // order, which pickShapes counts on.
    model_->createGrid(side, side, false);
    for (const shapes::Points& points : shapes) model_->generateShapeOnGrid(points);
    startPlay({.targetShapeCount = targetCount});
}

void Level::startPlay(DragTouchListener::Options options) {
    // The listener draws from the same seeded engine as the deal, so its draws follow from the
    // level's seed too.
    options.random = &RandomHelper::engine;
    options.putBackSound = "audio/putBack.mp3";
    layer_->init();
    layer_->setListener(DragTouchListener::create(layer_, options));
}

void Level::onMatch(const OnMatch& handle) {
    // Registered under this, so that destroy removes it. A sender of another type is ignored.
    EventDispatcher::registerListener(DragTouchListener::EVENT_SHAPE_COMPLETED, this, [handle](muvex::Event* event) {
        if (auto* shape = muvex::senderOf<DraggableShapeNode>(event)) handle(shape);
    });
}

// Nothing is refilled, so each match leaves fewer blocks until the board is empty.
void Level::loadStatic(int side) { dealBoard(side, {}, oneTarget(false)); }
void Level::loadTenByTen() { dealBoard(10, {1, 2}, fourTargets(true)); }
void Level::loadBonus() { dealBoard(4, {}, fourTargets(false)); }

// Lessons

void Level::loadTutorialOne() {
    layBoard(2, fourSingles(), 1);
    // All four blocks form the single target, so one drag wins the lesson.
    layer_->getDragInput()->addTargetShape(layer_->getShapes());
    showHand(layer_->getShapes());
}

void Level::loadTutorialTwo() {
    layBoard(2, fourSingles(), 2);
    layer_->getDragInput()->addTargetShape(pickShapes({0, 1}));
    layer_->getDragInput()->addTargetShape(pickShapes({2, 3}));
    showHand(pickShapes({0, 1}));
    // After the first match the hand moves on to the other column; after the second nothing is
    // left and showHand returns at once.
    onMatch([this](const DraggableShapeNode* target) { showHand(getShapesLeftAfter(target)); });
}

void Level::loadTutorialThree() {
    // Shapes 2 and 3 make up the top row, and the two shapes of three blocks fill the 3 by 2 cells
    // below it. The top row is the first target, so nothing has to fall when it is cleared.
    layBoard(3, {{{0, 0}, {1, 0}, {0, 1}}, {{2, 0}, {2, 1}, {1, 1}}, {{0, 2}}, {{1, 2}, {2, 2}}}, 1);
    layer_->getDragInput()->addTargetShape(pickShapes({2, 3}));
    showHand(pickShapes({2, 3}));
    onMatch([this](const DraggableShapeNode* target) {
        const view::Shapes rest = getShapesLeftAfter(target);
        // After the second match there must be no further target, not even an empty one, or the
        // lesson would not be won.
        if (rest.empty()) return;
        layer_->getDragInput()->addTargetShape(rest);
        showHand(rest);
    });
}

view::Shapes Level::pickShapes(std::initializer_list<int> indices) const {
    view::Shapes picked;
    for (int index : indices) picked.pushBack(layer_->getShapes()[index]);
    return picked;
}

view::Shapes Level::getShapesLeftAfter(const DraggableShapeNode* target) const {
    // A copy, so the board's own list stays whole. The matched shapes are still in it and have to
    // be taken out here.
    view::Shapes left = layer_->getShapes();
    for (view::Shape* shape : target->coveredShapes) left.eraseObject(shape);
    return left;
}

void Level::showHand(const view::Shapes& shapes) {
    // Also keeps the call to front() below from running once the last target is gone.
    if (shapes.empty()) return;
    // Hand, listener and update are set up on the first call; later calls just give the same hand
    // a new drag to show.
    if (!hand_) {
        hand_ = DealersHand::create();
        layer_->addChild(hand_, 2);
        nodes_.pushBack(hand_);
        EventDispatcher::registerListener(DragTouchListener::EVENT_NO_SHAPES, this,
                                          [this](muvex::Event*) { hand_->withdraw(); });
        model_->getMainGameLoop()->addUpdatable(
            hand_, [this](float) { hand_->giveWay(layer_->getDragInput()->getDraggedShape()); });
    }
    const DraggableShapeNode* target = layer_->getDragInput()->getTargetShapes().front();
    engine::Node* copy = shapes::ShapeNode::create(target->shape->points, layer_->getBlockStyle());
    // Scaled to the size it has on the board: a form three cells wide becomes three cell sizes
    // wide.
    muvex::nodehelper::set(copy)
        ->color(layer_->getDragInput()->getColorOverBoard())
        ->stw(layer_->getCellSize() * target->shape->getSize().x);
    const auto light = [layer = layer_.get(), shapes](bool on) {  // the hand is the layer's child
        for (const view::Shape* shape : shapes)
            layer->setShapeColor(shape, on ? shapes::ShapeColorState::Matching : shapes::ShapeColorState::Own);
    };
    const Vec2 place = layer_->convertGridToWorld(shapes::getCenter(view::pointsOf(shapes)));
    hand_->showDrag({.form = target->shapeNode.get(), .copy = copy, .place = place, .light = light});
}

// Levels with a bar

void Level::loadDynamic(int index, const LevelPlan& plan) {
    dealBoard(plan.side, plan.shapeSizes, oneTarget(true));
    LevelBar* bar = LevelBar::create(layer_->getContentSize(), layer_->getShapeColor(), index);
    // The closure copies the plan itself, although the parameter is a reference.
    startDrain(bar, [=](float dt) { bar->drain(drained(plan.drainRate, dt)); });
    if (index == LevelPlan::FIRST_INDEX) {
        bar->showRules(getDialogText("level-bar-message"), inkOn(layer_->getBackgroundColor()),
                       layer_->getGridContainer()->getPositionY(), 8);
    }

    onMatch([=, this](const DraggableShapeNode* target) {
        // Looking ahead counts shapes where the chips count blocks, so the bar has to be nearly full before the drop.
        const float worth = BLOCK_WORTH / plan.fillDifficulty;
        // At a difficulty of 1, a fill of 0.45 and a target over two shapes give 0.45 + 2/24,
        // about 0.53. That is past the half, so a growing board grows now, before the chips have
        // counted.
        const float projected = bar->getFill() + worth * target->coveredShapes.size();
        throwChips(bar, target, worth);
        // Comparing with the planned side lets the board grow once; afterwards it is larger.
        if (plan.growGrid && projected > 0.5f && layer_->getGridSize().x == plan.side) layer_->growBoard(false);
        if (projected < LevelBar::FULL) return;

        // Without a next target this very drop wins the level.
        layer_->getDragInput()->setAddTargetShapesAutomatically(false);
        layer_->getDragInput()->setGenerateNewBlocksAfterRemoval(false);
        // The drain has to stop here, or the bar could sink again while it completes.
        model_->getMainGameLoop()->removeUpdatable(bar);
        bar->complete();
    });
}

void Level::loadEndlessTimeMode(shapes::Career* career) {
    dealBoard(4, {}, oneTarget(true));
    TimeBar* bar = TimeBar::create(layer_->getContentSize(), {layer_->getBackgroundColor(), layer_->getShapeColor()});
    bar->showRules(layer_->getGridContainer()->getPositionY());
    startDrain(bar, [=, this](float dt) {
        // Time stands still until the first match, so the rules can be read without loss.
        if (endlessScore_ == 0) return;
        bar->drain(drained(ENDLESS_DRAIN_RATE, dt));
        if (bar->getFill() > 0) return;

        // Taken out of the loop first, so that the game ends once and not again on the next
        // update.
        model_->getMainGameLoop()->removeUpdatable(bar);
        bar->dropChips();  // or the bar would fill again behind the score
        // The score must be in the career before the event goes out, because the game over screen
        // reads it from there. The controller declares level_ after career_, so the pointer stays
        // valid for as long as it holds the level.
        career->completeEndlessLevel(endlessScore_);
        EventDispatcher::dispatchEvent(EVENT_GAME_OVER);
    });

    onMatch([=, this](const DraggableShapeNode* target) {
        bar->showScore(++endlessScore_);
        throwChips(bar, target, BLOCK_WORTH);
        // The score rises by one per match, so each listed value is met exactly once.
        if (std::ranges::count(ENDLESS_GROWTH_SCORES, endlessScore_) > 0) layer_->growBoard(true);
    });
}

// The model's loop ends with the level.
void Level::startDrain(ChipBar* bar, const std::function<void(float)>& drain) {
    nodes_.pushBack(bar);
    layer_->addChild(bar);
    // The bar is also the key under which the handlers take the drain out again.
    model_->getMainGameLoop()->addUpdatable(bar, drain);
}

void Level::throwChips(ChipBar* bar, const DraggableShapeNode* target, float worth) {
    // One chip flies per block, not per shape: three shapes with seven blocks in all throw seven
    // chips.
    for (const auto& [x, y] : view::pointsOf(target->coveredShapes))
        bar->throwChip(layer_->convertGridToWorld(Vec2(x, y)), worth);
}

}  // namespace yabbel
