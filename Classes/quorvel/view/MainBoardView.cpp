/*
 * Shows what happens on the playing board. Some effects start from events that listen() subscribes
 * to, others from direct calls through the BoardView interface. Flashes and splashes take their
 * colour from the block or set concerned; effects that belong to a cell become children of the
 * board, the others children of the scene. character_ is the bird and may be missing at any time,
 * so the methods that use it check first. The shapes to build are passed straight to the scene's
 * preview.
 */
#include "quorvel/view/MainBoardView.h"

#include "common/view/effects/EffectManager.h"
#include "engine/base/Random.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/model/events/ListenAs.h"
#include "muvex/utils/TimerUtils.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "quorvel/model/QRVGameplayModel.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/board/block/DisplayBlock.h"
#include "quorvel/view/ColorBlindManager.h"
#include "quorvel/view/QRVGameplayScene.h"
#include "quorvel/view/Running.h"
#include "quorvel/view/character/BlockSetCharacter.h"
#include "quorvel/view/character/SpeechLabel.h"
#include "quorvel/view/effects/BoardBorderEffect.h"
#include "quorvel/view/effects/BoardExpandEffect.h"
#include "quorvel/view/effects/WinEffect.h"
#include "quorvel/view/flow/ChosenCharacter.h"
#include "quorvel/view/shapes/BlockShapePreview.h"

namespace quorvel {

using engine::uniformInt;
using engine::Vec2;
using muvex::actionhelper;
using muvex::EventDispatcher;
using muvex::nodehelper;

namespace {

constexpr int ABOVE_BLOCKS = 100;         // where effects lie
constexpr float BEFORE_GREETING = 0.75f;  // seconds, while the board turns
constexpr float GREETING = 1.4f;

BlockShapePreview* shapePreview() { return running::scene()->getBlockShapePreview(); }

// Null when the effects haven't been loaded yet.
engine::Sprite* playEffect(common::EffectManager::Name name, const engine::ColorRgb& color) {
    common::Effect* effect = running::model()->getEffectManager()->createEffect(name, true);
    if (!effect) return nullptr;
    effect->getNode()->setColor(color);
    return effect->getNode();
}

// Does nothing for an object that isn't a block, null included. The array that ON_SPAWNED carries
// for a whole shape therefore gives no flash.
void flash(BoardBorderEffect* effect, engine::Ref* object) {
    auto* block = dynamic_cast<DisplayBlock*>(object);
    if (!block || !running::scene()->isViewEnabled()) return;
    effect->setColor(Block::getColorRGB_4F(block->getColor()));
    effect->start(block->getPositionOnBoard());
}

BoardBorderEffect* newFlash() {
    auto* effect = BoardBorderEffect::create();
    effect->init();
    return effect;
}

}  // namespace

// The view comes back autoreleased, so the caller has to take a reference to keep it.
MainBoardView* MainBoardView::create(MainGameBoard* board) {
    auto* view = engine::autoreleased(new MainBoardView(board));
    view->listen();
    return view;
}

MainBoardView::MainBoardView(MainGameBoard* board)
    : board_(board),
      spawnFlash_(newFlash()),
      newSetFlash_(newFlash()),
      wallBounceFlash_(newFlash()),
      expandEffect_(BoardExpandEffect::create()) {
    wallBounceFlash_->setColor({0.1f, 0.1f, 0.1f, 1});
    expandEffect_->init();
}

// The listeners capture a plain pointer to this view and must not outlive it. Clearing them here
// covers a view that was never stopped.
MainBoardView::~MainBoardView() { EventDispatcher::deleteListeners(this); }

void MainBoardView::stop() { EventDispatcher::deleteListeners(this); }

// All are registered under this view as owner, which is how deleteListeners(this) finds them
// again.
void MainBoardView::listen() {
    const muvex::ListenAs on{this};
    on(QrvEvent::ON_SPAWNED, [this](muvex::Event* event) { flash(spawnFlash_, event->getSender()); });
    on(QrvEvent::ON_BLOCKSET_GENERATED, [this] {
        // The set is looked up when the event arrives, since the board may have none or a
        // different one by then.
        if (const BlockSet* set = board_->getCurrentBlockSet()) flash(newSetFlash_, set->getCenterBlock());
    });
    on(QrvEvent::ON_BLOCK_STARTEDSPEEDMOVE, [this] {
        if (character_) character_->beginBlockDrop();
    });
    on(QrvEvent::ON_BLOCK_STOPPEDSPEEDMOVE, [this] {
        if (character_) character_->endBlockDrop();
    });
    on(QrvEvent::ON_BOARD_DROP_BLOCK_DOWN, [this] { showFeathers(); });
}

// --- The board ---

bool MainBoardView::turnToFace(BlockDirection direction) {
    QRVGameplayScene* scene = running::scene();
    if (!scene->isViewEnabled()) return false;
    switch (direction) {
        case BlockDirection::UP:
            return scene->rotateUp();
        case BlockDirection::DOWN:
            return scene->rotateDown();
        case BlockDirection::RIGHT:
            return scene->rotateRight();
        case BlockDirection::LEFT:
            return scene->rotateLeft();
        case BlockDirection::NONE:
            break;
    }
    return false;
}

void MainBoardView::showFeathers() {
    const BlockSet* set = board_->getCurrentBlockSet();
    // A set that has already stopped loses no feathers.
    if (!set || set->isStopped()) return;
    engine::Node* feathers = BlockSetCharacter::createFeathers(set->getBlockSetColor());
    const Vec2 middle = BoardMath::getPositionOnBlocks(set->getBlocks(), {0.5f, 0.5f});
    // The feathers hang on the scene and not on the board, so the middle of the set is converted
    // to world coordinates.
    feathers->setPosition(BoardMath::getWorldPositionOfBlockOnBoard(board_, middle, {0.5f, 0.5f}));
    running::scene()->addChild(feathers, ABOVE_BLOCKS);
}

// Needs a set, which is used unchecked. The flash depends on the view being enabled, but the swirl
// is shown either way.
void MainBoardView::showWallBounce(const BlockSet* set, BlockDirection way) {
    flash(wallBounceFlash_, set->getCenterBlock());
    auto* swirl = playEffect(common::EffectManager::Name::Rotate, Block::getColorRGB(set->getBlockSetColor()));
    if (!swirl) return;
    const bool right = way == BlockDirection::RIGHT;
    const engine::Size size = nodehelper::getscaledsize(board_);
    swirl->setFlippedX(right);
    // Measured from the board's position: on a board 500 wide and 600 high, the swirl lies 200 to
    // the right or left and 240 up.
    swirl->setPosition(board_->getPosition() + Vec2(size.width * (right ? 0.4f : -0.4f), size.height * 0.4f));
    nodehelper::set(swirl)->stw(100);
    running::scene()->addChild(swirl, ABOVE_BLOCKS);
}

void MainBoardView::showSplash(const Vec2& cell, BlockColor color) {
    auto* splash = playEffect(common::EffectManager::Name::Splash, Block::getColorRGB(color));
    if (!splash) return;
    // No conversion to world coordinates is needed, since the splash becomes a child of the board.
    splash->setPosition(Block::middleOf(cell));
    board_->addChild(splash, ABOVE_BLOCKS);
}

// Unlike the splash, the burst has to wait. It is added at once but hidden, and a sequence on the
// node shows it after the delay, plays its animation and removes it.
void MainBoardView::showBurst(const Vec2& cell, BlockColor color, float delay) {
    common::Effect* burst =
        running::model()->getEffectManager()->createEffect(common::EffectManager::Name::Cloud, false);
    if (!burst) return;
    engine::Sprite* node = burst->getNode();
    node->setColor(Block::getColorRGB(color));
    node->setVisible(false);
    node->setPosition(Block::middleOf(cell));
    board_->addChild(node, ABOVE_BLOCKS);
    auto* action = actionhelper::newaction()->sequence()->delay(delay)->show();
    action->animate(burst->getAnimation())->removeself()->end()->run(node);
}

// The bird reacts at once; the delay and the pause apply to the win effect alone.
void MainBoardView::celebrate(const BlockSet* set, float delay, float pause) {
    if (character_) character_->eatCorrectBlock();
    WinEffect::show(set->getBlocks(), set->getDirection(), delay, pause);
}

void MainBoardView::showStopped(const BlockSet* set) {
    if (running::scene()->isViewEnabled()) expandEffect_->setColor(Block::getColorRGB(set->getBlockSetColor()));
}

// Made at the first request and then kept, so a colour has the same shape for as long as this view
// lives.
ColorBlindManager* MainBoardView::getColorBlindManager() {
    if (!colorBlindManager_) {
        colorBlindManager_ = ColorBlindManager::create();
        colorBlindManager_->init();
    }
    return colorBlindManager_;
}

// --- The bird ---

void MainBoardView::createCharacter() {
    // The old bird goes first, as character_ is about to be overwritten and could no longer be
    // told to leave.
    removeCharacter(0, 0.25f);
    character_ = engine::autoreleased(new BlockSetCharacter);
    character_->setAllowDynamicEntries(true);
    character_->init(true, flow::chosenCharacter()->getCharacterDefinition());

    const BlockSet* set = board_->getCurrentBlockSet();
    // Without blocks the new bird stays in character_, but it sits on no block and gets no
    // rotation.
    if (!set || set->getBlocks().empty()) return;
    Block* last = set->getBlocks().back();
    for (Block* block : set->getBlocks()) {
        if (auto* display = dynamic_cast<DisplayBlock*>(block)) {
            // The bird sits on the last block, whose top sprite is raised above those of the
            // others.
            display->getTopSprite()->setLocalZOrder(block == last ? 2 : 1);
        }
    }
    character_->setBlock(last);
    character_->scheduleBoredAnimationWhenIdle();
    character_->setRotation(set->getDirection());
}

// The reference is dropped at once, even if the bird takes a while to disappear. Calls that arrive
// meanwhile find no bird, and a new one can be created straight away.
void MainBoardView::removeCharacter(float delay, float seconds) {
    if (!character_) return;
    character_->removeSelf(delay, seconds);
    character_.reset();
}

void MainBoardView::showBlockEaten() {
    if (character_) character_->eatBlock();
}

void MainBoardView::showWrongBlockEaten() {
    if (character_) character_->eatWrongBlock();
}

void MainBoardView::showSetRecolored() {
    if (!character_) return;
    character_->refreshColor();
    character_->recalculateTargetBlock();
}

// There must be a current set, as it is used unchecked. The heart starts 20 above the top of the
// box round its blocks.
void MainBoardView::showHeart() {
    const BlockSet* set = board_->getCurrentBlockSet();
    const engine::Rect box = BoardMath::getWorldRectOfBlocksOnBoard(board_, set->getBlocks());
    const Vec2 above(box.getMidX(), box.getMaxY() + 20);
    auto* heart = muvex::spritehelper::newsprite("heartEffect.png")->getsprite();
    nodehelper::set(heart)
        ->stw(static_cast<float>(uniformInt(5, 10)))
        ->rot(engine::uniformFloat(-30, 30))
        ->pos(above)
        ->zorder(0)
        ->add(running::scene());

    // Runs as a step of the heart's own action, before the heart is removed, so the plain pointer
    // still holds. The position is read only then, which puts the splash where the heart has risen
    // to.
    auto burst = [heart] {
        auto* effect = playEffect(common::EffectManager::Name::Splash, {0xF5, 0xA0, 0xAC});
        if (!effect) return;
        nodehelper::set(effect)->stw(100)->pos(heart->getPosition())->zorder(0)->add(running::scene());
    };
    // Blinking, growing and rising run together, the longest for 0.75 seconds. With the fade of
    // 0.1 the splash comes after about 0.85 seconds, and then the heart is removed.
    auto* action = actionhelper::newaction()->sequence()->spawn();
    action->blink(0.5f, 30)->easesineout();
    action->scaleby(0.5f, 2)->easecubicout();
    action->moveby(0.75f, Vec2(0, 30))->easecubicout();
    action->end()->fadeout(0.1f)->func(burst)->removeself()->end()->run(heart);
}

void MainBoardView::sayHello(const std::string& text) {
    // Holding the board keeps this view alive too, because the board keeps the view; the lambda
    // needs both after the delay.
    const auto greet = [this, alive = engine::RefPtr(board_), text] { showGreeting(text); };
    actionhelper::newaction()->sequence()->delay(BEFORE_GREETING)->func(greet)->end()->run(running::scene());
    // Covers the wait and the greeting: 0.75 + 1.4 seconds, so a call at 10000 ms sets the end to
    // about 12150.
    greetingEnds_ = muvex::timehelper::getActiveMillis() + static_cast<int64_t>(1000 * (BEFORE_GREETING + GREETING));
}

// Never negative. With an end of 12150 and a clock at 11000 it gives 1.15; before the first
// greeting the end is 0 and so is the result.
float MainBoardView::getSecondsOfGreeting() const {
    const int64_t left = greetingEnds_ - muvex::timehelper::getActiveMillis();
    return left > 0 ? static_cast<float>(left) / 1000 : 0;
}

// The preview swells and shrinks back within 0.3 seconds, and the blocks hop after 0.55, so the
// two movements don't overlap.
void MainBoardView::introduce() {
    auto* goal = actionhelper::newaction()->sequence()->scaleto(0.15f, 1.15f)->easesineout()->scaleto(0.15f, 1);
    goal->easesinein()->end()->run(shapePreview());
    const auto hop = [alive = engine::RefPtr(board_)] { running::scene()->nudgeBlocks({0, 5.3f}, 0.12f); };
    actionhelper::newaction()->sequence()->delay(0.55f)->func(hop)->end()->run(running::scene());
}

void MainBoardView::showGreeting(std::string text) {
    // Checked now and not in sayHello(), since the bird may have gone or the set lost its
    // direction during the wait.
    if (!character_ || board_->getBlockSetDirection() == BlockDirection::NONE) return;
    muvex::audiohelper::play("audio/hi" + std::to_string(uniformInt(1, 3)) + ".mp3", false, true)->volume(0.5f);
    // An empty text asks for a random greeting, which is why the parameter is a copy that can be
    // changed.
    if (text.empty()) text = SpeechLabel::getRandomGreeting();

    const engine::Rect box = BoardMath::getWorldRectOfBlocksOnBoard(board_, board_->getCurrentBlockSet()->getBlocks());
    auto* label = SpeechLabel::create(text);

    nodehelper::set(label)->pos({box.getMidX(), box.getMaxY() + 35})->zorder(0)->add(running::scene());
    label->popUp(1);
}

// --- The shapes to build ---

void MainBoardView::showShape(int stage, const Points& shape, BlockColor color) {
    // The stage serves as the id of the shape in the preview; removeShape() needs the same number
    // to take it away.
    shapePreview()->setShape(stage, shape, color);
}

// The old shapes must go before the new one is set, or it would be removed with them. The rotation
// is refreshed last, once the preview has its final content.
void MainBoardView::showOnlyShape(int stage, const Points& shape, BlockColor color, bool ofSolution) {
    removeAllShapes();
    showShape(stage, shape, color);
    if (ofSolution) shapePreview()->setSolutionShapePoints(shape, false);
    shapePreview()->refreshRotationState(false);
}

void MainBoardView::showShapeOfSolution(const Points& shape) { shapePreview()->setSolutionShapePoints(shape, true); }

void MainBoardView::removeShape(int stage) { shapePreview()->removeById(stage); }

void MainBoardView::removeAllShapes() { shapePreview()->removeAll(); }

}  // namespace quorvel
