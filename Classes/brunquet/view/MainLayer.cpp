#include "brunquet/view/MainLayer.h"

#include "engine/actions/GroupActions.h"
#include "engine/actions/LookActions.h"
#include "engine/actions/StepActions.h"
#include "muvex/utils/render/spritehelper.h"
#include "quorvel/model/board/BoardMath.h"
#include "quorvel/view/flow/ChosenCharacter.h"

namespace brunquet::view {

using namespace engine;
using muvex::nodehelper;
using muvex::spritehelper;
using quorvel::BlockColor;
using quorvel::BlockShapeNode;
using quorvel::DisplayBlock;

namespace {

constexpr float FADE_SECONDS = 0.25f;
constexpr auto UPRIGHT = quorvel::BlockDirection::DOWN;
constexpr int CELL_SHADE_Z = -2, WALL_SHADE_Z = -1, SHAPE_Z = 2, WIRE_Z = 5;

Vec2 cornerOf(const muvex::IntPoint& cell) { return Vec2(float(cell.x), float(cell.y)) * quorvel::Block::size; }

Node* fadeInFaintly(Node* shade) {
    constexpr int FAINT = 12;
    shade->runAction(FadeTo::create(FADE_SECONDS, FAINT));
    return shade;
}

}  // namespace

bool MainLayer::init() {
    Layer::init();
    nodehelper::set(this)->size(nodehelper::vs)->anchor({0, 0})->pos(nodehelper::vo);
    cells_ = muvex::ExpandingObjectCache<DisplayBlock*>::create(
        [] { return DisplayBlock::createWithSpriteSheet(BlockColor::Gray, true); }, &DisplayBlock::hasParent);
    links_ = muvex::ExpandingObjectCache<Node*>::create(
        [] { return spritehelper::newsprite("brunquet/wirelink.png")->get(); },
        [](Node* link) { return link->getParent() != nullptr; });
    return true;
}

void MainLayer::showWidth(float units) { setScale(getContentSize().width / units); }

void MainLayer::lookAt(const Vec2& point) {
    setPosition(nodehelper::vo + Vec2(nodehelper::vs) / 2 - point * getScale());
}

DisplayBlock* MainLayer::createCell(const muvex::IntPoint& position) {
    DisplayBlock* cell = cells_->get();
    cell->setColor(BlockColor::Gray, false);
    cell->setGridPosition(Vec2(float(position.x), float(position.y)));
    cell->updatePosition();
    nodehelper::set(cell->getTopSprite())->cascadeOpacity(true)->opacity(0)->add(this);
    cell->getTopSprite()->runAction(FadeIn::create(FADE_SECONDS));
    return cell;
}

void MainLayer::removeCell(DisplayBlock* cell) {
    cell->getTopSprite()->stopAllActions();
    cell->getTopSprite()->runAction(Sequence::create({FadeOut::create(FADE_SECONDS), RemoveSelf::create()}));
}

// Without a picture: these cover most of the screen, and a plain colour is far quicker to draw.
Node* MainLayer::createCellShade(const muvex::IntPoint& position) {
    Node* square = ColorLayer::create(ColorRgba(0, 0, 0, 0), quorvel::Block::size, quorvel::Block::size);
    return fadeInFaintly(nodehelper::set(square)->zorder(CELL_SHADE_Z)->pos(cornerOf(position))->add(this)->get());
}

Node* MainLayer::createWallShade(const std::string& picture, const muvex::IntPoint& position) {
    Node* wall = spritehelper::newsprite(picture)->color(0x000000)->opacity(0)->anchor({0, 0})->get();
    return fadeInFaintly(nodehelper::set(wall)->zorder(WALL_SHADE_Z)->pos(cornerOf(position))->add(this)->get());
}

// Grown from one cell: made whole, a wide shape would be stood upright, unlike its body.
BlockShapeNode* MainLayer::createShapeNode(const quorvel::Points& points) {
    BlockShapeNode* node = BlockShapeNode::create({points.front()}, BlockColor::Red, false, false);
    quorvel::Points others;
    for (std::size_t i = 1; i < points.size(); ++i) others.push_back(points[i] - points.front());
    node->addPoints(others);
    addChild(node, SHAPE_Z);
    return node;
}

void MainLayer::addCharacterToShapeNode(BlockShapeNode* node) {
    node->runAction(Sequence::create({Delay::create(0.25f), Call::create([this, node] { seatCharacter(node); })}));
}

void MainLayer::seatCharacter(BlockShapeNode* node) {
    auto* chosen = quorvel::flow::chosenCharacter();
    chosen->loadCharacterDefinition();
    character_ = quorvel::BlockSetCharacter::createOnShape({node->getBlocks().begin(), node->getBlocks().end()},
                                                           chosen->getCharacterDefinition());
    character_->eatBlock();
}

void MainLayer::growBird(BlockShapeNode* node, const quorvel::Points& added) {
    node->addPoints(added);
    const quorvel::BlockList blocks(node->getBlocks().begin(), node->getBlocks().end());
    if (character_) character_->recalculateTargetBlock(quorvel::BoardMath(), blocks, UPRIGHT);
}

Node* MainLayer::createWireLink() { return nodehelper::set(links_->get())->zorder(WIRE_Z)->add(this)->get(); }

Node* MainLayer::createWireObstacle(float radius) {
    return spritehelper::newsprite("brunquet/wireObstacle.png")->stw(2 * radius)->zorder(WIRE_Z)->add(this)->get();
}

}  // namespace brunquet::view
