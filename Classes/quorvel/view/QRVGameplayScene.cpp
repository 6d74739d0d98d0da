/*
 * Runs the screen on which a level is played: it lays out panel, preview and board, moves them
 * each frame and keeps the current board and mode. bootstrap() builds the lasting parts once and
 * then listens for level events. Each level passes through setGameMode(), initMainGameBoard() and,
 * at its end, reset(). In between, update() lets the mode advance and then eases board and blocks
 * towards targets held in public fields such as boardLean and blockLean. Turns of the board run as
 * tagged actions, with targetRotation_ as the record of where the board is heading.
 */
#include "quorvel/view/QRVGameplayScene.h"

#include "common/view/screens/Backdrops.h"
#include "engine/app/Director.h"
#include "engine/scene/Label.h"
#include "muvex/model/actions/GameActionManager.h"
#include "muvex/model/core/vars/Generator.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/model/events/EventScheduler.h"
#include "muvex/model/events/ListenAs.h"
#include "muvex/model/state/GameplaySession.h"
#include "muvex/utils/MathUtils.h"
#include "muvex/utils/persistencehelper.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/view/effects/MessageEffectWidget.h"
#include "quorvel/model/QRVGameplayModel.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/model/Running.h"
#include "quorvel/model/board/BoardMath.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/board/block/DisplayBlock.h"
#include "quorvel/model/color/ColorPaletteManager.h"
#include "quorvel/model/levels/BoardGameLevelDefinition.h"
#include "quorvel/model/modes/MissionGameMode.h"
#include "quorvel/model/progress/AppSession.h"
#include "quorvel/view/character/CharacterMessageBubble.h"
#include "quorvel/view/character/HandFollowAction.h"
#include "quorvel/view/effects/HorizontalMovementArrowFeedback.h"
#include "quorvel/view/flow/BoxFlow.h"
#include "quorvel/view/flow/LevelWishes.h"
#include "quorvel/view/flow/ScreenFlow.h"
#include "quorvel/view/hud/UiPanel.h"
#include "quorvel/view/notifications/NotificationPanel.h"
#include "quorvel/view/shapes/BlockShapePreview.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace quorvel {

using engine::Size;
using engine::Vec2;
using muvex::actionhelper;
using muvex::EventDispatcher;
using muvex::nodehelper;

namespace {

constexpr float QUARTER_TURN = std::numbers::pi_v<float> / 2;
// Run on the board, while the drop-in action runs on the scene. The tags let a new action of a
// kind stop the earlier one.
constexpr int TURN_TAG = 13;
constexpr int DROP_IN_TAG = 14;
constexpr float BANNER_HEIGHT = 50;
constexpr float DROP_IN = 100;  // units that a new board comes down
constexpr int PREVIEW_Z_ORDER = 5;
constexpr int BELOW_CELLS = -3;  // on the board

// Colours of the background on which a shape of that colour would be hard to see.
const std::set<BackgroundColor>& clashingBackgrounds(BlockColor color) {
    using enum BackgroundColor;
    // Keyed by the colour of the blocks. A level with green and red stages, for example, excludes
    // Mauve and Brick, the second of them named by both entries.
    static const std::map<BlockColor, std::set<BackgroundColor>> clashes = {
        {BlockColor::Green, {Mauve, Brick}},
        {BlockColor::Red, {Brick}},
        {BlockColor::Yellow, {Sky, Salmon, Green, Teal}},
        {BlockColor::Blue, {Blue}},
        {BlockColor::Orange, {Coral, Rose, Brick}},
        {BlockColor::Cyan, {Sky, Blue}},
    };
    // Static because the function returns a reference, which must outlive the call for colours
    // without an entry as well.
    static const std::set<BackgroundColor> none;
    const auto found = clashes.find(color);
    return found == clashes.end() ? none : found->second;
}

}  // namespace

QRVGameplayScene::QRVGameplayScene() = default;

QRVGameplayScene::~QRVGameplayScene() {
    EventDispatcher::deleteListeners(this);
    // backKey_ is only set by init(), so it is still null in a scene that was never initialised.
    if (backKey_) unregisterListener(backKey_);
}

// The order matters: placePreview() reads the preview's size and moves the hint button, so both
// must exist by then. The listeners come last because their callbacks use the panel, the buttons
// and the bubble without null checks.
void QRVGameplayScene::bootstrap() {
    preview_ = engine::autoreleased(new BlockShapePreview);
    preview_->init();
    // A square that follows the longer side of the screen: at 320 by 568 units it measures about
    // 96.6.
    const float side = 0.17f * std::max(nodehelper::vs.width, nodehelper::vs.height);
    preview_->setContentSize({side, side});
    preview_->setBackgroundColor(engine::rgb(ColorPaletteManager::backgroundDarkColor));

    buildPanel();
    placePreview();
    bubble_ = engine::autoreleased(new CharacterMessageBubble);
    bubble_->setTypingAnimationEnabled(true);
    bubble_->init();
    init();
    // Stays hidden until initMainGameBoard() brings a board and plays the preview's entrance.
    preview_->setVisible(false);
    // Scheduled, not called directly, because setBackground() requires a parent and nothing in
    // here attaches the scene to one. The set is spelled out to choose the overload that takes
    // exclusions over the one that takes a colour.
    muvex::EventScheduler::scheduleFunction([this] { setBackground(std::set<BackgroundColor>()); }, 0, this);
    listen();
}

bool QRVGameplayScene::isLandscape() { return nodehelper::vs.width > nodehelper::vs.height; }

void QRVGameplayScene::buildPanel() {
    panel_ = engine::autoreleased(new UiPanel);
    panel_->init();

    menuButton_ = muvex::spritehelper::newsprite("hamburgerIcon.png")
                      ->color(ColorPaletteManager::backgroundButtonColor)
                      ->add(panel_)
                      ->posrparent({0, 0.5f})
                      ->stw(30)
                      ->addpos({20, 0})
                      ->name("menuButton")
                      ->get();
    UiPanel::addDiscBehind(menuButton_);
    muvex::buttonhelper::callback([] { flow::boxes()->showPauseLayer(PauseContext::Play); });
    muvex::buttonhelper::set(menuButton_)->callbackOnTouchBegan()->touchareascale(2.5f)->setsimplepopout();

    hintButton_ = createHintButton(false, 50);
    // Starts out invisible; refreshHintButtonVisibility() is called for it once a stage or level
    // is ready. The offset set here is the one that placePreview() shifts further.
    nodehelper::set(hintButton_)->add(panel_)->posrparent({1, 0.5f})->stw(50)->addpos({-30, -20})->visible(false);
    nodehelper::set(panel_)->xr(0)->zorder(PREVIEW_Z_ORDER)->visible(false);  // in front of a board that turns or rises
}

// Three layouts, and in the first two the preview takes the upper right corner, so the hint button
// has to move out of its way. Must run only once per button, since addx and addy shift it from
// where it is.
void QRVGameplayScene::placePreview() {
    const Size screen = nodehelper::vs, size = preview_->getContentSize();
    if (isLandscape()) {
        nodehelper::set(preview_)->posr({1, 1})->addpos(Vec2(size) * -0.7f);
        // Landscape: the button goes below the preview, by the preview's height and ten units
        // more.
        nodehelper::set(hintButton_)->addy(-10 - size.height);
    } else if (screen.height / screen.width < 1.5f) {
        // Squat portrait screens, such as 768 by 1024 with a ratio of 1.33. The preview keeps ten
        // units from both edges, and the button moves left by its width plus the same gap.
        nodehelper::set(preview_)->posr({1, 1})->addpos(Vec2(-10, -10) - Vec2(size) / 2);
        nodehelper::set(hintButton_)->addx(-10 - size.width);
    } else {
        // Tall screens have room above the board, so the preview is centred there and the button
        // keeps its place. At 320 by 568 the shift is 80 − 156.2, or about 76 units down from the
        // top.
        nodehelper::set(preview_)->posr({0.5f, 1})->addy(0.25f * screen.width - 0.275f * screen.height);
    }
}

// The listeners are registered for this scene, and the destructor deletes them by the same
// pointer; the lambdas that capture it rely on that.
void QRVGameplayScene::listen() {
    const muvex::ListenAs on{this};
    const auto setButtonsEnabled = [this](bool enabled) {
        for (const auto& button : {menuButton_, hintButton_}) muvex::buttonhelper::set(button)->setenabled(enabled);
    };
    on(QrvEvent::ON_LEVEL_LOADED, [this, setButtonsEnabled] {
        setButtonsEnabled(true);
        onLevelLoaded();
    });
    on(QrvEvent::ON_LEVEL_UNLOADED, [this] {
        panel_->setPanelVisible(false);
        bubble_->hide();
    });
    on(QrvEvent::ON_LEVEL_COMPLETE, [this, setButtonsEnabled] {
        setButtonsEnabled(false);  // at once, while they still slide away
        panel_->setPanelVisible(false);
    });
    on(QrvEvent::ON_STAGE_INITIALIZED, [this] { refreshHintButtonVisibility(hintButton_); });
    on(QrvEvent::ON_PALETTE_CHANGED, [this] {
        actionhelper::newaction()
            ->tintto(0.5f, running::model()->getColorPaletteManager()->getColor(Palette::Type::Background))
            ->run(this);
    });
    // One step above the preview and the panel, so that neither covers the speech bubble.
    on(QrvEvent::ON_BOARD_INIT, [this] { nodehelper::set(bubble_)->zorder(PREVIEW_Z_ORDER + 1)->tryadd(this); });
    // A sender that isn't a DisplayBlock turns into null here, the same value with which reset()
    // clears the face block.
    on(QrvEvent::ON_CHARACTER_SETFACEBLOCK,
       [this](muvex::Event* event) { bubble_->setFaceBlock(dynamic_cast<DisplayBlock*>(event->getSender())); });
}

bool QRVGameplayScene::init() {
    GameplayScene::init();
    setAnchorPoint({0, 0});
    messageEffects_ = engine::autoreleased(new muvex::MessageEffectWidget("fonts/lg.fnt", this));
    setTouchEnabled(true);
    setAccelerometerEnabled(true);

    backKey_ = engine::KeyListener::create();
    backKey_->onKeyReleased = [](int key, engine::Event* event) {
        if (key != static_cast<int>(engine::KeyCode::Escape)) return;
        // The event is stopped only if a screen made use of the key; otherwise other listeners
        // still get to see it.
        if (flow::screens()->onBackButton()) event->stopPropagation();
    };
    registerListener(backKey_, nullptr);

    const auto sway = [this](float from, float to) {
        return [this, from, to](float progress) { blockSway_.y = std::lerp(from, to, progress); };
    };
    // One breath takes two seconds: 0, 0.5, 0, −0.5 and back to 0. Easing out towards each extreme
    // and in on the way back makes the movement slow at the turning points and quick through the
    // middle, without a jolt where the parts meet. stretchBlocks() adds the value to the finger's
    // pull.
    actionhelper::newaction()
        ->forever()
        ->sequence()
        ->updatefunc(0.5f, sway(0, 0.5f))
        ->easesineout()
        ->updatefunc(0.5f, sway(0.5f, 0))
        ->easesinein()
        ->updatefunc(0.5f, sway(0, -0.5f))
        ->easesineout()
        ->updatefunc(0.5f, sway(-0.5f, 0))
        ->easesinein()
        ->end()
        ->end()
        ->run(this);
    return true;
}

// The band stays when the scene moves aside for a result.
void QRVGameplayScene::createAndLayerToRunningScene() {
    engine::Node* stage = engine::Director::get().getRunningScene();
    stage->addChild(this);
    // Looked up by name, so that a stage which already has the band doesn't get a second one.
    if (!stage->getChildByName("unsafeBand")) common::addUnsafeBand(stage);
}

void QRVGameplayScene::onEnterTransitionDidFinish() {
    GameplayScene::onEnterTransitionDidFinish();
    // Frame updates start only now, so update() doesn't move anything while the transition is
    // still running.
    scheduleUpdate();
}

void QRVGameplayScene::setNotificationPanel(NotificationPanel* panel) { notificationPanel_ = panel; }

// --- Each frame ---

void QRVGameplayScene::update(float dt) {
    if (!mode_ || !board_) return;
    // The mode may end the level from within its own update, and reset() then drops mode_. This
    // reference keeps the object alive until the call has returned, and the board has to be
    // checked again afterwards.
    const engine::RefPtr<GameMode> mode = mode_;
    mode->update(dt);
    if (!board_) return;  // the level has ended

    // Covers a quarter of the remaining way per frame: 40 units off becomes 30, then 22.5. The
    // step doesn't depend on dt, so a higher frame rate makes the board follow faster.
    smoothedBoardPosition_ = smoothedBoardPosition_.lerp(boardCenter + boardLean + Vec2(0, boardRise), 0.25f);
    // The drop is added after the smoothing, since it has an easing of its own that would
    // otherwise be blurred and delayed.
    board_->setPosition(smoothedBoardPosition_ + Vec2(0, boardDrop_));
    stretchBlocks();
    showWays(dt);
}

// Where the set can go, for as long as the player decides it.
void QRVGameplayScene::showWays(float dt) {
    LevelWishes* level = flow::levelWishes();
    const bool shown = board_->isPlaying() && board_->isBoardEnabled() && !isBoardCurrentlyRotating() &&
                       !(level && level->isHandShown());
    // Letting go of the arrows is what hides them; they are made anew when the conditions hold
    // again. A missing LevelWishes counts as no hand being shown.
    if (!shown) return ways_.reset();
    if (!ways_) {
        ways_ = engine::autoreleased(new HorizontalMovementArrowFeedback);
        ways_->init();
        ways_->setGameBoard(board_);
    }
    ways_->update(dt);
}

// Only lasts until the next update(), where showWays() creates the arrows again if they are still
// due.
void QRVGameplayScene::hideWays() { ways_.reset(); }

// The falling set sways a little, grows under the finger and stretches where it is pulled.
void QRVGameplayScene::stretchBlocks() {
    const BlockSet* set = board_->getCurrentBlockSet();
    if (!set) return;
    Vec2 pull;
    // The pull is turned by the set's direction because the blocks are children of a board that
    // may itself be turned. A stopped set gets no pull and settles on its cells.
    if (!set->isStopped()) pull = BoardMath::rotateTo(set->getDirection(), blockLean + blockSway_);
    // blockRecoil counts in cells, while positions on the board are in units.
    const Vec2 recoil = blockRecoil * Block::size;
    const float base = SpriteBatchDisplayBlockNode::SCALE + (touchActive ? 0.04f : 0);
    // The stretch grows with the pull in either sense and is capped: a pull of 3.2 units adds 0.1,
    // and from 6.4 units sideways or 4.8 lengthwise it stays at 0.2 or 0.15.
    const Vec2 scale(base + std::min(std::abs(pull.x) / 32, 0.2f), base + std::min(std::abs(pull.y) / 32, 0.15f));

    for (Block* member : set->getBlocks()) {
        auto* block = dynamic_cast<DisplayBlock*>(member);
        // A block that fades out is left alone, so that its scale and position aren't overwritten
        // here.
        if (!block || block->isFadingOut()) continue;
        engine::Node* sprite = block->getTopSprite();
        sprite->setScale(std::lerp(sprite->getScaleX(), scale.x, 0.1f), std::lerp(sprite->getScaleY(), scale.y, 0.1f));
        // Position closes 60 percent of the gap per frame but scale only 10, so blocks keep up
        // with a move at once and change their shape softly.
        block->setPosition(block->getPosition().lerp(block->getPositionOnBoard() + pull * 1.5f + recoil, 0.6f));
    }
}

void QRVGameplayScene::nudgeBlocks(const Vec2& pull, float seconds) {
    // A real finger has priority, both here and when the delay is over: if a touch has begun
    // meanwhile, letGo leaves the finger's lean as it is.
    if (touchActive) return;
    blockLean = pull;
    const auto letGo = [this] {
        if (!touchActive) blockLean = {};
    };
    actionhelper::newaction()->sequence()->delay(seconds)->func(letGo)->end()->run(this);
}

// --- The level ---

void QRVGameplayScene::setGameMode(GameMode* mode) { mode_ = mode; }

// Expects that reset() has let go of the previous board and that setGameMode() came first, because
// addSpecialCells() takes the level's definition from the mode.
void QRVGameplayScene::initMainGameBoard(MainGameBoard* board) {
    muvex::Assertion::make(!board_);
    board_ = board;
    board->init();
    board->setContentSize(Size(static_cast<float>(board->getWidth()), static_cast<float>(board->getHeight())) *
                          Block::size);
    board->setAnchorPoint({0.5f, 0.5f});
    board->initBoard();
    addSpecialCells();
    showButtons(true);

    const float room = getBoardMaxWidth();
    // Fits the board's width into the room but never enlarges beyond 1.8. A board of 200 units in
    // a room of 320 gets 1.6; one of 150 units would get 2.13 and is held at 1.8.
    board->setScale(std::min(1.8f, room / (Block::size * static_cast<float>(board->getWidth()))));
    boardCenter =
        isLandscape() ? Vec2(engine::Director::get().getWinSize()) * 0.5f : nodehelper::visibler({0.5f, 0.45f});
    targetRotation_ = 0;
    // Set straight to the resting place, or the new board would glide in from where the last one
    // was leaning.
    smoothedBoardPosition_ = boardCenter;
    boardLean = blockLean = blockRecoil = {};
    boardRise = 0;
    boardDrop_ = DROP_IN;
    nodehelper::set(board)->pos(boardCenter)->addy(boardDrop_)->color(engine::ColorRgb::WHITE)->add(this);
    // A drop still running for an earlier board would write to the same boardDrop_.
    stopActionByTag(DROP_IN_TAG);
    // Back-easing carries the progress a little past 1 before it settles. At 1.05, for example,
    // the drop is −5, so the board dips below its place and comes up again.
    actionhelper::newaction()
        ->updatefunc(1.5f, [this](float progress) { boardDrop_ = DROP_IN * (1 - progress); })
        ->easebackout()
        ->tag(DROP_IN_TAG)
        ->run(this);

    nodehelper::set(preview_)->stopallactions()->visible(true)->zorder(PREVIEW_Z_ORDER)->tryadd(this);
    preview_->transitionIn();
}

// Cells that a level takes away, and spikes, which point away from the wall that they stand on.
void QRVGameplayScene::addSpecialCells() {
    const auto* mode = dynamic_cast<MissionGameMode*>(mode_.get());
    BoardGameLevelDefinition* definition = mode ? mode->getDef() : nullptr;
    // Visits every special cell of the definition, or none if the mode isn't a mission or has no
    // definition. Both passes below share it.
    const auto forEachCell = [definition](auto&& visit) {
        if (!definition) return;
        for (const auto& set : definition->getSpecialBlocks()) {
            const bool spike = set->type == BoardGameLevelDefinition::SpecialBlockType::Spike;
            for (const Vec2& cell : set->points) visit(static_cast<int>(cell.x), static_cast<int>(cell.y), spike);
        }
    };

    // All blocks are placed before any sprite is dressed: the second pass needs the sprites from
    // initCellSprites(), and a spike looks for neighbouring walls that may be listed after it.
    forEachCell(
        [this](int x, int y, bool spike) { spike ? board_->addSpikeBlockAt(x, y) : board_->addGrayBlockAt(x, y); });
    board_->getGrid()->initCellSprites(board_);
    forEachCell([this](int x, int y, bool spike) {
        BlockGridCell* cell = board_->getBlockCellAt(x, y);
        engine::Sprite* sprite = cell ? cell->getSprite() : nullptr;
        if (!sprite) return;
        if (!spike) {
            nodehelper::set(sprite)->visible(false)->opacity(0);
            // The sky alone would look like a block of its colour.
            auto* hole = muvex::spritehelper::newsprite("hole.png")->getsprite();
            nodehelper::set(hole)->stw(Block::size)->pos(Block::middleOf(cell->getPosition()))->zorder(BELOW_CELLS);
            nodehelper::helper()->opacity(0)->add(board_);
            // Copies the opacity of the invisible cell sprite, so whatever fades the cell fades
            // the hole too. The sprite is retained because the action may outlive it; the hole is
            // a bare pointer because it runs the action itself, and retaining it would form a
            // cycle.
            const auto fadeWithCell = [hole, hidden = engine::RefPtr(sprite)](float) {
                hole->setOpacity(hidden->getOpacity());
            };
            actionhelper::newaction()->forever()->updatefunc(1, fadeWithCell)->end()->run(hole);
            return;
        }

        const auto isWall = [&](int dx, int dy) { return board_->grayBlockAt(x + dx, y + dy); };
        // The first wall found decides, in the order (0, −1), (0, 1), (1, 0). Angle 0 serves for a
        // wall at (−1, 0) and also for a spike without any wall.
        const float angle = isWall(0, -1) ? 270 : isWall(0, 1) ? 90 : isWall(1, 0) ? 180 : 0;
        // Without the cascade, the spike added as a child below keeps its own opacity when the
        // cell's changes.
        nodehelper::set(sprite)->cascadeOpacity(false)->color(0xEAB9B9);
        muvex::spritehelper::newsprite("spike.png")
            ->add(sprite)
            ->stwparentaware(0.9f * Block::size)
            ->center(sprite)
            ->rot(angle);
    });
}

void QRVGameplayScene::transitionGameOut() {
    engine::Node* shadow = board_ ? board_->getChildByName("boardBgShadow") : nullptr;
    if (shadow) actionhelper::newaction()->sequence()->fadeout(0.25f)->removeself()->end()->run(shadow);
}

// Ends the level for this scene: afterwards update() returns at once and initMainGameBoard() may
// be called again. The arrows go before the board that they were given.
void QRVGameplayScene::reset() {
    showButtons(false);
    bubble_->reset();
    bubble_->setFaceBlock(nullptr);
    preview_->transitionOut();
    preview_->reset();
    ways_.reset();
    board_.reset();
    mode_.reset();
}

void QRVGameplayScene::onLevelLoaded() {
    // Dropped so that the next getTestRandomGenerator() creates a fresh one with the same
    // argument.
    testRandomGenerator_.reset();
    LevelWishes* level = flow::levelWishes();
    if (!level || level->showPanelsWhenLevelLoaded()) panel_->setPanelVisible(true);

    auto* mission = dynamic_cast<MissionGameMode*>(mode_.get());
    std::set<BackgroundColor> excluded;
    if (mission && mission->getDef()) {
        // Collects the clashes of all stages, because the background is chosen once here for the
        // whole level.
        for (const auto& stage : mission->getDef()->getBoardStages()) {
            const auto& clashing = clashingBackgrounds(stage->color);
            excluded.insert(clashing.begin(), clashing.end());
        }
    }
    if (level) level->getExcludedBackgroundColors(excluded);
    setBackground(excluded);

    const bool replay = muvex::persistencehelper::key(AppSession::ReplayHintEnabled)->getbool();
    if (replay && mission && mission->isCurrentStageCollective()) showReplayHintButton();
    refreshHintButtonVisibility(hintButton_);
}

// --- Which side of the board is up ---

float QRVGameplayScene::getBoardFacingRotation(BlockDirection direction) {
    const int turns = BoardMath::getQuarterTurns(direction);
    // Three quarter turns become one backwards, −90 degrees in place of 270, so from the upright
    // position the board takes the short way round.
    return static_cast<float>(turns == 3 ? -1 : turns) * QUARTER_TURN;
}

std::map<BlockDirection, float> QRVGameplayScene::getDefaultFacingRotation() {
    std::map<BlockDirection, float> facings;
    for (BlockDirection direction :
         {BlockDirection::UP, BlockDirection::DOWN, BlockDirection::RIGHT, BlockDirection::LEFT}) {
        facings[direction] = getBoardFacingRotation(direction);
    }
    return facings;
}

bool QRVGameplayScene::rotateLeft() { return rotateTo(getBoardFacingRotation(BlockDirection::LEFT)); }
bool QRVGameplayScene::rotateRight() { return rotateTo(getBoardFacingRotation(BlockDirection::RIGHT)); }
bool QRVGameplayScene::rotateUp() { return rotateTo(getBoardFacingRotation(BlockDirection::UP)); }
bool QRVGameplayScene::rotateDown() { return rotateTo(getBoardFacingRotation(BlockDirection::DOWN)); }

// Compares with the last target, not with the board's present angle. Asking again for a turn under
// way returns false and leaves it running, while a different target replaces it. Equal directions
// give exactly equal floats, as they come from the same calculation.
bool QRVGameplayScene::rotateTo(float radians) {
    const float target = muvex::MathUtils::fromRad(radians);
    if (!viewEnabled_ || !board_ || target == targetRotation_) return false;
    targetRotation_ = target;
    // The event at the end belongs to the stopped sequence, so a turn that is cut short doesn't
    // send ON_BOARD_ROTATION_END.
    board_->stopActionByTag(TURN_TAG);
    actionhelper::newaction()
        ->sequence()
        ->delay(0.05f)
        ->rotateto(1, target)
        ->easeexpout()
        ->func([] { EventDispatcher::dispatchEvent(QrvEvent::ON_BOARD_ROTATION_END); })
        ->end()
        ->tag(TURN_TAG)
        ->run(board_);
    return true;
}

// Sets the angle without an action and sends no event. Without a board only the target is
// remembered, and initMainGameBoard() sets that back to 0.
void QRVGameplayScene::setBoardFacingRotation(BlockDirection direction) {
    targetRotation_ = muvex::MathUtils::fromRad(getBoardFacingRotation(direction));
    if (!board_) return;
    board_->stopActionByTag(TURN_TAG);
    board_->setRotation(targetRotation_);
}

bool QRVGameplayScene::isBoardCurrentlyRotating() const {
    // The cast drops the fraction, so less than one degree from the target already counts as
    // arrived: 0.7 gives 0, but 45.5 gives 45 and means turning.
    return board_ && static_cast<int>(targetRotation_ - board_->getRotation()) % 90 != 0;
}

// --- Moves from the player's fingers ---

void QRVGameplayScene::onBlockMovedLeft(engine::Ref*) {
    if (board_) board_->moveLeft();
}

void QRVGameplayScene::onBlockMovedRight(engine::Ref*) {
    if (board_) board_->moveRight();
}

void QRVGameplayScene::onBlockMovedDown(engine::Ref*) {
    if (board_) board_->dropDown();
}

void QRVGameplayScene::onSwipeDown(engine::Ref* sender) { onBlockMovedDown(sender); }

// --- Around the board ---

void QRVGameplayScene::setUiPanelVisible(bool visible) { panel_->setPanelVisible(visible); }

void QRVGameplayScene::hideEverything() {
    showButtons(false);
    preview_->setVisible(false);
    panel_->setPanelVisible(false);
}

float QRVGameplayScene::getBottomBannerAdHeight() { return BANNER_HEIGHT; }

float QRVGameplayScene::getBoardMaxWidth() const {
    // Landscape screens are limited by their height: 320 units leave 240 for the board. In
    // portrait it may fill the whole width.
    return isLandscape() ? 0.75f * nodehelper::vs.height : nodehelper::vs.width;
}

void QRVGameplayScene::setCharacterMessageBubble(const char* text) { text ? bubble_->show(text, 0) : bubble_->hide(); }

engine::Node* QRVGameplayScene::showHintMessageOverGameBoard(const char* text, float seconds) {
    if (!board_) return nullptr;
    const float boardHeight = nodehelper::height(board_);
    engine::Label* label = muvex::labelhelper::newlabel(16, text)->maxLineWidth(0.8f * nodehelper::vs.width)->get();
    nodehelper::set(label)->anchor({0.5f, 0.5f})->add(this)->pos(boardCenter)->addy(boardHeight / 2);
    // With the preview gone, the text moves up by half of the free strip above a centred board. On
    // a screen of 568 with a board of 400, that is 42 units.
    if (!preview_->isVisible()) nodehelper::set(label)->addy((nodehelper::vs.height - boardHeight) / 4);
    // The board's corners pass below it, as light as the letters.
    const auto wear = [label](int event, const engine::ColorRgb& color) {
        nodehelper::set(label)->registerEventListener(
            event, [label, color](muvex::Event*) { actionhelper::newaction()->tintto(0.1f, color)->run(label); }, true);
    };
    wear(QrvEvent::ON_BOARD_ROTATION_START, engine::rgb(ColorPaletteManager::backgroundDarkColor));
    wear(QrvEvent::ON_BOARD_ROTATION_END, engine::ColorRgb::WHITE);
    if (seconds > 0) {
        actionhelper::newaction()->sequence()->delay(seconds)->fadeout(0.5f)->removeself()->end()->run(label);
    }
    return label;
}

HandFollowAction* QRVGameplayScene::getHandFollowAction() const {
    auto* actions = muvex::GameplaySession::getInstance()->getActionManager();
    // The cast passes null on, so no action under the tag and one of another type both give null.
    return dynamic_cast<HandFollowAction*>(actions->getActionByTag(HandFollowAction::TAG));
}

engine::Node* QRVGameplayScene::getShapeHoldingHand() { return getChildByName("shapeHoldingHand"); }

muvex::random::Generator* QRVGameplayScene::getTestRandomGenerator() {
    if (!testRandomGenerator_) testRandomGenerator_ = muvex::random::Generator::create(200);
    return testRandomGenerator_;
}

}  // namespace quorvel
