/*
 * Sets strokes evenly on a circle around the middle; each flies outwards, fades and removes
 * itself.
 */
#include "yabbel/view/hud/Rays.h"

#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

#include <cmath>
#include <numbers>

namespace yabbel {

using engine::Vec2;

void throwRays(engine::Node* layer, const Vec2& middle, const engine::Size& size, int count,
               const engine::ColorRgb& color) {
    constexpr float SECONDS = 0.35f, LENGTH = 14, WAY = 14;
    for (int i = 0; i < count; ++i) {
        // The half step keeps strokes off the rightward axis: four of them point to 45, 135, 225
        // and 315 degrees.
        const float angle = 2 * std::numbers::pi_v<float> * (i + 0.5f) / count;
        const Vec2 outwards(std::cos(angle), std::sin(angle));
        auto* stroke = muvex::spritehelper::newsprite("pixel.png")->scaleXToWidth(LENGTH)->scaleYToHeight(2.5f);
        engine::Node* ray = stroke->color(color)->rotrad(-angle)->zorder(2)->add(layer)->get();
        // Half the diagonal clears the corners: a size of 60 by 80 gives 50 + 14 = 64.
        ray->setPosition(middle + outwards * (Vec2(size).length() / 2 + LENGTH));
        auto* flight = muvex::actionhelper::newaction()->sequence()->spawn()->fadeout(SECONDS)->easesinein();
        flight->moveby(SECONDS, outwards * WAY)->easesineout()->end()->removeself()->end()->run(ray);
    }
}

}  // namespace yabbel
