/*
 * Numbers missions, starts a mission's objective once and passes its completion on to the
 * session's mission manager, if there is one.
 */
#include "quorvel/controller/missions/Mission.h"

#include "quorvel/QRVGameplaySession.h"
#include "quorvel/controller/missions/MissionManager.h"
#include "quorvel/controller/missions/MissionObjective.h"

namespace quorvel {

int Mission::indexes = 0;

Mission::Mission(std::string name) : index_(++indexes), name_(std::move(name)) {}

Mission::~Mission() = default;

void Mission::setObjective(MissionObjective* objective) { objective_ = objective; }

// Set the objective first: the mission counts as active even without one, and later calls return
// early.
void Mission::activate() {
    if (std::exchange(active_, true) || !objective_) return;
    objective_->activate();
}

void Mission::objectiveComplete(MissionObjective*) {
    completed_ = true;
    if (auto* manager = QRVGameplaySession::getInstance()->getMissionManager()) manager->missionComplete(this);
}

}  // namespace quorvel
