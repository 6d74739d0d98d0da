/*
 * Sets up and tears down the board of a level, and keeps its cells, blocks and colours in step.
 * The model decides which shapes exist; this code gives each a coloured view and records its
 * blocks in the cells, which moves, tints and fades then go by. attach comes once, then init and
 * destroy for each level, while the page and the night mode last from one level to the next. Every
 * frame, update advances the score counter and eases the board towards its base position plus the
 * offset set by the input.
 */
#include "fennoway/view/board/GridLayer.h"

#include "common/view/screens/Backdrops.h"
#include "engine/base/Random.h"
#include "fennoway/view/board/BlockMatrix.h"
#include "fennoway/view/board/BlockMotion.h"
#include "fennoway/view/hud/Announcements.h"
#include "muvex/utils/render/SpriteUtils.h"

#include <algorithm>

namespace fennoway {

using engine::Vec2;
using muvex::Assertion;
using muvex::IntPoint;
using muvex::nodehelper;

namespace {

constexpr struct {
    int color;
    const char* suit;
} felts[] = {
    {0xF0545D, "cards/cardHeart.png"},
    {0xF2D312, "cards/cardDiamond.png"},
    {0x33C4EB, "cards/cardSpades.png"},
    {0x50BFA5, "cards/cardClub.png"},
};

}  // namespace

void GridLayer::attach(Model* model, BoardHost* host) {
    quilt_ = model;
    host_ = host;
    // Named with its class, so that the init() below, which needs a model with a level in it,
    // doesn't run yet.
    Layer::init();
    nodehelper::set(this)->size(nodehelper::vs)->pos(nodehelper::vo)->name("board");
}

// A level

void GridLayer::setScoreLabel(engine::Label* label) {
    counter_ = ScoreCounter(label);
    counter_.setColor(getPalette().score);
}

bool GridLayer::init() {
    if (!page_) page_ = common::addBackdrop(this, engine::ColorRgba(getBgColor()), -1);
    createBoard(quilt_);
    // The base position is taken before the board is lifted by 50. update then halves the distance
    // each frame, 50, 25, 12.5, so a new board glides down into place.
    containerBasePosition_ = getGridContainer()->getPosition();
    nodehelper::set(getGridContainer())->addy(50);
    messages_ = ScoreMessages::create(getContentSize());
    addChild(messages_, 3);

    // The top row is for waiting shapes only, and has no tiles.
    for (const model::GridCell& cell : quilt_->getGrid()->getCells()) {
        const bool hasTile = cell.gridShape && cell.y < getGridSize().y - 1;
        if (hasTile) createJoinable(cell.x, cell.y, getBoardColor(), true, true);
    }
    for (model::Shape* shape : quilt_->getShapes()) showShape(shape, getRandomShapeColor());
    scheduleUpdate();
    return true;
}

GridLayer::Placement GridLayer::placeBoard(const engine::Size& size) const {
    // The smaller ratio makes both sides fit. A board of 100 x 200 in an area of 300 x 400 gets
    // scale 2, and 50 units stay free on its left and right.
    const float scale = std::min(boardRect_.size.width / size.width, boardRect_.size.height / size.height);
    return {boardRect_.getCenter() - Vec2(size) * scale / 2, scale};
}

// A wave from the lower left corner. A shape comes whole, with its first cell.
void GridLayer::fadeInGrid() {
    const IntPoint size = getGridSize();
    view::Shapes shown;
    for (int y = 0; y < size.y; ++y) {
        for (int x = 0; x < size.x; ++x) {
            const view::GridCell* cell = getCell(x, y);
            // With ten columns, a row takes 0.1 s to pass and the next one starts after 0.05 s, so
            // the rows overlap by half.
            const float delay = 0.01f * x + 0.005f * size.x * y;
            if (cell->gridJoinable) motion::fadeIn(cell->gridJoinable, delay);
            if (!cell->shape || shown.contains(cell->shape)) continue;
            shown.pushBack(cell->shape);
            for (Block* block : getJoinablesForShape(cell->shape)) motion::fadeIn(block, delay);
        }
    }
}

void GridLayer::startTimer() {
    clock_.start(quilt_->getMainGameLoop(),
                 {
                     .isHeld = [this] { return host_->isOverlayOpen() || isEnding(); },
                     .onReminder =
                         [this] {
                             // Read when the reminder comes, because the board may be leaning by
                             // then.
                             const float top = getGridContainer()->getBoundingBox().getMaxY();
                             showReminder(messages_, top - 20, clock_.getRemainingSeconds(), clock_.getColor());
                         },
                     .onTimeUp = [this] { endGame("TIME'S UP", "Time's Up", "audio/complete.wav"); },
                 });
}

// The model, the host, the page and the night mode stay for the next level. Emptying the ending
// matters most: while it is set, the clock is held and endGame does nothing.
void GridLayer::destroy() {
    BoardLayer::destroy();
    unscheduleUpdate();
    if (messages_) messages_->removeFromParent();
    messages_.reset();
    ending_.reset();
    boardEffectOffset_ = {};
    dropEnabled_ = true;
    dropButton_.reset();
    score_ = {};
    counter_ = {};
    clock_.reset(nullptr, 0);
}

void GridLayer::update(float) {
    engine::Node* container = getGridContainer();
    if (!container) return;
    updateScoreLabel();

    const Vec2 goal = containerBasePosition_ + boardEffectOffset_, left = goal - container->getPosition();
    container->setPosition(left.length() < 0.01f ? goal : container->getPosition() + left * Vec2(0.25f, 0.5f));
    // The red follows how far the board has really come down, not how far it was asked to.
    if (boardEffectOffset_.y < 0 && isInputEnabled())
        markDropColumns(containerBasePosition_.y - container->getPositionY());
}

// Shapes and blocks

view::JoinableColor GridLayer::getRandomShapeColor() {
    const auto& felt = engine::pickOne(felts);
    return {rgb(felt.color), felt.suit};
}

GridLayer::Block* GridLayer::createJoinable(int x, int y, const view::JoinableColor& color, bool registered,
                                            bool background) {
    Block* block = createBlock(x, y, color.color, background ? -1 : 1);
    // An unregistered block is in no cell, so lookups through the cells don't find it and the
    // caller has to keep track of it.
    if (!registered) return block;

    view::GridCell* cell = getCell(x, y);
    (background ? cell->gridJoinable : cell->joinable) = block;
    if (!background) muvex::spritehelper::newsprite(color.image)->stw(16)->opacity(0.5f)->add(block)->center(nullptr);
    return block;
}

view::Shape* GridLayer::showShape(model::Shape* modelShape, const view::JoinableColor& color) {
    for (const IntPoint& point : modelShape->points) {
        Assertion::make(!getBlockAt(point));
        createJoinable(point.x, point.y, color, true, false);
    }
    view::Shape* shape = createShape(modelShape, true);
    shape->color = color;
    return shape;
}

// Only the goal is tested, not the cells on the way. The shape's own cells count as free, or a
// tall shape could never move down by one.
bool GridLayer::canMoveShapeOnGrid(const view::Shape* shape, const IntPoint& offset) const {
    return std::ranges::all_of(shape->points, [&](const IntPoint& point) {
        const view::GridCell* cell = getGrid()->getCell(point + offset);
        return cell && (!cell->shape || cell->shape == shape);
    });
}

float GridLayer::moveShapeOnGrid(view::Shape* shape, const IntPoint& offset, bool animate) {
    if (offset == IntPoint() || !Assertion::make(canMoveShapeOnGrid(shape, offset))) return 0;

    // Block i belongs to point i, here and in the second loop.
    const std::vector<Block*> blocks = getJoinablesForShape(shape);  // the container holds them meanwhile
    // All old cells are emptied before any new one is filled. If a column of two moved down by one
    // in a single pass, upper block first, clearing the lower block's old cell would wipe out the
    // upper one that had just arrived there.
    for (IntPoint& point : shape->points) {
        view::GridCell* cell = getGrid()->getCell(point);
        cell->shape.reset();
        cell->joinable.reset();
        point += offset;
    }

    const BlockMatrix body = BlockMatrix::createForPoints(shape->points);
    // This is the answer for a move without animation. A fall takes at least 0.27 s and replaces
    // it.
    float seconds = 0.25f;
    for (std::size_t i = 0; i < blocks.size(); ++i) {
        const auto [x, y] = shape->points[i];
        getCell(x, y)->shape = shape;
        getCell(x, y)->joinable = blocks[i];
        // Has to come before place and fall, which both head for the assigned cell.
        blocks[i]->assignGridPosition(Vec2(x, y));
        if (!animate) {
            motion::place(blocks[i]);
            continue;
        }
        const engine::ColorRgb streak = lighter(shape->color.color, 50);
        seconds = std::max(seconds, motion::fall(blocks[i], streak, body.get(x - 1, y), body.get(x + 1, y)));
    }
    return seconds;
}

// Colours

void GridLayer::forEachTile(const std::function<void(Block*, int)>& visit) const {
    if (!getGrid()) return;
    for (const view::GridCell& cell : getGrid()->getCells()) {
        if (cell.gridJoinable) visit(cell.gridJoinable, cell.y);
    }
}

void GridLayer::setNightMode(bool on) {
    // Goes first, since the palette used below depends on it.
    nightModeEnabled_ = on;
    counter_.setColor(getPalette().score);
    if (page_) motion::tint(page_, 0.5f, getBgColor());
    forEachTile([this](Block* tile, int) { motion::tint(tile, 0.5f, getPalette().tile); });
    tintWaitingShapes(getPalette().waitingLighterBy);
}

// Starts from the shape's own colour, not from the one on show, so repeated calls don't add up and
// 0 brings back the plain felt.
void GridLayer::tintWaitingShapes(int lighterBy) {
    for (const model::Shape* waiting : quilt_->getTopShapes()) {
        const view::Shape* shape = getViewShape(waiting);
        if (!shape) continue;
        for (Block* block : getJoinablesForShape(shape))
            motion::tint(block, 0.25f, lighter(shape->color.color, lighterBy));
    }
}

void GridLayer::setBoardEffectOffset(const Vec2& offset) {
    // True just once, when a vertical pull ends. Leaning sideways colours no tiles, so it needs no
    // reset.
    const bool springsBack = std::exchange(boardEffectOffset_, offset).y != 0 && offset.y == 0;
    if (springsBack) resetGridBlocksColor();
}

void GridLayer::resetGridBlocksColor() {
    forEachTile([this](Block* tile, int) { motion::tint(tile, 0.15f, getPalette().tile); });
}

// The further the board is pulled, the further down the columns of the waiting shapes turn red.
void GridLayer::markDropColumns(float pull) {
    const int topTile = getGridSize().y - 2;
    for (const model::Shape* waiting : quilt_->getTopShapes()) {
        for (const IntPoint& point : waiting->points) {
            for (int y = 0; y <= topTile; ++y) {
                // Each row starts 8 units of pull after the one above and needs 32 more to turn
                // fully red. At a pull of 40 the top tile is at 1, the one two rows below at 0.75,
                // and the one five rows below still at 0.
                const float share = std::clamp((pull - 8 * (topTile - y)) / 32, 0.0f, 1.0f);
                Block* tile = getCell(point.x, y)->gridJoinable;
                if (tile) tile->setColor(blend(getPalette().tile, getWarningColor(), share));
            }
        }
    }
}

void GridLayer::showWarning() {
    forEachTile([this](Block* tile, int y) {
        motion::flash(tile, 0.02f * (getGridSize().y - 1 - y), getWarningColor(), getPalette().tile);
    });
}

// Buttons

void GridLayer::setDropEnabled(bool enabled) {
    // The flag holds even without a button, for the input to ask.
    dropEnabled_ = enabled;
    if (dropButton_) dropButton_->setVisible(enabled);
}

void GridLayer::setButtonsVisible(bool visible) {
    for (engine::Node* button : optionalButtons) button->setVisible(visible);
}

}  // namespace fennoway
