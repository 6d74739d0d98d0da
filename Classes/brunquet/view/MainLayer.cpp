#include "brunquet/view/MainLayer.h"

#include "engine/actions/GroupActions.h"
#include "engine/actions/LookActions.h"
#include "engine/actions/StepActions.h"
#include "muvex/utils/render/spritehelper.h"
#include "quorvel/QRVGameplaySession.h"
#include "quorvel/controller/QRVGameplayController.h"
#include "quorvel/model/board/BoardMath.h"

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
constexpr int SHADE_Z = -1, SHAPE_Z = 2, WIRE_Z = 5;

}  // namespace

bool MainLayer::init() {
    Layer::init();
    nodehelper::set(this)->size(nodehelper::vs)->anchor({0, 0})->pos(nodehelper::vo);
    cells_ = autoreleased(new muvex::ExpandingObjectCache<DisplayBlock*>(
        [] { return DisplayBlock::createWithSpriteSheet(BlockColor::Gray, true); },
        [](DisplayBlock* cell) { return cell->hasParent(); }));
    links_ = autoreleased(
        new muvex::ExpandingObjectCache<Node*>([] { return spritehelper::newsprite("brunquet/wirelink.png")->get(); },
                                               [](Node* link) { return link->getParent() != nullptr; }));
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

Node* MainLayer::createShade(const std::string& picture, const muvex::IntPoint& position) {
    constexpr int FAINT = 12;
    const Vec2 centre = Vec2(float(position.x) + 0.5f, float(position.y) + 0.5f) * quorvel::Block::size;
    Sprite* shade = spritehelper::newsprite(picture)->getsprite();
    // Shades cover the whole screen, and are too faint for smoothing to be worth its time.
    shade->getTexture()->setFilter(Texture::Filter::Sharp);
    nodehelper::set(shade)->color(0x000000)->opacity(0)->zorder(SHADE_Z)->pos(centre)->add(this);
    shade->runAction(FadeTo::create(FADE_SECONDS, FAINT));
    return shade;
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
    auto* puzzle = quorvel::QRVGameplaySession::getInstance()->getController();
    puzzle->loadCharacterDefinition();
    character_ = autoreleased(new quorvel::BlockSetCharacter);
    character_->setAllowDynamicEntries(false);
    character_->init(false, puzzle->getCharacterDefinition());

    const quorvel::BoardMath math;
    const quorvel::BlockList blocks(node->getBlocks().begin(), node->getBlocks().end());
    auto* head = static_cast<DisplayBlock*>(
        math.getBestBlock(blocks.back(), blocks, UPRIGHT, quorvel::BestRefrenceBlockAlgorithm::HighestLeft));
    head->getTopSprite()->setLocalZOrder(2);
    character_->setBlock(head);
    character_->recalculateTargetBlock(math, blocks, UPRIGHT);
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
