/*
 * Turns the model's board into plaques and keeps the two in step. attach() builds the backdrop and
 * buttons once; after that init() and destroy() bracket each level. When cleared cells are
 * refilled, the model moves first, and the view then drops what is stale, shows what is new and
 * slides it in, row by row. Events from the drag input lead to praise or to the win. The busy flag
 * is shared by the buttons, freeze() and win(), so that a level ends once.
 */
#include "yabbel/view/board/GridLayer.h"

#include "common/view/screens/Backdrops.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/utils/jni.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "shapes/joinable/SpriteBatchGridJoinableJoiningContext.h"
#include "yabbel/view/Words.h"
#include "yabbel/view/hud/PraiseBubble.h"
#include "yabbel/view/hud/Rays.h"

namespace yabbel {

using engine::Vec2;
using muvex::actionhelper;
using muvex::buttonhelper;
using muvex::EventDispatcher;
using muvex::IntPoint;
using muvex::nodehelper;
using muvex::spritehelper;
using shapes::CELL_SIZE;

namespace {

constexpr float SECONDS_PER_ROW = 0.1f;

}  // namespace

GridLayer::GridLayer()
    : BoardLayer({.sideJointSeconds = 0.25f,
                  .bakedSideJointSeconds = 0.3f,
                  .marksOuterCorners = true,
                  .markColor = rgb(0xFF0000)}) {}

// The listeners registered in attach() hold this layer's pointer, so they have to go along with
// it.
GridLayer::~GridLayer() { EventDispatcher::deleteListeners(this); }

void GridLayer::attach(Model* model, BoardHost* host) {
    model_ = model;
    host_ = host;
    // Calls the base version by name, because this class's own init() already lays out a board.
    // The host is set by now, as the backdrop and buttons ask it for colours.
    Layer::init();
    nodehelper::set(this)->size(nodehelper::vs)->pos(nodehelper::vo);
    addBackground();
    addButtons();
    EventDispatcher::registerListener(DragTouchListener::EVENT_SHAPE_COMPLETED, this, [this](muvex::Event* event) {
        if (auto* shape = muvex::senderOf<DraggableShapeNode>(event)) praise(shape);
    });
    EventDispatcher::registerListener(DragTouchListener::EVENT_NO_SHAPES, this, [this](muvex::Event*) { win(); });
}

// Around the board

void GridLayer::addBackground() {
    const engine::ColorRgba top(getBackgroundColor()), bottom(lighter(getBackgroundColor(), -56));
    // The gradient runs upwards, so its start colour is the bottom one. updateBackgroundColor()
    // sets its two ends in the same order.
    background_ = engine::GradientLayer::create(bottom, top, Vec2(0, 1));
    common::coverDisplay(this, background_, -1);
}

void GridLayer::updateBackgroundColor() {
    background_->setStartColor(lighter(getBackgroundColor(), -16));
    background_->setEndColor(getBackgroundColor());
    tintButtons();
}

// White signs are lost on the yellow table.
void GridLayer::tintButtons() {
    const engine::ColorRgb ink = inkOn(getBackgroundColor());
    restartButton_->setColor(ink);
    for (engine::Node* dot : levelSelectButton_->getChildren()) dot->setColor(ink);
}

engine::ColorRgb GridLayer::getRandomShapeColor() {
    const std::vector<engine::ColorRgb> colors = getAvailableColors();
    return engine::pickOne(colors);
}

void GridLayer::addButtons() {
    const float fromEdge = 0.075f * nodehelper::vs.width;
    const auto addButton = [&](const char* picture, float width, float side) {
        nodehelper* button = spritehelper::newsprite(picture)->stw(width)->zorder(3)->add(this);
        // A side of 1 means the right corner and 0 the left. The factor 1 - 2 * side is then -1 or
        // 1, which moves the button inwards either way.
        return button->posrparent({side, 1})->addpos({(1 - 2 * side) * fromEdge, -fromEdge})->get();
    };
    // The check runs at the tap, not when the button is made, so a tap during a level's end or
    // between two boards does nothing.
    const auto whilePlaying = [this](void (BoardHost::*leave)()) {
        return [this, leave] {
            if (!busy_ && getGrid()) (host_->*leave)();
        };
    };
    restartButton_ = addButton("restartButton.png", fromEdge, 1);
    restartButton_->setName("restartButton");
    buttonhelper::set(restartButton_)->callback(whilePlaying(&BoardHost::restartLevel));
    buttonhelper::helper()->touchareascale(1.6f)->setsimplepopout();

    // The dark dot is the middle of nine: a small table of levels.
    const float dot = 0.02f * nodehelper::vs.width;
    levelSelectButton_ = addButton("dot32.png", dot, 0);
    nodehelper::set(levelSelectButton_)->color(0x30302F)->name("levelSelectButton");
    // The lights are children of a scaled dot, so their sizes are converted into its own units.
    // Were the picture 32 wide and shown 6.4 wide, a unit would be 5, and a light meant to look 5
    // wide would get 25.
    const float unit = levelSelectButton_->getContentSize().width / dot;
    for (int i = 0; i < 9; ++i) {
        // Column and row around the centre: 0 gives (-1, -1), 4 gives (0, 0) and 8 gives (1, 1).
        const Vec2 place(i % 3 - 1, i / 3 - 1);
        nodehelper* light = spritehelper::newsprite("dot32.png")->stw((i == 4 ? 8.8f : 5) * unit)->zorder(-1);
        light->add(levelSelectButton_)->center(nullptr)->addpos(place * 8.5f * unit);
    }
    buttonhelper::set(levelSelectButton_)->callback(whilePlaying(&BoardHost::leaveForLevelSelection));
    // The button itself is just the small middle dot, so its touch area is enlarged to take in the
    // lights around it.
    buttonhelper::helper()->touchareascale(6)->setsimplepopout();
    tintButtons();
}

void GridLayer::setButtonsVisible(bool visible) {
    restartButton_->setVisible(visible);
    levelSelectButton_->setVisible(visible);
}

// A level

bool GridLayer::init() {
    createBoard(model_);
    for (model::Shape* shape : model_->getShapes()) showShape(shape);
    return true;
}

void GridLayer::destroy() {
    BoardLayer::destroy();
    // Lifts what freeze() has set, or the next level's buttons would stay dead.
    busy_ = false;
    sunk_ = false;
}

void GridLayer::freeze() {
    busy_ = true;
    if (getDragInput()) getDragInput()->stop();
}

void GridLayer::clearTable() {
    constexpr float SECONDS = 0.25f, LAST_COLUMN_STARTS = 0.15f;
    getGridContainer()->stopAllActions();  // a refill would go on, and lay new plaques
    for (const view::GridCell& cell : getGrid()->getCells()) {
        if (!cell.joinable) continue;
        // The slide sweeps from left to right: on a board eight wide, column 0 starts at once and
        // column 7 after about 0.13 seconds.
        auto* slide = actionhelper::newaction()->sequence()->delay(LAST_COLUMN_STARTS * cell.x / getGrid()->width);
        slide->spawn()->moveby(SECONDS, Vec2(0, -7 * CELL_SIZE))->easesinein()->fadeout(SECONDS)->end()->hide();
        // The suit is a child of the plaque, so opacity has to cascade for both to fade together.
        slide->end()->run(nodehelper::set(cell.joinable.get())->cascadeOpacity(true)->get());
    }
    for (const DraggableShapeNode* target : getDragInput()->getTargetShapes()) {
        for (engine::Node* node : {target->shapeNode.get(), target->shadowNode.get()})
            actionhelper::newaction()->sequence()->delay(SECONDS)->hide()->end()->run(node);
    }
}

void GridLayer::growBoard(bool sink) {
    // placeBoard() reads this flag, so it is set before the grid changes size.
    sunk_ = sink;
    increaseGridSize(1, 1, sink);
}

// Up to eight columns a block keeps its size. On a short screen a large board gives way to the targets and the bar.
GridLayer::Placement GridLayer::placeBoard(const engine::Size& size) const {
    const engine::Size screen = getContentSize();
    const float floor = 0.2f * screen.height + 27, ceiling = 0.825f * screen.height - 12;
    // A board narrower than eight cells is measured as if it had eight. With six columns it takes
    // up 6/8 of the allowed 90 percent of the width, unless its height limits it further.
    const float scale =
        std::min(0.9f * screen.width / std::max(size.width, 8 * CELL_SIZE), (ceiling - floor) / size.height);

    const Vec2 shown = Vec2(size) * scale;
    const float sinking = sunk_ ? SINKING : 0;
    const float wanted = 0.65f * screen.height - 50 - shown.y / 2 - sinking;
    return {{(screen.width - shown.x) / 2, std::max(floor, std::min(wanted, ceiling - shown.y)) + sinking}, scale};
}

void GridLayer::showShape(model::Shape* shape) {
    // The id picks the suit, so the plaques of one shape share it: id 6 gives 6 % 4 = 2, a club.
    const auto design = static_cast<TokenDesign>(shape->id % std::size(SUITS));
    for (const auto& [x, y] : shape->points)
        createJoinable(x, y, getShapeColor(), lighter(getBackgroundColor(), 30), design);
    createShape(shape, true)->color = {getShapeColor()};
}

void GridLayer::createJoinable(int x, int y, engine::ColorRgb color, engine::ColorRgb tokenColor, TokenDesign design) {
    // A cell takes one block at a time. Stale shapes must therefore be removed before new ones are
    // shown, as moveGapsDown() does.
    muvex::Assertion::make(!getBlockAt({x, y}));
    Block* block = createBlock(x, y, color, 0);
    getCell(x, y)->joinable = block;

    nodehelper* suit = spritehelper::newsprite(SUITS[static_cast<int>(design)])->stw(0.4f * CELL_SIZE);
    suit->color(tokenColor)->opacity(0)->add(block)->center(nullptr);
    actionhelper::newaction()->fadein(0.25f)->run(suit->get());
}

// The refill

void GridLayer::moveGapsDown(const std::function<void()>& done) {
    // The board may have been destroyed while this step was waiting.
    if (!getGrid()) return;
    model::Shapes moved;
    model_->moveGapsDown(moved);
    removeStaleShapes();
    if (!showNewShapes()) {
        mergeSmallShapes();
        return done();
    }
    for (const model::Shape* shape : moved) slideDown(shape);
    runLater(SECONDS_PER_ROW, [this, done] { moveGapsDown(done); });
}

bool GridLayer::showNewShapes() {
    const std::size_t before = getShapes().size();
    // A shape turns up once for each of its cells, but has a view shape after the first, so it is
    // shown once.
    for (const model::GridCell& cell : model_->getGrid()->getCells()) {
        if (cell.shape && !getViewShape(cell.shape)) showShape(cell.shape);
    }
    return getShapes().size() > before;
}

void GridLayer::slideDown(const model::Shape* shape) {
    for (const IntPoint& cell : shape->points) {
        Block* block = getBlockAt(cell);
        const Vec2 rest = block->getPosition();
        // The block already belongs to its new cell. It is put one cell higher and slides back to
        // its resting place, which looks like a fall.
        block->setPosition(rest + Vec2(0, CELL_SIZE));
        actionhelper::newaction()->moveto(SECONDS_PER_ROW, rest)->easesineinout()->run(block);
        if (cell.y < getGrid()->height - 1) continue;

        // Blocks in the top row come in from outside the board, so they start in the backdrop's
        // colour and take on their own during the first half of the slide.
        block->setColor(getBackgroundColor());
        actionhelper::newaction()->tintto(0.05f, getShapeColor())->run(block);
    }
}

void GridLayer::mergeSmallShapes() {
    model::Shapes merged;
    // The model merges first, so asking it for the shape at one of the small shape's cells yields
    // the one that took it in.
    model_->mergeShapes(merged);
    auto* context = shapes::SpriteBatchGridJoinableJoiningContext::create(true);
    for (const model::Shape* gone : merged) {
        view::Shape* small = getViewShape(gone);
        view::Shape* whole = getViewShape(model_->getShapeAt(small->points.front()));
        whole->points = whole->modelShape->points;
        for (const IntPoint& cell : small->points) getCell(cell.x, cell.y)->shape = whole;
        joinShapes(small, whole, context);
        // Comes last, since the steps above still read the small shape's points.
        forgetShape(small);
    }
    context->finish();
}

// What the drag input tells

void GridLayer::praise(const DraggableShapeNode* target) {
    engine::Node* held = target->shapeNode;
    throwRays(this, held->getPosition(), nodehelper::getscaledsize(held), 8, getShapeColor());
    if (host_->isBubblesEnabled()) showPraiseBubble(this, getRandomAffirmation(), held->getPosition() + Vec2(0, 40));
    if (host_->isVibrationEnabled()) muvex::jni::vibrateFeedback(3);
}

void GridLayer::win() {
    // A repeated event finds the flag set by freeze() and is ignored, so the win is kept and the
    // level finished once.
    if (busy_ || !getGrid()) return;
    freeze();
    // Comes before the half second's wait, so the win doesn't depend on that wait running out.
    host_->keepWin();
    while (!getShapes().empty()) removeShape(getShapes().back());
    runLater(0.5f, [this] { host_->finishLevel(); });
}

}  // namespace yabbel
