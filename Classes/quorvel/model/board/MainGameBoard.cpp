#include "quorvel/model/board/MainGameBoard.h"

#include "common/view/effects/EffectManager.h"
#include "engine/base/Dictionary.h"
#include "engine/base/Random.h"
#include "engine/scene/ParticleEmitter.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/model/events/EventScheduler.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/utils/stringhelper.h"
#include "muvex/view/effects/Particle.h"
#include "quorvel/Play.h"
#include "quorvel/QRVGameplaySession.h"
#include "quorvel/controller/QRVGameplayController.h"
#include "quorvel/controller/steering/BoardManualControl.h"
#include "quorvel/model/QRVGameplayModel.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/model/board/block/DisplayBlock.h"
#include "quorvel/model/modes/GameMode.h"
#include "quorvel/model/solution/BoardSolutionCalculator.h"
#include "quorvel/model/solution/BoardSolutionSummary.h"
#include "quorvel/view/ColorBlindManager.h"
#include "quorvel/view/QRVGameplayScene.h"
#include "quorvel/view/character/BlockSetCharacter.h"
#include "quorvel/view/character/SpeechLabel.h"
#include "quorvel/view/effects/BoardBorderEffect.h"
#include "quorvel/view/effects/BoardExpandEffect.h"
#include "quorvel/view/shapes/BlockShapePreview.h"

#include <algorithm>

namespace quorvel {

using engine::uniformInt;
using engine::Vec2;
using muvex::actionhelper;
using muvex::Assertion;
using muvex::EventDispatcher;
using muvex::nodehelper;
using GameOverReason = QRVGameplayController::GameOverReason;

namespace {

constexpr int ABOVE_BLOCKS = 100;  // where effects lie

using play::scene;

using play::controller;

Vec2 middleOf(const Vec2& cell) { return (cell + Vec2(0.5f, 0.5f)) * Block::size; }

// Null when the effects haven't been loaded yet.
engine::Sprite* playEffect(common::EffectManager::Name name, const engine::ColorRgb& color) {
    common::Effect* effect =
        QRVGameplaySession::getInstance()->getModel()->getEffectManager()->createEffect(name, true);
    if (!effect) return nullptr;
    effect->getNode()->setColor(color);
    return effect->getNode();
}

void splash(MainGameBoard* board, const Vec2& cell, BlockColor color) {
    auto* effect = playEffect(common::EffectManager::Name::Splash, Block::getColorRGB(color));
    if (!effect) return;
    effect->setPosition(middleOf(cell));
    board->addChild(effect, ABOVE_BLOCKS);
}

void flash(BoardBorderEffect* effect, engine::Ref* object) {
    auto* block = dynamic_cast<DisplayBlock*>(object);
    if (!block || !scene()->isViewEnabled()) return;
    effect->setColor(Block::getColorRGB_4F(block->getColor()));
    effect->start(block->getPositionOnBoard());
}

BoardBorderEffect* newFlash() {
    auto* effect = BoardBorderEffect::create();
    effect->init();
    return effect;
}

}  // namespace

MainGameBoard* MainGameBoard::create(int width, int height) {
    return engine::autoreleased(new MainGameBoard(width, height));
}

MainGameBoard::MainGameBoard(int width, int height) : GameBoard(width, height) {}

MainGameBoard::~MainGameBoard() { EventDispatcher::deleteListeners(this); }

void MainGameBoard::initBoard() {
    spawnFlash_ = newFlash();
    newSetFlash_ = newFlash();
    wallBounceFlash_ = newFlash();
    wallBounceFlash_->setColor({0.1f, 0.1f, 0.1f, 1});
    expandEffect_ = BoardExpandEffect::create();
    expandEffect_->init();
    GameBoard::initBoard();
    factory_ = engine::autoreleased(new BlockSetFactory(this));

    EventDispatcher::registerListener(QrvEvent::ON_SPAWNED, this,
                                      [this](muvex::Event* event) { flash(spawnFlash_, event->getSender()); });
    EventDispatcher::registerListener(QrvEvent::ON_LEVEL_GAMEOVER, this, [this](muvex::Event*) { endDrop(); });
}

void MainGameBoard::transitionGameIn() {
    GameBoard::transitionGameIn();
    if (control_) return;
    setDefaultManualControl();

    using Calculator = BoardSolutionCalculator;
    previewMonitor_ = engine::IntObject::create(0);
    Calculator* calculator = scene()->getCurrentMode()->getSolutionCalculator();
    auto showShape = [](std::vector<BoardSolutionSummary*>& solutions) {
        if (solutions.empty() || solutions[0]->getStates().empty()) return;
        const Points& shape = solutions[0]->getStates().front()->getPositions();
        scene()->getBlockShapePreview()->setSolutionShapePoints(shape, true);
    };
    calculator->registerSolutionMonitor(Calculator::SolutionPrecision::FirstWithinMoveLimit, previewMonitor_, showShape,
                                        Calculator::RegistrationPolicy::Repeating, false);
    calculator->monitor(previewMonitor_, 0);
}

void MainGameBoard::transitionGameOut() {
    GameBoard::transitionGameOut();
    removeCharacter(0, 0.25f);
}

void MainGameBoard::cleanupBoard() {
    GameBoard::cleanupBoard();
    updateEnabled_ = false;
    EventDispatcher::deleteListeners(this);
}

void MainGameBoard::reset() { Assertion::fail(); }

void MainGameBoard::update() {
    if (!updateEnabled_ || !control_) return;
    const engine::RefPtr<BoardControl> alive(control_);
    alive->update();
}

// --- The player's moves ---

bool MainGameBoard::canMoveSideways() {
    return updateEnabled_ && isBoardEnabled() && getCurrentBlockSet() && verifyMovesConstraint();
}

void MainGameBoard::moveLeft() {
    if (!canMoveSideways()) return;
    getCurrentBlockSet()->moveLeft(true);
    if (isPlaying()) EventDispatcher::dispatchEvent(QrvEvent::ON_BOARD_MOVE_BLOCK_LEFT);
}

void MainGameBoard::moveRight() {
    if (!canMoveSideways()) return;
    getCurrentBlockSet()->moveRight(true);
    if (isPlaying()) EventDispatcher::dispatchEvent(QrvEvent::ON_BOARD_MOVE_BLOCK_RIGHT);
}

bool MainGameBoard::canDrop() {
    const BlockSet* set = getCurrentBlockSet();
    return isPlaying() && updateEnabled_ && inputEnabled_ && set && !set->isStopped() && verifyMovesConstraint();
}

void MainGameBoard::dropDown() {
    if (!canDrop() || !beginDrop(BlockDirection::DOWN)) return;

    const BlockSet* set = getCurrentBlockSet();
    const engine::ColorRgbaF color = Block::getColorRGB_4F(set->getBlockSetColor());
    auto* feathers = muvex::Particle::create(0.5f);
    feathers->initWithFile("particles/feathers.plist", true);
    feathers->getEmitter()->settings().startColor = color;
    feathers->getEmitter()->settings().endColor = color;
    const Vec2 middle = BoardMath::getPositionOnBlocks(set->getBlocks(), {0.5f, 0.5f});
    feathers->setPosition(BoardMath::getWorldPositionOfBlockOnBoard(this, middle, {0.5f, 0.5f}));
    scene()->addChild(feathers, ABOVE_BLOCKS);

    EventDispatcher::dispatchEvent(QrvEvent::ON_BOARD_DROP_BLOCK_DOWN);
}

void MainGameBoard::dropUp() {
    if (!canDrop()) return;
    beginDrop(BlockDirection::UP);
    EventDispatcher::dispatchEvent(QrvEvent::ON_BOARD_DROP_BLOCK_UP);
}

bool MainGameBoard::beginDrop(BlockDirection way) {
    BlockSet* set = getCurrentBlockSet();
    if (set->isFalling() || !set->canFall(way)) return false;

    set->beginFall();
    (way == BlockDirection::DOWN ? droppingDown_ : droppingUp_) = true;
    speedMove();
    if (character_) character_->beginBlockDrop();
    EventDispatcher::dispatchEvent(QrvEvent::ON_BLOCK_STARTEDSPEEDMOVE, set);
    return true;
}

void MainGameBoard::endDrop() {
    droppingDown_ = droppingUp_ = false;
    GameBoard::stopSpeedMove();
}

bool MainGameBoard::verifyMovesConstraint() {
    if (moveLimit_ <= 0 || moveCount_ + dropCount_ < moveLimit_) return true;
    controller()->showGameOverLayer(GameOverReason::NoMoves);
    return false;
}

void MainGameBoard::setMoveCounts(int moves, int drops) {
    moveCount_ = moves;
    dropCount_ = drops;
    if (const BlockSet* set = getCurrentBlockSet()) lastCountedPosition_ = set->getPivot();
}

// --- What the moving set reports. The search moves copies on this board: those turn at walls, and that is all ---

void MainGameBoard::movedDown() {
    if (!isPlaying()) return;
    controller()->blockMovedDown();
    movedDownOnce_ = true;
    checkHintBlocks();
    EventDispatcher::dispatchEvent(QrvEvent::ON_BLOCK_MOVED_DOWN);
}

void MainGameBoard::movedLeft() { movedSideways(); }

void MainGameBoard::movedRight() { movedSideways(); }

void MainGameBoard::movedSideways() {
    if (!isPlaying()) return;
    if (movedDownOnce_ && fallInterval_ <= 59) fallCountdown_ = 60;
    if (!isBlockSpeedFalling()) {
        // A set that turns round at the end of a drop comes here too, but that counts as the drop.
        countIfMoved(moveCount_);
        EventDispatcher::dispatchEvent(QrvEvent::ON_BLOCK_MOVED);
    }
    checkHintBlocks();
}

void MainGameBoard::countIfMoved(int& counter) {
    const BlockSet* set = getCurrentBlockSet();
    if (!set || set->getPivot() == lastCountedPosition_) return;
    lastCountedPosition_ = set->getPivot();
    ++counter;
}

void MainGameBoard::speedMove() {
    fallCountdown_ = 1;
    speedMove_ = true;
}

void MainGameBoard::stopSpeedMove() {
    if (!isPlaying()) return;
    const bool wasDropping = droppingDown_ || droppingUp_;
    endDrop();
    if (!wasDropping) return;
    countIfMoved(dropCount_);
    if (character_) character_->endBlockDrop();
    EventDispatcher::dispatchEvent(QrvEvent::ON_BLOCK_STOPPEDSPEEDMOVE, getCurrentBlockSet());
}

void MainGameBoard::checkHintBlocks() {
    const BlockSet* set = getCurrentBlockSet();
    if (!set) return;
    bool shown = false;
    for (const Block* block : set->getBlocks()) {
        BlockGridCell* cell = getBlockCellAt(block->getColumn(), block->getRow());
        if (!cell || !cell->removeCollectible() || shown || uniformInt(0, 1) != 0) continue;
        splash(this, block->getGridPosition(), set->getBlockSetColor());
        shown = true;
    }
}

void MainGameBoard::wallDetected(BlockSet* set, BlockDirection way, bool force) {
    if (!isWallBounceEnabled()) return;
    GameBoard::wallDetected(set, way, force);
    if (!isPlaying()) return;

    const bool right = way == BlockDirection::RIGHT;
    if (auto* effect = playEffect(common::EffectManager::Name::Rotate, Block::getColorRGB(set->getBlockSetColor()))) {
        const engine::Size size = nodehelper::getscaledsize(this);
        effect->setFlippedX(right);
        effect->setPosition(getPosition() + Vec2(size.width * (right ? 0.4f : -0.4f), size.height * 0.4f));
        nodehelper::set(effect)->stw(100);
        scene()->addChild(effect, ABOVE_BLOCKS);
    }
    updateScreenFacingRotation();
    flash(wallBounceFlash_, set->getCenterBlock());
    EventDispatcher::dispatchEvent(QrvEvent::ON_BLOCK_WALL_BOUNCED, set);
    stopSpeedMove();
}

void MainGameBoard::turnAround(BlockSet* set) {
    GameBoard::turnAround(set);
    if (isPlaying()) updateScreenFacingRotation();
}

void MainGameBoard::updateScreenFacingRotation() {
    if (!scene()->isViewEnabled()) return;
    const BlockDirection direction = getBlockSetDirection();
    bool turns = false;
    switch (direction) {
        case BlockDirection::UP:
            turns = scene()->rotateUp();
            break;
        case BlockDirection::DOWN:
            turns = scene()->rotateDown();
            break;
        case BlockDirection::RIGHT:
            turns = scene()->rotateRight();
            break;
        case BlockDirection::LEFT:
            turns = scene()->rotateLeft();
            break;
        case BlockDirection::NONE:
            return;
    }
    if (!turns) return;
    EventDispatcher::dispatchEvent(QrvEvent::ON_BOARD_ROTATION_START,
                                   engine::IntObject::create(static_cast<int>(direction)));
}

void MainGameBoard::nonRegularBlockCollisionDetected(BlockSet* set, BlockDirection, BlockType type,
                                                     const BlockList& blocks) {
    if (!isPlaying()) return;
    if (character_) character_->eatWrongBlock();
    if (!blocks.empty() && type != BlockType::Spike) {
        set->setColor(blocks[0]->getColor());
        if (character_) character_->refreshColor();
        for (Block* block : blocks) {
            DisplayBlock::joinBlock(block, set->getBlocks(), true);
            block->setParentBlockSet(set);
            set->getBlocks().push_back(block);
        }
        if (character_) character_->recalculateTargetBlock();
    }
    controller()->showGameOverLayer(type == BlockType::Spike ? GameOverReason::Spikes : GameOverReason::WrongColor);
}

void MainGameBoard::pickedUpHoveringBlock() {
    if (!isPlaying()) return;
    BlockSet* set = getCurrentBlockSet();
    const BlockColor color = set->getBlockSetColor();
    auto& loose = scene()->getCurrentMode()->getSpawnedBlocks();
    const Block* first = nullptr;
    for (Block* block : set->getBlocks()) {
        if (loose.eraseObject(block) && !first) first = block;
        if (block->getColor() == BlockColor::LightGray) block->setColor(color, true);
    }
    if (character_) character_->eatBlock();
    if (first) splash(this, first->getGridPosition(), color);
    EventDispatcher::dispatchEvent(QrvEvent::ON_BLOCK_PICKEDUP);
}

void MainGameBoard::blockStopped(BlockSet* set) {
    if (set != getCurrentBlockSet()) return;
    stopSpeedMove();
    set->deparentBlocks();
    controller()->blockStopped();
    GameBoard::blockStopped(set);
    if (scene()->isViewEnabled()) expandEffect_->setColor(Block::getColorRGB(set->getBlockSetColor()));
}

void MainGameBoard::ringsFormed(const std::vector<int>& radii) {
    for (int radius : radii) controller()->blockRingFormed(radius);
}

void MainGameBoard::gameOver() {
    if (isPlaying()) updateEnabled_ = false;
}

BlockColor MainGameBoard::currentColor() const {
    return getCurrentBlockSet() ? getCurrentBlockSet()->getBlockSetColor() : BlockColor::None;
}

// --- Block sets ---

bool MainGameBoard::generateNewBlockSet() {
    BlockSet* set = factory_->shift();
    if (!set) return false;
    setCurrentBlockSet(set);
    for (Block* block : set->getBlocks()) {
        auto* display = dynamic_cast<DisplayBlock*>(block);
        if (display && Assertion::make(!display->hasParent())) display->addSelf(this, !getIsTransitionedIn());
    }
    createCharacter();
    singleBlockSet_ = set->getBlocks().size() < 2;

    if (!set->enter()) return false;

    flash(newSetFlash_, set->getCenterBlock());
    lastCountedPosition_ = set->getPivot();
    stopSpeedMove();
    updateScreenFacingRotation();
    for (Block* block : set->getBlocks()) {
        auto* display = dynamic_cast<DisplayBlock*>(block);
        if (!display) continue;
        const Vec2 place = display->getPositionOnBoard();
        display->setPosition(place - BoardMath::rotateTo(set->getDirection(), {100, 0}));
        display->moveToPosition(0.5f, place, engine::EaseType::SineOut);
    }
    muvex::EventScheduler::scheduleFunction([this] { inputEnabled_ = true; }, 0.5f, this);
    EventDispatcher::dispatchEvent(QrvEvent::ON_BLOCKSET_GENERATED, set);
    return true;
}

void MainGameBoard::setBlockSetState(BlockSetState* state) {
    state->restore();
    if (state->getBlockSet() == getCurrentBlockSet()) return;
    if (BlockSet* old = getCurrentBlockSet()) removeBlocks(old->getBlocks());
    setCurrentBlockSet(state->getBlockSet());
}

Vec2 MainGameBoard::getTransformedPos(const Vec2& cell) const {
    return getMath().transformTo(getBlockSetDirection(), cell);
}

void MainGameBoard::removeAllSpawnedBlocks() {
    BlockList loose;
    for (const auto& block : getBlocks()) {
        if (!block->isCenterOrGray() && block->isStopped()) loose.push_back(block);
    }
    for (Block* block : loose) removeBlock(block);
}

// --- Cells that the level wants filled ---

void MainGameBoard::addCompletionBlock(int x, int y, BlockColor) {
    completionCells_.emplace_back(static_cast<float>(x), static_cast<float>(y));
}

bool MainGameBoard::isGameComplete() const {
    return std::all_of(completionCells_.begin(), completionCells_.end(), [this](const Vec2& cell) {
        return getBlockInRange(static_cast<int>(cell.x), static_cast<int>(cell.y)) != nullptr;
    });
}

void MainGameBoard::flickerBadBlocks() {
    for (const auto& block : getBlocks()) {
        auto* display = dynamic_cast<DisplayBlock*>(block.get());
        const bool wanted = std::find(completionCells_.begin(), completionCells_.end(), block->getGridPosition()) !=
                            completionCells_.end();
        if (display && !wanted && !block->isCenterOrGray()) display->blink(3, 30);
    }
}

std::vector<engine::Sprite*> MainGameBoard::getSpikeBlockSprites() const {
    std::vector<engine::Sprite*> sprites;
    for (const auto& spike : getSpikeBlocks()) {
        sprites.push_back(getBlockCellAt(spike->getColumn(), spike->getRow())->getSprite());
    }
    return sprites;
}

// --- Who steers ---

void MainGameBoard::setControl(BoardControl* control) {
    // The old one often is in the middle of its update.
    if (control_) engine::keepForFrame(control_);
    control_ = control;
    if (control) control->setBoard(this);
}

void MainGameBoard::setDefaultManualControl() { setControl(BoardManualControl::create()); }

// --- What is seen ---

void MainGameBoard::createCharacter() {
    removeCharacter(0, 0.25f);
    character_ = engine::autoreleased(new BlockSetCharacter);
    character_->setAllowDynamicEntries(true);
    character_->init(true, controller()->getCharacterDefinition());

    const BlockSet* set = getCurrentBlockSet();
    if (!set || set->getBlocks().empty()) return;
    Block* last = set->getBlocks().back();
    for (Block* block : set->getBlocks()) {
        if (auto* display = dynamic_cast<DisplayBlock*>(block)) {
            display->getTopSprite()->setLocalZOrder(block == last ? 2 : 1);
        }
    }
    character_->setBlock(last);
    character_->scheduleBoredAnimationWhenIdle();
    character_->setRotation(set->getDirection());
}

void MainGameBoard::removeCharacter(float delay, float seconds) {
    if (!character_) return;
    character_->removeSelf(delay, seconds);
    character_.reset();
}

void MainGameBoard::displayMessageOverhead(const std::string&) {
    const BlockSet* set = getCurrentBlockSet();
    if (!set) return;
    if (singleBlockSet_ && set->getBlocks().size() >= 2) return displayHelloMessageOverhead("");

    const engine::Rect box = BoardMath::getWorldRectOfBlocksOnBoard(this, set->getBlocks());
    const Vec2 above(box.getMidX(), box.getMaxY() + 20);
    auto* heart = muvex::spritehelper::newsprite("heartEffect.png")->getsprite();
    nodehelper::set(heart)
        ->stw(static_cast<float>(uniformInt(5, 10)))
        ->rot(engine::uniformFloat(-30, 30))
        ->pos(above)
        ->zorder(0)
        ->add(scene());

    auto burst = [heart] {
        auto* effect = playEffect(common::EffectManager::Name::Splash, {0xF5, 0xA0, 0xAC});
        if (!effect) return;
        nodehelper::set(effect)->stw(100)->pos(heart->getPosition())->zorder(0)->add(scene());
    };
    auto* action = actionhelper::newaction()->sequence()->spawn();
    action->blink(0.5f, 30)->easesineout();
    action->scaleby(0.5f, 2)->easecubicout();
    action->moveby(0.75f, Vec2(0, 30))->easecubicout();
    action->end()->fadeout(0.1f)->func(burst)->removeself()->end()->run(heart);
}

void MainGameBoard::displayHelloMessageOverhead(const std::string& text) {
    singleBlockSet_ = false;
    const engine::RefPtr<MainGameBoard> alive(this);
    actionhelper::newaction()
        ->sequence()
        ->delay(0.75f)
        ->func([alive, text] { alive->sayHello(text); })
        ->end()
        ->run(scene());
}

void MainGameBoard::sayHello(std::string text) {
    if (!character_ || getBlockSetDirection() == BlockDirection::NONE) return;
    muvex::audiohelper::play("audio/hi" + std::to_string(uniformInt(1, 3)) + ".mp3", false, true)->volume(0.5f);
    if (text.empty()) text = muvex::stringhelper::get("talk", uniformInt(0, 1) ? "hi" : "hello");

    const engine::Rect box = BoardMath::getWorldRectOfBlocksOnBoard(this, getCurrentBlockSet()->getBlocks());
    auto* label = SpeechLabel::create(text);
    const float scale = label->getScale();
    nodehelper::set(label)->pos({box.getMidX(), box.getMaxY() + 35})->scale(0)->zorder(0)->add(scene());

    auto* action = actionhelper::newaction()->sequence();
    action->spawn()->scaleto(0.2f, scale)->easebackout()->moveby(0.2f, Vec2(0, 10))->end();
    action->delay(1);
    action->spawn()->scaleto(0.2f, 0)->easebackin()->moveby(0.2f, Vec2(0, -10))->easesineout()->end();
    action->removeself()->end()->run(label);
}

engine::Size MainGameBoard::getVisibleBlocksContentSize() const {
    return getContentSize() - engine::Size(2 * Block::size, 2 * Block::size);
}

ColorBlindManager* MainGameBoard::getColorBlindManager() {
    if (!colorBlindManager_) {
        colorBlindManager_ = ColorBlindManager::create();
        colorBlindManager_->init();
    }
    return colorBlindManager_;
}

void MainGameBoard::refreshColorBlindMode() {
    for (const auto& block : getBlocks()) {
        if (auto* display = dynamic_cast<DisplayBlock*>(block.get())) display->refreshColorBlindMode();
    }
}

}  // namespace quorvel
