/*
 * Builds a block from sprites that remain children of its parent node. The creation functions keep
 * a copy of the style but a bare pointer to the parent, so they mustn't be called once it is gone.
 * Each call adds another sprite, at once, and the context only decides whether it is animated.
 */
#include "common/joinable/SpriteJoints.h"

#include "engine/scene/Node.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace common {

namespace {

engine::Node* addFrame(engine::Node* parent, const BlockStyle& style, const char* part, float angle) {
    // The part "side" gives "block_side_128.png" or "block_side_64.png". The larger frames are
    // halved, so both kinds come out at the same size.
    const std::string frame = std::string("block_") + part + (style.smallImages ? "_64" : "_128") + ".png";
    parent->setCascadeColorEnabled(true);
    return muvex::spritehelper::newsprite(frame)->scale(style.smallImages ? 1 : 0.5f)->rot(angle)->add(parent)->get();
}

void fadeIn(engine::Node* joint, float seconds) {
    joint->setOpacity(0);
    muvex::actionhelper::newaction()->fadein(seconds)->easesineout()->run(joint);
}

}  // namespace

engine::Node* addBlockBody(engine::Node* parent, const BlockStyle& style) { return addFrame(parent, style, "full", 0); }

GridJoinable::SideFunction getCreateSideJointFunction(engine::Node* parent, const BlockStyle& style) {
    return [=](int, int, float angle, const engine::Vec2& direction, GridJoinable::Context* context) {
        engine::Node* bridge = addFrame(parent, style, "side", angle);
        if (!context || !context->animated) return;
        const engine::Vec2 slide = direction * muvex::nodehelper::width(bridge) * 0.3f;
        // It starts 0.3 of its width back towards the block's middle, and the move by the same
        // vector ends at the parent's origin.
        bridge->setPosition(-slide);
        muvex::actionhelper::newaction()->moveby(style.sideJointSeconds, slide)->easesineout()->run(bridge);
        // A second action on the same node, which runs alongside the move and takes as long.
        if (style.sideJointFades) fadeIn(bridge, style.sideJointSeconds);
    };
}

GridJoinable::CornerFunction getCreateCornerJointFunction(engine::Node* parent, const BlockStyle& style) {
    return [=](int, int, float angle, GridJoinable::Context* context) {
        engine::Node* filler = addFrame(parent, style, "corner", angle);
        if (context && context->animated) fadeIn(filler, style.cornerJointSeconds);
    };
}

}  // namespace common
