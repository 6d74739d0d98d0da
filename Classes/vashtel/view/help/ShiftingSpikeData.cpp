/*
 * Keeps a chain of spikes moving round a planet's edge, each one calling for its successor when it
 * has grown and again when it has shrunk.
 */
#include "vashtel/view/help/ShiftingSpikeData.h"

#include "vashtel/model/obstacles/RotatingSpikesObstacle.h"

#include <cmath>
#include <numbers>

namespace vashtel {

ShiftingSpikeData* ShiftingSpikeData::create(Node* drawing, float radius) {
    auto* wave = engine::autoreleased(new ShiftingSpikeData);
    wave->drawing_ = drawing;
    wave->radius_ = radius;
    return wave;
}

void ShiftingSpikeData::tryAddSpike() {
    constexpr float WIDTH = 10;
    if (count_ >= RotatingSpikesObstacle::MOST_TEETH) return;

    auto* look = spritehelper::newsprite("obstacles/rotatingSpike.png")->color(dress::palette().highlightColor);
    look->stw(WIDTH)->anchor({0.5f, 0})->name("spike")->zorder(6)->add(drawing_);
    Node* spike = look->rotrad(-std::numbers::pi_v<float> / 2 - angle_)->pos(Vec2::forAngle(angle_) * radius_)->get();
    // The angle that a chord of 10 spans, so neighbours stand base to base: about 0.18 at radius
    // 55.
    angle_ += 2 * std::asin(WIDTH / 2 / radius_);
    ++count_;

    const engine::RefPtr<ShiftingSpikeData> self(this);
    const auto makeWay = [self, spike] {
        // Frees the place before asking for a spike. With the band full, the call after growing
        // added none, and this one carries the chain on.
        --self->count_;
        self->tryAddSpike();
        spike->removeFromParent();
    };
    RotatingSpikesObstacle::growAndShrink(
        spike, spike->getScale(), [self] { self->tryAddSpike(); }, makeWay);
}

}  // namespace vashtel
