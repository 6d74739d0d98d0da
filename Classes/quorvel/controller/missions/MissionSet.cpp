/*
 * Passes starting and stopping on to the missions that run together, and after them to their
 * monitor.
 */
#include "quorvel/controller/missions/MissionSet.h"

namespace quorvel {

MissionSet::MissionSet(engine::RefVector<Mission> missions, MissionMonitor* monitor)
    : missions_(std::move(missions)), monitor_(monitor) {}

void MissionSet::addListeners() {
    for (const auto& mission : missions_) mission->addListeners();
    if (monitor_) monitor_->activate();
}

void MissionSet::removeListeners() {
    for (const auto& mission : missions_) mission->removeListeners();
    if (monitor_) monitor_->deactivate();
}

Mission* MissionSet::getMissionAt(int index) const {
    // A negative index has to be ruled out before the cast, which would turn it into a huge
    // unsigned number.
    return index >= 0 && index < static_cast<int>(missions_.size()) ? missions_[static_cast<std::size_t>(index)]
                                                                    : nullptr;
}

}  // namespace quorvel
