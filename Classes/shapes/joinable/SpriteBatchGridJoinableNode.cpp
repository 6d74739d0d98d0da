#include "shapes/joinable/SpriteBatchGridJoinableNode.h"

#include "engine/scene/SpriteBatch.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "shapes/joinable/SpriteBatchGridJoinableJoiningContext.h"

namespace shapes {

using engine::Vec2;
using muvex::actionhelper;
using muvex::nodehelper;
using muvex::spritehelper;

SpriteBatchGridJoinableNode* SpriteBatchGridJoinableNode::create(const BlockStyle& style) {
    auto* block = new SpriteBatchGridJoinableNode(style);
    return engine::created(block, block->init());
}

bool SpriteBatchGridJoinableNode::init() {
    Node::init();
    // Neighbours overlap a little, so that no hairline shows in a joint.
    nodehelper::set(this)->size(2 * CELL_SIZE)->centerAnchor()->scale(1.02f)->cascadeOpacity(false);
    batchNode_ = engine::SpriteBatch::create("spritesheet/block0.png");
    nodehelper::set(batchNode_)->size(2 * CELL_SIZE)->pos({CELL_SIZE, CELL_SIZE})->cascadeCandO(false)->add(this);

    setCreationFunction([this](int, int, float angle, Context* context) { addCornerJoint(angle, context); },
                        [this](int, int, float angle, const Vec2& direction, Context* context) {
                            addSideJoint(angle, direction, context);
                        });
    resetDisplay();
    return true;
}

void SpriteBatchGridJoinableNode::onDisplayedColorChanged() {
    if (batchNode_) batchNode_->setColor(getDisplayedColor());
}

void SpriteBatchGridJoinableNode::resetDisplay() {
    batchNode_->removeAllChildren();
    for (engine::Node* mark : cornerMarks_) {
        if (mark) mark->removeFromParent();
    }
    addFrame("full", 0);
}

engine::Node* SpriteBatchGridJoinableNode::addFrame(const char* part, float angle) {
    const std::string frame = std::string("block_") + part + (style_.smallImages ? "_64" : "_128") + ".png";
    return spritehelper::newsprite(frame)->scale(style_.smallImages ? 1 : 0.5f)->rot(angle)->add(batchNode_)->get();
}

void SpriteBatchGridJoinableNode::addSideJoint(float angle, const Vec2& direction, Context* context) {
    engine::Node* bridge = addFrame("side", angle);
    if (context && context->animated) {
        const Vec2 slide = direction * nodehelper::width(bridge) * 0.3f;
        bridge->setPosition(-slide);
        actionhelper::newaction()->moveby(style_.sideJointSeconds, slide)->easesineout()->run(bridge);
    }
    if (muvex::Assertion::make(dynamic_cast<SpriteBatchGridJoinableJoiningContext*>(context))) context->add(this);
}

void SpriteBatchGridJoinableNode::addCornerJoint(float angle, Context* context) {
    engine::Node* filler = addFrame("corner", angle);
    if (!context || !context->animated) return;
    filler->setOpacity(0);
    actionhelper::newaction()->fadein(0.2f)->easesineout()->run(filler);
}

void SpriteBatchGridJoinableNode::refreshCornerSprites() {
    if (!style_.marksOuterCorners) return;
    for (int i : {0, 1}) {
        for (int j : {0, 1}) setCornerSpriteVisible(i, j, !getJointFlag(2 * i - 1, 0) && !getJointFlag(0, 2 * j - 1));
    }
}

void SpriteBatchGridJoinableNode::setCornerSpriteVisible(int i, int j, bool visible) {
    if (!muvex::Assertion::make((i == 0 || i == 1) && (j == 0 || j == 1))) return;
    engine::RefPtr<engine::Node>& mark = cornerMarks_[2 * i + j];
    if (!visible) {
        if (mark) mark->removeFromParent();
        return;
    }
    if (!mark) {
        const auto color = style_.markColor.value_or(muvex::colorhelper::from(getColor())->deltargb(30)->get3B());
        const std::string image = "test/corner" + std::to_string(i) + std::to_string(j) + ".png";
        mark = spritehelper::newsprite(image)->stw(0.35f * getContentSize().width)->center(this)->color(color)->get();
    }
    nodehelper::set(mark)->tryadd(this);
}

}  // namespace shapes
