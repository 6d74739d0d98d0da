/*
 * Plays the show that follows a finished level and stores its result. init() puts the layer 1.25
 * screen widths to the right, slides the whole scene left until it is in view, saves the grade and
 * steps the shared level id on. From then on actions drive it: the sequence of the bubbles starts
 * the ring and the star card and ends with the rating text, while the card runs its own sequence
 * for the stars. continueLevel() and the back button leave through fadeOutAndCall(), which works
 * once; onExit() puts the scene back when the layer is removed without it.
 */
#include "quorvel/view/screens/GameplayCompleteLayer.h"

#include "engine/base/Random.h"
#include "engine/scene/ProgressTimer.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/utils/stringhelper.h"
#include "muvex/view/effects/Particle.h"
#include "quorvel/model/QRVGameplayModel.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/model/board/block/BlockShapeNode.h"
#include "quorvel/model/color/ColorPaletteManager.h"
#include "quorvel/model/levels/BoardGameLevelDefinition.h"
#include "quorvel/model/levels/GameLevelId.h"
#include "quorvel/view/QRVGameplayScene.h"
#include "quorvel/view/Running.h"
#include "quorvel/view/boxes/ModalMessageRegistry.h"
#include "quorvel/view/character/BlockSetCharacter.h"
#include "quorvel/view/flow/ChosenCharacter.h"
#include "quorvel/view/flow/LevelFlow.h"
#include "quorvel/view/hud/UiPanel.h"
#include "quorvel/view/notifications/share/NotificationManager.h"
#include "quorvel/view/screens/Celebration.h"

namespace quorvel {

using namespace engine;
using namespace muvex;

namespace {

constexpr int SCENE_MOVE_TAG = 5;  // tag of the action that moves the scene aside and back
constexpr ColorRgbaF FLOOR_COLOR{69 / 255.0f, 89 / 255.0f, 103 / 255.0f, 175 / 255.0f};
constexpr ColorRgb RING_COLOR{106, 165, 89};
constexpr ColorRgb CARD_COLOR{84, 117, 142};

using running::scene;

// Crouches, jumps and lands, for ever. Scale and rise are those of a shape, or of its shadow.
void bounce(Node* node, float pause, const Vec2& rise) {
    // The scale is read here, so the node must have its final one before this is called.
    const float x = node->getScaleX(), y = node->getScaleY();
    auto* jump = actionhelper::newaction()->forever()->sequence()->delay(pause)->scaleto(0.15f, 0.8f * x, y);
    // Up in one second, down in half a second by the same vector, so the rounds never add up to a
    // drift. A round takes the pause plus 0.15 + 1 + 0.5 + 0.1 + 0.25 = 2 seconds; two nodes given
    // the same pause stay in step.
    jump->spawn()->scaleto(1, x, y)->easeelasticout()->moveby(1, rise)->easeexpout()->end();
    jump->moveby(0.5f, Vec2() - rise)->easecubicin()->scaleto(0.1f, 1.1f * x, 0.9f * y)->scaleto(0.25f, x, y);
    jump->end()->end()->run(node);
}

}  // namespace

// Where the shapes stand.
struct GameplayCompleteLayer::Row {
    float place;  // their middle, as a share of the layer's height
    float size;   // of each, in units
    float gap;

    // The first four counts have their own shares, others the last pair: five shapes take 5 *
    // 0.185 + 4 * 0.0185 = 0.999 of the width in portrait.
    static Row of(int count) {
        struct Shares {
            float size, gap;  // of the screen's width
        };
        constexpr Shares BY_COUNT[] = {{0.37f, 0.037f}, {0.37f, 0.037f}, {0.26f, 0.037f}, {0.185f, 0.0278f}};
        const Shares shares = count >= 1 && count <= 4 ? BY_COUNT[count - 1] : Shares{0.185f, 0.0185f};
        const Size screen = nodehelper::vs;
        // The middle is 40 units above 46 percent of the height, whatever the count: on a screen
        // 800 high that is 0.05 + 0.46 = 0.51. Landscape halves the shapes but not the gaps.
        return {40 / screen.height + 0.46f, shares.size * screen.width * (QRVGameplayScene::isLandscape() ? 0.5f : 1),
                shares.gap * screen.width};
    }
};

// Whatever the two output arguments held before is replaced, not added to.
void GameplayCompleteLayer::getSolutionMoveCountsFromLevel(const GameLevelId* level, std::vector<int>& moveCounts,
                                                           int& solutionCount) {
    LevelSolutions solutions = LevelSolutions::read(level);
    moveCounts = std::move(solutions.moves);
    solutionCount = solutions.count;
}

// The grade is settled here and const from then on; init() only stores it, and the show reads
// percent, stars and rating from it.
GameplayCompleteLayer::GameplayCompleteLayer(int moves, const std::vector<int>& solutionMoveCounts, int solutionCount)
    : grade_(LevelGrade::of(moves, solutionMoveCounts, solutionCount)) {}

// Defined here, where the classes that the header only forward-declares are complete.
GameplayCompleteLayer::~GameplayCompleteLayer() = default;

bool GameplayCompleteLayer::init() {
    if (!Layer::init()) return false;
    // With a screen 400 wide the layer stands at x = 500, and comeIn() moves the scene to -500.
    // Change one factor of 1.25 and the other has to follow.
    nodehelper::set(this)->size(nodehelper::vs)->pos(nodehelper::visibler({1.25f, 0}));
    addBottomPanel();
    comeIn();

    GameLevelId* current = running::model()->getGameLevelId();
    // The grade must be stored before the next line: both use the same level id, and once that is
    // stepped on the stars would go to the level after.
    grade_.store(current);
    current->setLevel(current->getLevel() + 1);  // play goes on from there
    EventDispatcher::dispatchEvent(QrvEvent::ON_PACK_PROGRESS_CHANGED);

    addShapes();
    addBubbles();
    confetti_ = Celebration::throwConfettiFromCorners(this);
    setTouchEnabled(true);
    return true;
}

void GameplayCompleteLayer::comeIn() {
    // The scene moves, not the layer, so what was played slides out on the left as the results
    // come in. The tag lets fadeOutAndCall() and onExit() stop the move halfway; the cheer is then
    // left out, as it comes at the end of the sequence.
    const Vec2 aside(-1.25f * nodehelper::vs.width, 0);
    actionhelper::newaction()->sequence()->moveto(0.5f, aside)->easecubicout()->func(Celebration::cheer)->end();
    actionhelper::helper()->tag(SCENE_MOVE_TAG)->run(scene());
}

// A bar for buttons below the results. It has none, so it stays hidden.
void GameplayCompleteLayer::addBottomPanel() {
    constexpr int SLATE = 0x455967;
    auto* panel = autoreleased(new UiPanel);
    panel->init();
    const Size size = panel->getContentSize();
    const float unsafe = view::getSafeAreaBottomHeight();
    // Draws a rectangle in slate, with each colour channel lowered by the first argument: 40 turns
    // (69, 89, 103) into (29, 49, 63).
    const auto fill = [panel](int darker, const Rect& rect) {
        primitivehelper::newprimitive()
            ->fillcolor(colorhelper::from(SLATE)->deltargb(-darker)->get4F())
            ->drawfillsquare(rect)
            ->add(panel);
    };
    // Reaches one unit past the sides and down through the safe area at the bottom, so that no
    // strip of background shows there. The darker line on top is 2 units high.
    fill(0, {-1, -1 - unsafe, size.width + 2, size.height + unsafe + 2});
    fill(40, {0, size.height, size.width, 2});
    panel->setPanelVisiblePosition({0, 0});
    nodehelper::set(panel)->name("bottomPanel")->zorder(5)->visible(false)->add(this);
}

void GameplayCompleteLayer::addShapes() {
    auto* definition = flow::levels()->getGameDefinition();
    // Without stages the show goes on without shapes: shapeWidth_ stays 0, and blockShapeNode_ and
    // character_ stay null.
    if (!definition || definition->getBoardStageCount() == 0) return;
    const int count = definition->getBoardStageCount();
    const Row row = Row::of(count);
    shapeWidth_ = row.size;
    std::vector<float> offsets;
    positionhelper::getEvenDistributionAroundCenter(offsets, row.size, row.gap, count);
    // Each call overwrites blockShapeNode_, so after the loop it is the shape of the last stage.
    // addCharacter() relies on that, and on there being at least one.
    for (int i = 0; i < count; ++i) addShape(definition->getBoardStage(i), row, offsets[static_cast<std::size_t>(i)]);
    addCharacter();

    const float width = row.size * static_cast<float>(count) + 10;
    primitivehelper::newprimitive();
    primitivehelper::fillcolor(FLOOR_COLOR)->drawfillsquare({-width / 2, 0, width, 2});
    // The floor is drawn around its own origin, then put half a shape below the middle of the row,
    // which is where the feet of the shapes are. It lies behind them.
    nodehelper::set(primitivehelper::helper()->get())->add(this)->posrparent({0.5f, row.place})->addy(-row.size / 2);
    nodehelper::helper()->zorder(-1);
}

void GameplayCompleteLayer::addShape(BoardStage* stage, const Row& row, float offset) {
    // One random pause for the shape and its shadow, so these two move together while neighbours
    // jump at other times.
    const float pause = uniformFloat(0.25f, 1);
    blockShapeNode_ = BlockShapeNode::create(stage->points, stage->color, false, false);
    const Size size = blockShapeNode_->getContentSize();
    nodehelper::set(blockShapeNode_)
        ->scale(row.size / std::max(size.width, size.height))
        ->anchor({0.5f, 0})
        ->add(this)
        ->posrparent({0.5f, row.place});
    nodehelper::helper()->addpos({offset, -row.size / 2});

    Node* shadow = BlockShapeNode::create(stage->points, BlockColor::Red, true, false);
    // The same width as the shape but flattened and slanted. Black and the faint opacity cascade
    // to the blocks, so the red given to create() doesn't show.
    nodehelper::set(shadow)->sx(blockShapeNode_->getScaleX())->sy(0.25f)->skewx(20)->anchor({0.5f, 0})->zorder(-1);
    nodehelper::helper()->cascadeCandO(true)->color(0)->opacity(0.1f)->pos(blockShapeNode_->getPosition())->add(this);

    // Only now, as bounce() takes the present scale for the one to come back to. The shadow moves
    // less than its shape, and sideways as well.
    bounce(blockShapeNode_, pause, {0, 20});
    bounce(shadow, pause, {5, 5});
}

// It rides on the last shape, and has something to say now and then.
void GameplayCompleteLayer::addCharacter() {
    const auto& blocks = blockShapeNode_->getBlocks();
    character_ = BlockSetCharacter::createOnShape({blocks.begin(), blocks.end()},
                                                  flow::chosenCharacter()->getCharacterDefinition());
    const auto squawk = [this] {
        // onExit() clears character_, so a call that comes after it does nothing.
        if (character_) character_->eatCorrectBlock();
    };
    // Drawn once, not for each round: with 5 seconds it speaks at 0.25, 5.5 and 10.75 seconds, and
    // so on.
    const auto seconds = static_cast<float>(uniformInt(4, 7));
    actionhelper::newaction()->forever()->sequence()->delay(0.25f)->func(squawk)->delay(seconds)->end()->end();
    actionhelper::helper()->run(character_->getBlock()->getTopSprite());
}

// The last of three bubbles that rise from the shape shows the result.
void GameplayCompleteLayer::addBubbles() {
    // Below a width of 320 the bubbles move closer together sideways: at 240 the factor is 0.75,
    // and the offset of 90 becomes 67.5. Their heights stay.
    const float narrow = std::min(1.0f, nodehelper::vs.width / 320);
    const auto bubble = [this, narrow](float width, const Vec2& offset) {
        const Vec2 anchor = QRVGameplayScene::isLandscape() ? Vec2(0.6f, 0.1f) : Vec2(0.5f, 0.65f);
        spritehelper::newsprite("smallCircle.png")->stw(width)->zorder(10)->opacity(0)->add(this)->posrparent(anchor);
        return nodehelper::set(spritehelper::helper()->get())->addpos({offset.x * narrow, offset.y})->get();
    };
    Node* small = bubble(10, {40, 30});
    Node* middle = bubble(25, {65, 50});
    Node* big = bubble(34, {90, 100});
    // Hidden in landscape, yet still part of the sequence below, so its timing is the same either
    // way.
    small->setVisible(!QRVGameplayScene::isLandscape());
    middle->setVisible(!QRVGameplayScene::isLandscape());

    auto* ring = ProgressTimer::create(spritehelper::newsprite("smallCircle.png")->color(RING_COLOR)->getsprite());
    // The ring lies behind the bubble and is 37 wide against 34, so 1.5 units of it show all
    // round. As a child it doubles in size with the bubble.
    nodehelper::set(ring)->zorder(-1)->add(big)->stwparentaware(37)->center(nullptr);
    spritehelper::newsprite("star.png")->add(big)->stwparentaware(25)->center(nullptr);

    // Three fades one after the other take 0.75 seconds. Then the big bubble grows while
    // showResults() starts, and after 0.25 + 0.5 + 0.25 more seconds, at 1.75, the rating appears.
    // Running on the layer, the sequence ends with it.
    auto* story = actionhelper::newaction()->sequence();
    for (Node* node : {small, middle, big}) story->targeted(node)->fadein(0.25f)->end();
    story->spawn()->targeted(big)->scaleby(0.25f, 2)->easecubicout()->end()->func([this, ring] { showResults(ring); });
    story->end()->delay(0.5f)->spawn();
    for (Node* node : {small, middle}) story->targeted(node)->fadeout(0.25f)->end();
    story->end()->func([this, big] { showRating(big); })->end()->run(this);
}

void GameplayCompleteLayer::showResults(Node* ring) {
    actionhelper::newaction()->progressto(1, static_cast<float>(grade_.percent))->easecubicout()->run(ring);

    const Size screen = nodehelper::vs;
    const float bottom = view::getSafeAreaBottomHeight();
    const float height = 0.15f * screen.height;
    const Size boxSize(0.6f * (screen.width + 2), 0.6f * (bottom + 1.25f * height + 2));
    Node* card = nodehelper::set(Node::create())->size({screen.width, height})->zorder(400)->add(this)->get();
    // Starts just below the screen. The rise further down adds the same height and safe area plus
    // the advertisement, so the card comes to rest with its foot at the top of the advertisement.
    nodehelper::helper()->pos({0, -height - bottom});
    nodehelper::newscale9sprite("big")->size(boxSize)->color(CARD_COLOR)->add(card)->center(nullptr);

    const float starWidth = 0.12f * screen.width;
    std::vector<float> offsets;
    positionhelper::getEvenDistributionAroundCenter(offsets, starWidth, 0.05f * screen.width, 3);
    for (int i = 0; i < 3; ++i) {
        // Two stars on the same spot: the missing one in plain sight with tag -1, and the won one
        // above it, unseen, with tag 1, 2 or 3. revealStars() finds the won ones by these tags.
        for (const bool won : {false, true}) {
            spritehelper::newsprite("whiteStar.png")
                ->color(won ? ColorPaletteManager::starColor : ColorPaletteManager::missingStarColor)
                ->stw(starWidth);
            spritehelper::helper()->opacity(won ? 0 : 1)->tag(won ? i + 1 : -1)->add(card)->center(nullptr);
            nodehelper::set(spritehelper::helper()->get())->addx(offsets[static_cast<std::size_t>(i)]);
        }
    }

    Node* button = Celebration::createContinueButton(this, [this] { continueLevel(); });
    nodehelper::set(button)->posrparent({0.5f, Row::of(1).place});
    // Half a shape below the row's middle is the floor, and the button goes its own height below
    // that. Without shapes it is measured from the middle itself.
    nodehelper::helper()->addy(-shapeWidth_ / 2 - nodehelper::height(button));
    // On a short screen it stays above the stars, and above what comes after them.
    const float lowest = scene()->getBottomBannerAdHeight() + height + nodehelper::height(button) / 2;
    button->setPositionY(std::max(button->getPositionY(), lowest));

    const Vec2 rise(0, bottom + height + scene()->getBottomBannerAdHeight());
    const auto share = [this] {
        // The player may have left while the card was up; nothing new should open over a layer on
        // its way out.
        if (!leaving_) share::NotificationManager::getInstance()->tryShow(this, -1);
    };
    auto* show = actionhelper::newaction()->sequence()->moveby(0.25f, rise)->easebackout();
    // One second is enough for the stars: the third starts after 0.3 seconds and is there at 0.45.
    show->func([this, card] { revealStars(card); })->delay(1)->moveby(0.25f, Vec2() - rise)->easebackin();
    show->func(share)->end()->run(card);
}

void GameplayCompleteLayer::revealStars(Node* card) {
    // Tags start at 1, so two stars reveal tags 1 and 2, the second 0.15 seconds after the first.
    // The third keeps showing its missing star.
    for (int i = 0; i < grade_.stars; ++i) {
        Node* star = card->getChildByTag(i + 1);
        if (!star) continue;
        const auto scatter = [card, star] {
            auto* burst = Particle::create("particles/squaresScatter.plist", 0.25f);
            burst->setColors(ColorRgbaF(star->getColor()), ColorRgbaF(star->getColor()));
            nodehelper::set(burst)->scale(0.25f)->rot(static_cast<float>(uniformInt(0, 360)))->pos(star->getPosition());
            nodehelper::helper()->zorder(star->getLocalZOrder() + 1)->add(card);
        };
        actionhelper::newaction()
            ->sequence()
            ->delay(0.15f * static_cast<float>(i))
            ->func(scatter)
            ->fadein(0.15f)
            ->end();
        actionhelper::helper()->run(star);
    }
}

// Text and bubble end up side by side, in the middle together.
void GameplayCompleteLayer::showRating(Node* bubble) {
    Node* label = labelhelper::newlabel(24, stringhelper::get("complete", grade_.rating))->opacity(0)->add(this)->get();
    const float gap = QRVGameplayScene::isLandscape() ? 120 : 20;
    const float bubbleWidth = nodehelper::width(bubble);
    // The label is shrunk to what the bubble and gap leave of 92 percent of the width, and must be
    // measured after that.
    nodehelper::set(label)->name("rating")->scaleToMaxWidth(0.92f * nodehelper::vs.width - bubbleWidth - gap);
    const float labelWidth = nodehelper::width(label);
    // On a screen 400 wide, with a bubble of 68, a gap of 20 and a label of 112, half is 100. The
    // label is centred at 156 and covers 100 to 212; the bubble goes to 266 and covers 232 to 300.
    const float half = (bubbleWidth + gap + labelWidth) / 2, middle = nodehelper::vs.width / 2;
    label->setPosition({middle - half + labelWidth / 2, bubble->getPositionY()});
    actionhelper::newaction()->fadein(0.5f)->run(label);
    const Vec2 place(middle + half - bubbleWidth / 2, bubble->getPositionY());
    actionhelper::newaction()->moveto(0.5f, place)->easebackout()->run(bubble);
}

void GameplayCompleteLayer::stopConfetti() {
    // The list is emptied before the loop, so the second call, from onExit() after
    // fadeOutAndCall(), finds nothing to do. The old list lives until the loop ends.
    for (const auto& confetti : std::exchange(confetti_, {})) {
        actionhelper::newaction()->moveby(0.5f, Vec2(100, 0))->run(confetti);
        confetti->end();
    }
}

Node* GameplayCompleteLayer::getBlockShapeNode() { return blockShapeNode_; }

void GameplayCompleteLayer::continueLevel() {
    fadeOutAndCall(actionhelper::newaction()->func([] { flow::levels()->continueGameLevel(true); })->getfiniteaction());
}

bool GameplayCompleteLayer::onBackButton() {
    // Touch is on from the end of init() until fadeOutAndCall() turns it off, so this refuses once
    // leaving has begun.
    if (!isTouchEnabled()) return false;
    continueLevel();
    return true;
}

// Leaves once. The given action runs first, then the scene slides back to its origin, and at the
// very end the layer is removed. Null just skips the first step.
void GameplayCompleteLayer::fadeOutAndCall(FiniteAction* action) {
    // Set before the check, so that showResults() and onExit() see it in every case.
    leaving_ = true;
    if (!isTouchEnabled()) return;
    setTouchEnabled(false);
    modal::MessageRegistry::getInstance()->hideAll();  // a box would slide away with the scene
    stopConfetti();
    // The entry may still be running; two moves of the same scene would pull against each other.
    scene()->stopActionByTag(SCENE_MOVE_TAG);

    // Holds the action while the sequence is put together.
    const RefPtr<Action> first(action);
    auto* leave = actionhelper::newaction()->sequence();
    if (first) leave->custom(first);
    // The scene runs this, not the layer, so the removal of the layer can be its last step.
    leave->moveto(0.5f, Vec2())->easecubicout()->targeted(this)->removeself()->end()->end()->run(scene());
}

void GameplayCompleteLayer::onExit() {
    Layer::onExit();
    if (!leaving_ && running::isRunning()) {  // taken away as it stood, it would leave the scene aside
        // The move has to stop first, or it would overwrite the position set next.
        scene()->stopActionByTag(SCENE_MOVE_TAG);
        scene()->setPosition(0, 0);
    }
    // character_ is null from here on, while the object itself is handed to keepForFrame() instead
    // of being dropped at once.
    if (character_) keepForFrame(std::exchange(character_, nullptr));
    stopConfetti();
    share::NotificationManager::getInstance()->cancel();
}

}  // namespace quorvel
