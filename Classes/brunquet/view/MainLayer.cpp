/*
 * Draws the board and moves it under the screen: cells, shades, shapes, chains and balls are
 * children of this layer, which `showWidth` scales and `lookAt` shifts. Pictures fade in when they
 * are made, and `fadeAway` takes them out again. Cells and links come from caches that tell by the
 * parent whether an object is in use, so removal from the layer is what frees them. The bird is a
 * character seated on a shape a moment after it is asked for, and until then `character_` is null.
 */
#include "brunquet/view/MainLayer.h"

#include "brunquet/view/BlockTrim.h"
#include "brunquet/view/Burst.h"
#include "common/view/effects/Confetti.h"
#include "engine/actions/GroupActions.h"
#include "engine/actions/LookActions.h"
#include "engine/actions/StepActions.h"
#include "engine/base/Random.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/colorhelper.h"
#include "muvex/utils/render/spritehelper.h"
#include "quorvel/model/board/BoardMath.h"
#include "quorvel/view/flow/ChosenCharacter.h"

namespace brunquet::view {

using namespace engine;
using muvex::actionhelper;
using muvex::nodehelper;
using muvex::spritehelper;
using quorvel::BlockColor;
using quorvel::BlockShapeNode;
using quorvel::DisplayBlock;

namespace {

constexpr float FADE_SECONDS = 0.25f;
// The shades lie behind everything, walls over cells. Wires and feathers lie in front of the
// shapes.
constexpr int CELL_SHADE_Z = -2, WALL_SHADE_Z = -1, SHAPE_Z = 2, WIRE_Z = 5;
// With tags, one kind of movement can be stopped or looked for without touching a node's other
// actions.
constexpr int SQUEEZE_TAG = 1, SHAKE_TAG = 2;

Vec2 cornerOf(const muvex::IntPoint& cell) { return Vec2(float(cell.x), float(cell.y)) * quorvel::Block::size; }

void comeIn(Node* picture) {
    nodehelper::set(picture)->cascadeOpacity(true)->opacity(0);
    picture->runAction(FadeIn::create(FADE_SECONDS));
}

// Squeezed or stretched for a moment, and itself again.
void squeeze(Node* node, const Vec2& scale, float seconds) {
    // Two squeezes at once would fight over the scale. Each one ends at 1, so a squeeze that is
    // cut short leaves nothing behind. A third of the time goes there and two thirds back: 0.15
    // seconds are 0.05 and 0.1.
    node->stopActionByTag(SQUEEZE_TAG);
    auto* there = actionhelper::newaction()->sequence()->scaleto(seconds / 3, scale.x, scale.y)->easesineout();
    there->scaleto(seconds * 2 / 3, 1)->easesineinout()->end()->tag(SQUEEZE_TAG)->run(node);
}

quorvel::BlockList blocksOf(const BlockShapeNode* node) { return {node->getBlocks().begin(), node->getBlocks().end()}; }

Node* fadeInFaintly(Node* shade) {
    constexpr int FAINT = 12;
    // Starts from the opacity the shade has, so callers hand it over fully transparent.
    shade->runAction(FadeTo::create(FADE_SECONDS, FAINT));
    return shade;
}

}  // namespace

bool MainLayer::init() {
    Layer::init();
    // With the anchor in the corner, scaling leaves the layer's origin where it is, which `lookAt`
    // counts on.
    nodehelper::set(this)->size(nodehelper::vs)->anchor({0, 0})->pos(nodehelper::vo);
    cells_ = muvex::ExpandingObjectCache<DisplayBlock*>::create(
        [] { return DisplayBlock::createWithSpriteSheet(BlockColor::Gray, true); }, &DisplayBlock::hasParent);
    // A link is taken again only when it has no parent, so one that still fades out is left alone.
    links_ = muvex::ExpandingObjectCache<Node*>::create(
        [] { return spritehelper::newsprite("brunquet/wirelink.png")->get(); },
        [](Node* link) { return link->getParent() != nullptr; });
    return true;
}

// A layer 640 wide that is to show 320 units gets a scale of 2. Call it before `lookAt`, which
// reads the scale.
void MainLayer::showWidth(float units) { setScale(getContentSize().width / units); }

void MainLayer::lookAt(const Vec2& point) {
    // Each call turns the jolt round and takes a quarter off it: 2.5 becomes -1.875, then about
    // 1.41, so the picture trembles and comes to rest.
    jolt_ = jolt_ * -0.75f;
    // Puts the point in the middle: on a screen of 320 by 480 with its origin at 0, the point
    // (100, 50) at scale 2 needs the position (-40, 140), as -40 + 200 = 160 and 140 + 100 = 240.
    setPosition(nodehelper::vo + Vec2(nodehelper::vs) / 2 - point * getScale() + jolt_);
}

DisplayBlock* MainLayer::createCell(const muvex::IntPoint& position) {
    DisplayBlock* cell = cells_->get();
    // A cell from the cache may still have the colour and place of its last use, so both are set
    // anew, and its opacity starts from 0.
    cell->setColor(BlockColor::Gray, false);
    cell->setGridPosition(Vec2(float(position.x), float(position.y)));
    cell->updatePosition();
    nodehelper::set(cell->getTopSprite())->cascadeOpacity(true)->opacity(0)->add(this);
    cell->getTopSprite()->runAction(FadeIn::create(FADE_SECONDS));
    return cell;
}

void MainLayer::removeCell(DisplayBlock* cell) { fadeAway(cell->getTopSprite()); }

// Paler than the bird, which flies over them.
void MainLayer::setCellHighlighted(DisplayBlock* cell, bool highlighted) {
    constexpr int PALE = 110;
    cell->setColor(highlighted ? BlockColor::Red : BlockColor::Gray, false);
    const int opacity = highlighted ? PALE : 255;
    Node* block = cell->getTopSprite();
    // A cell that is still nearly invisible, say at 40, fades on to its new opacity instead of
    // jumping there. From 110 upwards the change is immediate, as when a highlight at 110 goes
    // back to 255.
    const bool comesIn = block->getOpacity() < PALE;
    // A fade in that still runs would overwrite the new opacity.
    block->stopAllActions();
    if (comesIn)
        block->runAction(FadeTo::create(FADE_SECONDS, opacity));
    else
        block->setOpacity(opacity);
}

// Without a picture: these cover most of the screen, and a plain colour is far quicker to draw.
Node* MainLayer::createCellShade(const muvex::IntPoint& position) {
    Node* square = ColorLayer::create(ColorRgba(0, 0, 0, 0), quorvel::Block::size, quorvel::Block::size);
    return fadeInFaintly(nodehelper::set(square)->zorder(CELL_SHADE_Z)->pos(cornerOf(position))->add(this)->get());
}

Node* MainLayer::createWallShade(const std::string& picture, const muvex::IntPoint& position) {
    // Drawn black so that only its outline counts. The anchor is the corner, to match `cornerOf`.
    Node* wall = spritehelper::newsprite(picture)->color(0x000000)->opacity(0)->anchor({0, 0})->get();
    return fadeInFaintly(nodehelper::set(wall)->zorder(WALL_SHADE_Z)->pos(cornerOf(position))->add(this)->get());
}

// Grown from one cell: made whole, a wide shape would be stood upright, unlike its body.
BlockShapeNode* MainLayer::createShapeNode(const quorvel::Points& points) {
    BlockShapeNode* node = BlockShapeNode::create({points.front()}, BlockColor::Red, false, false);
    quorvel::Points others;
    // `addPoints` is given places relative to the first cell: (3, 4), (4, 4), (5, 4) become a
    // start at (3, 4) with (1, 0) and (2, 0) added. There must be at least one point.
    for (std::size_t i = 1; i < points.size(); ++i) others.push_back(points[i] - points.front());
    node->addPoints(others);
    addChild(node, SHAPE_Z);
    drawEdge(node);
    comeIn(node);
    return node;
}

void MainLayer::shakeShape(BlockShapeNode* node) {
    constexpr float REST = 0.6f;  // it is touched in every frame
    Node* gold = node->getChildByName("gold");
    // The delay on the gold serves as a clock: while it runs, further calls do nothing. A shake
    // takes 2 × 0.12 = 0.24 seconds, so about 0.36 seconds of stillness follow. A shape without a
    // child of that name doesn't shake.
    if (!gold || gold->getActionByTag(SHAKE_TAG)) return;
    actionhelper::newaction()->delay(REST)->tag(SHAKE_TAG)->run(gold);
    auto* no = actionhelper::newaction()->sequence();
    for (int i = 0; i < 2; ++i) no->rotateto(0.03f, 7)->rotateto(0.06f, -7)->rotateto(0.03f, 0);
    no->end()->run(node);
}

void MainLayer::addCharacterToShapeNode(BlockShapeNode* node) {
    node->runAction(Sequence::create({Delay::create(0.25f), Call::create([this, node] { seatCharacter(node); })}));
}

void MainLayer::seatCharacter(BlockShapeNode* node) {
    auto* chosen = quorvel::flow::chosenCharacter();
    // The definition has to be loaded before the next line asks for it.
    chosen->loadCharacterDefinition();
    character_ = quorvel::BlockSetCharacter::createOnShape(blocksOf(node), chosen->getCharacterDefinition());
    // `turnBird` keeps the side even while there is no character, so a turn made during the delay
    // shows here.
    character_->lookTo(birdLooksLeft_, blocksOf(node));
    character_->eatBlock();
}

void MainLayer::growBird(BlockShapeNode* node, const quorvel::Points& added) {
    // The points come first: the edge, the flash, the feathers' place and the character's blocks
    // are all read from the grown shape.
    node->addPoints(added);
    drawEdge(node);
    flashNewest(node, added.size());
    squeeze(node, {1.08f, 1.08f}, 0.25f);

    Node* feathers = quorvel::BlockSetCharacter::createFeathers(BlockColor::Red);
    const Vec2 place = node->getBlocks().back()->getTopSprite()->getPosition();
    // The newest block's place is in the shape's space. It goes through world space into the
    // layer's, since the feathers are children of the layer and aren't squeezed with the shape.
    nodehelper::set(feathers)->pos(convertToNodeSpace(node->convertToWorldSpace(place)))->zorder(WIRE_Z)->add(this);
    if (!character_) return;
    character_->lookTo(birdLooksLeft_, blocksOf(node));
    character_->eatBlock();
}

void MainLayer::turnBird(BlockShapeNode* node, bool left) {
    // The exchange stores the side before either check, so it is remembered for a character that
    // is still to come. Asked again for the same side, the bird isn't squeezed anew.
    if (std::exchange(birdLooksLeft_, left) == left || !character_) return;
    squeeze(node, {0.85f, 1}, 0.15f);
    character_->lookTo(left, blocksOf(node));
}

void MainLayer::flapBird(BlockShapeNode* node) { squeeze(node, {0.9f, 1.12f}, 0.15f); }

void MainLayer::cheerBird(int blocks) {
    const auto anyColor = [] {
        constexpr int COLORS[] = {0xE0465F, 0xF08A2C, 0xFFC93C, 0x7BC25A, 0x1FA3B5, 0x8A5FB0};
        return muvex::colorhelper::from(pickOne(COLORS))->get3B();
    };
    Node* front = nodehelper::set(Node::create())->size(nodehelper::vs)->pos(nodehelper::vo)->zorder(1)->get();
    // Beside the board and not in it, so that the confetti neither scales nor moves with the
    // board.
    getParent()->addChild(front);
    for (int block = 0; block < blocks; ++block) {
        const float x = (float(block) + 0.5f) / float(blocks);
        common::confettiFountain(front, {.nextColor = anyColor, .place = {x, 0}, .seconds = 1.5f});
    }
    actionhelper::newaction()->sequence()->delay(4)->removeself()->end()->run(front);
    if (character_) character_->eatCorrectBlock();
}

Node* MainLayer::createWireLink() {
    Node* link = nodehelper::set(links_->get())->zorder(WIRE_Z)->add(this)->get();
    // Starts from transparent again, whatever opacity a used link was left with.
    comeIn(link);
    return link;
}

Node* MainLayer::createWireObstacle(float radius) {
    Node* ball =
        spritehelper::newsprite("brunquet/wireObstacle.png")->stw(2 * radius)->zorder(WIRE_Z)->add(this)->get();
    comeIn(ball);
    return ball;
}

void MainLayer::showCut(const Vec2& place) {
    Burst{.rays = {255, 201, 60}}.addTo(this, place);
    // Only sets the jolt; the next `lookAt` makes it visible, first downwards.
    jolt_ = {0, 2.5f};
}

void MainLayer::showBurst(Node* ball) {
    const float radius = nodehelper::width(ball) / 2;
    // The burst belongs to the layer, so hiding the ball doesn't hide it. It reaches past the
    // ball: a radius of 10 gives 13.
    Burst{.rays = {0x35, 0x21, 0x3F}, .radius = radius * 1.3f, .seconds = 0.3f, .stars = 6}.addTo(this,
                                                                                                  ball->getPosition());
    // Hidden only: the ball stays a child until it is removed.
    ball->setVisible(false);
}

void MainLayer::fadeAway(Node* picture) {
    // A fade in that still runs would work against this one. The picture loses its parent only
    // after the fade, and a cell or link can then be handed out again.
    picture->stopAllActions();
    picture->runAction(Sequence::create({FadeOut::create(FADE_SECONDS), RemoveSelf::create()}));
}

}  // namespace brunquet::view
