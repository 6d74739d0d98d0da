/*
 * Builds the current set of missions and switches its listeners on and off. addListeners() loads
 * the set through a table of member functions indexed by currentIndex_, and reload() changes over
 * once that index differs from the loaded one. A completed mission reports to missionComplete(),
 * which starts an effect.
 */
#include "quorvel/controller/missions/MissionManager.h"

#include "muvex/utils/Assertion.h"
#include "quorvel/controller/missions/MissionObjective.h"
#include "quorvel/controller/missions/MissionSet.h"
#include "quorvel/view/effects/MissionEffect.h"

#include <iterator>

namespace quorvel {

namespace {

Mission* newMission(const char* name, int rings, int ring) {
    auto* mission = engine::autoreleased(new Mission(name));
    mission->setObjective(engine::autoreleased(new RingClear(mission, rings, ring)));
    return mission;
}

}  // namespace

MissionManager::MissionManager() = default;
MissionManager::~MissionManager() = default;

void MissionManager::loadCurrentSet() {
    static constexpr void (MissionManager::*SETS[])() = {&MissionManager::loadMission1};
    // A negative index becomes a huge one here, so one comparison rejects both ends. A set loaded
    // earlier then stays in place.
    const auto index = static_cast<std::size_t>(currentIndex_);
    if (!muvex::Assertion::make(index < std::size(SETS))) return;
    (this->*SETS[index])();
    loadedIndex_ = currentIndex_;
}

void MissionManager::loadMission1() {
    engine::RefVector<Mission> missions;
    missions.pushBack(newMission("Clear a ring", 1, 1));
    missions.pushBack(newMission("Play for 3 minutes", 1, 2));
    auto* monitor = engine::autoreleased(new FollowZoomShiftMonitor);
    loadedSet_ = engine::autoreleased(new MissionSet(missions, monitor));
}

void MissionManager::addListeners() {
    if (std::exchange(listening_, true)) return;
    loadCurrentSet();
    if (loadedSet_) loadedSet_->addListeners();
}

void MissionManager::removeListeners() {
    if (std::exchange(listening_, false) && loadedSet_) loadedSet_->removeListeners();
}

// The old set stops listening before addListeners() replaces it, as afterwards loadedSet_ no
// longer leads to it.
void MissionManager::reload() {
    if (listening_ && loadedIndex_ == currentIndex_) return;
    removeListeners();
    addListeners();
}

// A set that is still the current one keeps listening.
void MissionManager::unload() {
    if (loadedIndex_ != currentIndex_) removeListeners();
}

void MissionManager::missionComplete(Mission*) { engine::autoreleased(new MissionEffect)->init(); }

}  // namespace quorvel
