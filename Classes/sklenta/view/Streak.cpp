/*
 * Draws a skid mark as a row of overlapping circles and lets squares fly while it is marking. The
 * particle doubles as the flag for that, and lies beside the streak in the parent.
 */
#include "sklenta/view/Streak.h"

#include "engine/scene/ParticleEmitter.h"
#include "muvex/utils/render/colorhelper.h"
#include "sklenta/view/Masks.h"

namespace sklenta::view {

using namespace engine;

Streak* Streak::create(const ColorRgb& color) {
    auto* streak = new Streak;
    streak->markColor_ = color;
    return created(streak, streak->init());
}

void Streak::setMarking(bool on) {
    if (on == isMarking()) return;
    // Ends the squares only; the circles drawn so far stay.
    if (!on) return std::exchange(particle_, nullptr)->end();

    particle_ = muvex::Particle::create("particles/squares.plist", 0);
    getParent()->addChild(particle_, getLocalZOrder());
    particle_->setCameraMask(FLAT_WORLD);
    setMarkColor(markColor_);
}

void Streak::setMarkColor(const ColorRgb& color) {
    markColor_ = color;
    const ColorRgb darker = muvex::colorhelper::from(color)->deltargb(-20)->get3B();
    if (particle_) particle_->setColors(ColorRgbaF(darker), ColorRgbaF(darker, 0));
}

void Streak::mark(const Vec2& point, float angle) {
    constexpr int WIDEST = 30;
    if (!isMarking() && intensity_ == 0) return;
    if (particle_) {
        particle_->setSourcePosition(point);
        particle_->getEmitter()->settings().angle.middle = angle;
    }

    const Vec2 target = point - getPosition();
    const Vec2 direction = (target - lastMark_).normalized();
    const float radius = std::max(float(intensity_) * 0.15f, 0.2f);
    const float step = 0.4f * radius;
    while (lastMark_.distance(target) > step) {
        // With an intensity of 20 the radius is 3 and the step 1.2, so a way of 5 units gets four
        // circles and leaves 0.2 for the next frame. At 0 it jumps to the target with a single
        // dot, so no line joins it to an earlier end.
        lastMark_ = intensity_ == 0 ? target : lastMark_ + direction * step;
        drawSolidCircle(lastMark_, radius, 0, 8, muvex::colorhelper::from(markColor_)->get4F());
    }
    // One up in each marking frame, so the full radius of 4.5 takes 30 of them.
    intensity_ = std::clamp(intensity_ + (isMarking() ? 1 : -2), 0, WIDEST);
}

}  // namespace sklenta::view
