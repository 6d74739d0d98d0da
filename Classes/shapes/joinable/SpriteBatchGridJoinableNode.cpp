/*
 * Builds a block from a sprite batch that holds the body and joints, and from optional corner
 * marks that hang on the node itself. The creation functions draw into the batch, so
 * resetDisplay() can empty it and put back the bare body without touching other children. The join
 * mask survives that, and redraw() draws the joints again from it.
 */
#include "shapes/joinable/SpriteBatchGridJoinableNode.h"

#include "common/joinable/SpriteJoints.h"
#include "engine/scene/SpriteBatch.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "shapes/joinable/SpriteBatchGridJoinableJoiningContext.h"

namespace shapes {

using engine::Vec2;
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
    // The node is 64 units wide, so (32, 32) is its middle.
    nodehelper::set(batchNode_)->size(2 * CELL_SIZE)->pos({CELL_SIZE, CELL_SIZE})->cascadeCandO(false)->add(this);

    // Only edge joins come through here; a block that gets just a diagonal join draws no bridge
    // and isn't added to the context.
    const auto bridgeAndEnlist = [this, bridge = getCreateSideJointFunction(batchNode_, style_)](
                                     int dx, int dy, float angle, const Vec2& direction, Context* context) {
        bridge(dx, dy, angle, direction, context);
        if (muvex::Assertion::make(dynamic_cast<SpriteBatchGridJoinableJoiningContext*>(context))) context->add(this);
    };
    setCreationFunction(getCreateCornerJointFunction(batchNode_, style_), bridgeAndEnlist);
    resetDisplay();
    return true;
}

// The batch is null until init() has made it, hence the check.
void SpriteBatchGridJoinableNode::onDisplayedColorChanged() {
    if (batchNode_) batchNode_->setColor(getDisplayedColor());
}

void SpriteBatchGridJoinableNode::resetDisplay() {
    batchNode_->removeAllChildren();
    // The marks are only detached; cornerMarks_ keeps them for the next time they are shown.
    for (engine::Node* mark : cornerMarks_) {
        if (mark) mark->removeFromParent();
    }
    addBlockBody(batchNode_, style_);
}

void SpriteBatchGridJoinableNode::refreshCornerSprites() {
    if (!style_.marksOuterCorners) return;
    // Index 0 stands for offset -1 and index 1 for +1. A corner is marked when neither edge beside
    // it is joined; the diagonal neighbour doesn't count.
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
    // Picture, width and colour are settled when a mark is first shown, the width being 0.35 * 64
    // = 22.4 units. Later calls only put the same mark back.
    if (!mark) {
        const auto color = style_.markColor.value_or(muvex::colorhelper::from(getColor())->deltargb(30)->get3B());
        const std::string image = "test/corner" + std::to_string(i) + std::to_string(j) + ".png";
        mark = spritehelper::newsprite(image)->stw(0.35f * getContentSize().width)->center(this)->color(color)->get();
    }
    nodehelper::set(mark)->tryadd(this);
}

}  // namespace shapes
