/*
 * Eases a node, a sixteenth of the remaining way per update, towards a lean or scale whose target
 * itself drifts back to rest.
 */
#include "quorvel/controller/missions/MissionMonitor.h"

#include <algorithm>

namespace quorvel {

void BoardShiftMonitor::update(float) {
    const engine::Vec2 offset = node_->getPosition() - base_;
    node_->setPosition(node_->getPosition() + (target_ - offset) / 16);
    target_ *= 0.9f;
}

void ZoomOut::update(float) {
    node_->setScale(node_->getScale() + (target_ - node_->getScale()) / 16);
    target_ = std::min(target_ * 1.01f, 1.0f);
}

}  // namespace quorvel
