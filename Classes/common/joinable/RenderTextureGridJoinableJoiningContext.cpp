/*
 * Draws joints into a block's render texture, at once or after an animation. The creation
 * functions make a node for each joint. Without animation it goes to collect() and shows up only
 * when finish() draws the lot; with animation it runs its own actions on the texture's sprite and
 * bakes itself at the end, without needing finish().
 */
#include "common/joinable/RenderTextureGridJoinableJoiningContext.h"

#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

#include <algorithm>

namespace common {

using engine::RenderTexture;
using engine::Vec2;
using muvex::actionhelper;

namespace {

// The joint is placed by half its own size, as it is drawn in the texture's coordinates: a picture
// of 128 by 128 stands at (64, 64).
engine::Node* createBakedJoint(const char* image, float angle) {
    engine::Node* joint = muvex::spritehelper::newsprite(image)->rot(angle)->get();
    joint->setPosition(Vec2(joint->getContentSize()) / 2);
    return joint;
}

// Ends the open sequence of a joint's arrival.
void showThenBake(actionhelper* arrival, engine::Node* joint, RenderTexture* texture) {
    muvex::nodehelper::set(joint)
        ->color(texture->getSprite()->getDisplayedColor())
        ->opacity(0)
        ->add(texture->getSprite());
    // In white and on its own: colour and opacity are those of the texture's sprite.
    const auto bake = [joint, texture] {
        // Leaving the parent gives up the parent's hold on the joint, so this reference keeps it
        // until it has been drawn.
        const engine::RefPtr alive(joint);
        joint->removeFromParent();
        joint->setColor(engine::ColorRgb::WHITE);
        texture->begin();
        joint->visit();
        texture->end();
    };
    arrival->func(bake)->end()->run(joint);
}

}  // namespace

RenderTextureGridJoinableJoiningContext* RenderTextureGridJoinableJoiningContext::create(bool animated) {
    return engine::autoreleased(new RenderTextureGridJoinableJoiningContext(animated));
}

GridJoinable::SideFunction RenderTextureGridJoinableJoiningContext::getCreateSideJointFunction(
    RenderTexture* texture, const BlockStyle& style) {
    // The function shares ownership of the texture and has its own copy of the style, so the
    // caller's style may go.
    return [texture = engine::RefPtr(texture), style](int, int, float angle, const Vec2& direction,
                                                      GridJoinable::Context* context) {
        engine::Node* bridge = createBakedJoint(style.bakedSideJoint, angle);
        if (!context || !context->animated) return collect(context, texture, bridge);

        // The bridge starts 0.3 of its width back towards the block's middle and ends in its
        // place. To the right, with a width of 128, it moves by 38.4, from x = 25.6 to 64.
        const Vec2 slide = direction * bridge->getContentSize().width * 0.3f;
        bridge->setPosition(bridge->getPosition() - slide);
        const float seconds = style.bakedSideJointSeconds;
        // Moving and fading run side by side in the spawn. The end() below closes only that;
        // showThenBake() adds the baking to the sequence and closes it.
        actionhelper* arrival = actionhelper::newaction()->sequence()->spawn();
        arrival->moveby(seconds, slide)->easesineout()->fadein(seconds)->easesineout()->end();
        showThenBake(arrival, bridge, texture);
    };
}

GridJoinable::CornerFunction RenderTextureGridJoinableJoiningContext::getCreateCornerJointFunction(
    RenderTexture* texture, const BlockStyle& style) {
    return [texture = engine::RefPtr(texture), style](int, int, float angle, GridJoinable::Context* context) {
        engine::Node* filler = createBakedJoint(style.bakedCornerJoint, angle);
        if (!context || !context->animated) return collect(context, texture, filler);
        actionhelper* arrival = actionhelper::newaction()->sequence();
        // The filler stays invisible during the delay. By default it starts at 0.15 seconds and is
        // complete at 0.25, just after the bridges, which take 0.2.
        if (style.bakedCornerJointDelay > 0) arrival->delay(style.bakedCornerJointDelay);
        showThenBake(arrival->fadein(style.bakedCornerJointSeconds)->easesineout(), filler, texture);
    };
}

void RenderTextureGridJoinableJoiningContext::collect(GridJoinableJoiningContext* context, RenderTexture* texture,
                                                      engine::Node* joint) {
    // Null, or a context of another class, gives null here, and the joint is never drawn. Joints
    // that aren't animated therefore need a context of this class.
    auto* baking = dynamic_cast<RenderTextureGridJoinableJoiningContext*>(context);
    if (!baking) return;
    // One entry for each texture, so that finish() begins and ends it once however many joints it
    // gets.
    auto draw = std::ranges::find_if(baking->draws_, [&](const auto& one) { return one.texture == texture; });
    if (draw == baking->draws_.end()) draw = baking->draws_.insert(draw, {texture, {}});
    draw->sprites.pushBack(joint);
}

void RenderTextureGridJoinableJoiningContext::finish() {
    // The list is emptied first, so a second finish() doesn't draw the same joints again. The list
    // taken out holds textures and joints until the loop is over.
    for (const auto& draw : std::exchange(draws_, {})) {
        draw.texture->begin();
        for (engine::Node* joint : draw.sprites) joint->visit();
        draw.texture->end();
    }
}

}  // namespace common
