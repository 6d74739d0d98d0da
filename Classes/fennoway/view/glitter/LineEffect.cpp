/*
 * Fills a picture's shape with moving bars. A second sprite of the same image file is the stencil
 * of a clip node, and each bar in it moves itself through its own scheduled callback, so the
 * caller has nothing to update.
 */
#include "fennoway/view/glitter/LineEffect.h"

#include "engine/base/Random.h"
#include "engine/scene/Sprite.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace fennoway {

engine::Node* createLineEffect(engine::Node* layer, common::Image* mask) {
    using engine::uniformFloat;
    using muvex::nodehelper;

    nodehelper::set(mask->sprite)->color(0x0FBEE8);
    engine::Node* stencil =
        muvex::spritehelper::newsprite(mask->filePath)->stw(mask->size.width)->pos(mask->center)->get();
    engine::Node* clip = muvex::clipperhelper::newclip()->alphathreshold(0.05f)->stencil(stencil)->get();
    layer->addChild(clip, mask->sprite->getLocalZOrder());

    const engine::Rect area = mask->getRect();
    for (float y = area.getMinY(); y < area.getMaxY();) {
        const float height = uniformFloat(8, 15), length = uniformFloat(100, 200);
        const float opacity = uniformFloat(0.2f, 0.6f), speed = uniformFloat(200, 600);
        const float scale = height / 30, lap = area.size.width + length;
        for (float behind : {0.0f, length + uniformFloat(5, 40)}) {
            // The size is divided by the scale, so the bar is still `length` wide once scaled: 100
            // at height 15 is made 200 wide and drawn at 0.5.
            nodehelper* look = nodehelper::newscale9sprite("small")->size({length / scale, 25})->scale(scale);
            engine::Node* bar =
                look->opacity(opacity)->pos({area.getMidX() - behind, y + height / 2})->add(clip)->get();
            bar->schedule("race", [=](float dt) {
                const float x = bar->getPositionX() + speed * dt;
                // At that x the bar's left edge has just passed the area's right edge. One lap
                // back, its right edge touches the left edge, so the jump isn't seen.
                bar->setPositionX(x > area.getMidX() + lap / 2 ? x - lap : x);
            });
        }
        y += height + 4;
    }
    return clip;
}

}  // namespace fennoway
