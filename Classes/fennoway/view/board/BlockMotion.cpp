/*
 * Moves, tints and bursts blocks by building action chains and running them on the nodes. Moves
 * that end in a cell share one tag and close through setOff, which stops the previous one. The
 * cell is worked out from the block's grid position, so a caller assigns that first and asks for
 * the motion afterwards. Tints and breathing have tags of their own and run beside a move.
 */
#include "fennoway/view/board/BlockMotion.h"

#include "engine/scene/MotionStreak.h"
#include "fennoway/view/Palette.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/nodehelper.h"
#include "muvex/view/effects/Particle.h"

#include <cmath>

namespace fennoway::motion {

using engine::ColorRgb;
using engine::Vec2;
using muvex::actionhelper;

namespace {

constexpr int WAY_TAG = 1;
constexpr int TINT_TAG = 2;
constexpr int BREATH_TAG = 3;
constexpr float REST_SCALE = 1.02f;
constexpr float GRAVITY = 2048;  // units a second, each second
constexpr float SETTLE_SECONDS = 0.25f;
constexpr float STREAK_SECONDS = 0.15f;

Vec2 homeOf(const Block* block) { return Block::calculateGridPosition(block->getGridPosition()); }

// Closes the open sequence.
void setOff(actionhelper* way, Block* block) {
    // Two moves at once would fight over the position. The last step sets it outright and reads
    // the grid position anew, so rounding in eased or relative moves leaves no trace.
    block->stopActionByTag(WAY_TAG);
    way->func([block] { block->setPosition(homeOf(block)); })->end()->tag(WAY_TAG)->run(block);
}

}  // namespace

void place(Block* block, float lean) {
    block->stopActionByTag(WAY_TAG);
    block->setPosition(homeOf(block) + Vec2(lean, 0));
}

void dropIn(Block* block, float height, float delay) {
    block->setPosition(homeOf(block) + Vec2(0, height));
    setOff(actionhelper::newaction()->sequence()->delay(delay)->moveto(0.5f, homeOf(block))->easebackout(), block);
}

void fadeIn(Block* block, float delay) {
    block->setOpacity(0);
    actionhelper::newaction()->sequence()->delay(delay)->fadein(0.2f)->end()->run(block);
    dropIn(block, 75, delay);
}

// It falls a little too far, and springs back.
float fall(Block* block, const ColorRgb& streakColor, bool joinedLeft, bool joinedRight) {
    // Joined on the right only, the streak is 30 wide and shifted by 1, so it reaches 14 to the
    // left and 16 to the right. Joined on both sides it is 32 wide and centred.
    const Vec2 start = block->getPosition(), aside(joinedRight - joinedLeft, 0);
    // The time of a free fall, plus 0.02 s of overshoot. From 256 units up that makes 0.52 s, in
    // which the block covers about 277 units, 21 too many.
    const float seconds = std::sqrt(2 * std::abs(homeOf(block).y - start.y) / GRAVITY) + 0.02f;

    const float stroke = 28 + 2 * joinedLeft + 2 * joinedRight;
    const engine::RefPtr streak = engine::MotionStreak::create(STREAK_SECONDS, 1, stroke, streakColor, "streak.png");
    streak->setPosition(start + aside);
    block->getParent()->addChild(streak);
    actionhelper::newaction()
        ->sequence()
        ->delay(seconds + SETTLE_SECONDS + STREAK_SECONDS)
        ->removeself()
        ->end()
        ->run(streak);

    const auto descend = [=](float progress) {
        const Vec2 at = start - Vec2(0, GRAVITY / 2 * std::pow(progress * seconds, 2.0f));
        block->setPosition(at);
        streak->setPosition(at + aside);
    };
    actionhelper* way = actionhelper::newaction()->sequence()->updatefunc(seconds, descend);
    setOff(way->moveto(SETTLE_SECONDS, homeOf(block))->easebackout(), block);
    return seconds + SETTLE_SECONDS;
}

void tint(engine::Node* node, float seconds, const ColorRgb& color) {
    node->stopActionByTag(TINT_TAG);
    actionhelper::newaction()->tintto(seconds, color)->tag(TINT_TAG)->run(node);
}

void flash(Block* tile, float delay, const ColorRgb& color, const ColorRgb& backTo) {
    // Sharing the tag with tint lets a later tint cut the wave short, so that it can't end in an
    // outdated colour.
    tile->stopActionByTag(TINT_TAG);
    actionhelper* wave = actionhelper::newaction()->sequence()->delay(delay);
    wave->tintto(0.25f, color)->easesineout()->tintto(0.5f, backTo)->easesinein()->end()->tag(TINT_TAG)->run(tile);
}

void breathe(Block* block, bool on) {
    block->stopActionByTag(BREATH_TAG);
    // A breath may be stopped at any size, so the scale is put back by hand.
    block->setScale(REST_SCALE);
    if (!on) return;
    auto* breath = actionhelper::newaction()->forever()->sequence()->scaleto(0.5f, 1.05f * REST_SCALE)->easesineinout();
    breath->scaleto(0.5f, REST_SCALE)->easesineinout()->end()->end()->tag(BREATH_TAG)->run(block);
}

void wriggle(Block* block) {
    // The moves are relative and add up to zero, so they have to begin exactly in the cell.
    place(block);
    auto* way = actionhelper::newaction()->sequence()->moveby(0.05f, Vec2(2, 0))->moveby(0.1f, Vec2(-4, 0));
    setOff(way->moveby(0.05f, Vec2(2, 0)), block);
}

void hop(Block* block) {
    place(block);
    auto* way = actionhelper::newaction()->sequence()->moveby(0.1f, Vec2(0, 6))->easesineout();
    setOff(way->moveby(0.12f, Vec2(0, -6))->easesinein(), block);
}

void burst(Block* block, const ColorRgb& color, float delay) {
    auto* snippets = muvex::Particle::create("particles/squares.plist", 0.25f);
    snippets->setColors(engine::ColorRgbaF(lighter(color, 30), 1), engine::ColorRgbaF(lighter(color, 30), 0));
    muvex::nodehelper::set(snippets)->pos(block->getPosition())->zorder(1)->add(block->getParent());

    block->stopActionByTag(TINT_TAG);
    actionhelper* steps = actionhelper::newaction()->sequence()->delay(delay);
    // Growing takes 0.15 s and shrinking to nothing another 0.15 s. The block stays a child of its
    // parent until its owner removes it.
    steps->spawn()->scaleby(0.15f, 1.5f)->tintto(0.15f, lighter(color, 60))->end();
    steps->spawn()->scaleto(0.15f, 0)->tintto(0.05f, color)->end();
    steps->end()->run(block);
}

}  // namespace fennoway::motion
