/*
 * Shows a short burst on a board: rays round a white dot that swell and fade, and stars that fly
 * outwards. Nothing is kept here, since each node removes itself at the end of its fade. The burst
 * itself isn't changed, so one can be shown any number of times.
 */
#include "brunquet/view/Burst.h"

#include "engine/scene/DrawNode.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/spritehelper.h"

#include <numbers>

namespace brunquet::view {

using namespace engine;
using muvex::actionhelper;
using muvex::nodehelper;

namespace {

constexpr int IN_FRONT = 6;
constexpr int STAR_COLORS[] = {0xF08A2C, 0x1FA3B5, 0xFFC93C};  // those of the balls

Vec2 spoke(int number, int count) {
    // The fifth of a step turns the ring a little, so that no spoke points straight to the right:
    // eight rays start at 9 degrees and stand 45 apart.
    return Vec2::forAngle(2 * std::numbers::pi_v<float> * (float(number) + 0.2f) / float(count));
}

}  // namespace

void Burst::addTo(Node* board, const Vec2& place) const {
    constexpr int RAYS = 8;
    auto* flash = DrawNode::create();
    for (int i = 0; i < RAYS; ++i)
        flash->drawSegment(spoke(i, RAYS) * radius * 0.45f, spoke(i, RAYS) * radius, radius / 12, ColorRgbaF(rays));
    flash->drawDot({}, radius / 5, ColorRgbaF(1, 1, 1, 1));
    nodehelper::set(flash)->pos(place)->zorder(IN_FRONT)->scale(0.5f)->add(board);
    // Two actions run side by side: the growth takes the whole time, the fade only its second
    // half.
    actionhelper::newaction()->scaleto(seconds, 1)->easesineout()->run(flash);
    actionhelper::newaction()->sequence()->delay(seconds / 2)->fadeout(seconds / 2)->removeself()->end()->run(flash);

    for (int i = 0; i < stars; ++i) {
        auto* star = muvex::spritehelper::newsprite("brunquet/star.png");
        Node* node = star->color(STAR_COLORS[i % 3])->stw(14)->pos(place)->zorder(IN_FRONT)->add(board)->get();
        // Stars end at 1.4 times the radius, beyond the tips of the rays.
        actionhelper::newaction()->moveby(seconds, spoke(i, stars) * radius * 1.4f)->easesineout()->run(node);
        actionhelper::newaction()->sequence()->delay(seconds / 2)->fadeout(seconds / 2)->removeself()->end()->run(node);
    }
}

}  // namespace brunquet::view
