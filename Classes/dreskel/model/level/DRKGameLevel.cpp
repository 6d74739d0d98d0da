/*
 * Holds what a race consists of, and decides when it is over and how the player stands. A rival
 * counts as ahead only once it has done all laps, so during the race the standing tells nothing of
 * who is in front.
 */
#include "dreskel/model/level/DRKGameLevel.h"

#include "dreskel/model/Display.h"
#include "dreskel/model/guides/FingerGuideAction.h"
#include "dreskel/model/level/DRKGameLevelPrototype.h"
#include "muvex/utils/Assertion.h"

namespace dreskel {

void DRKGameLevel::build(const LevelFiles& files) {
    muvex::Assertion::make(!built_);
    built_ = true;
    DRKGameLevelPrototype(*this, files).build();
}

void DRKGameLevel::setTotalLapCount(int laps) {
    totalLaps_ = laps;
    display_->setTotalLapCount(laps);
}

bool DRKGameLevel::isRaceOver() const {
    Player* player = entityManager_->getPlayer();
    // This has to come before isPlayerHome(), which uses the player without a check.
    if (!player) return false;
    if (isPlayerHome()) return true;

    constexpr float GIVEN_UP = 20;  // seconds; who is slow, or rests a little, gets on sooner
    const auto [place, racers] = getStanding();
    // With 3 rivals, all of them home, place and racers are both 4. Without rivals both are 1, and
    // the first condition keeps a lone player from being given up.
    return place > 1 && place == racers && player->getSecondsWithoutHeadway() > GIVEN_UP;
}

bool DRKGameLevel::isPlayerHome() const { return entityManager_->getPlayer()->getCurrentLapNumber() >= totalLaps_; }

DRKGameLevel::Standing DRKGameLevel::getStanding() const {
    Standing standing;
    for (const Player* rival : entityManager_->getPlayers()) {
        if (rival == entityManager_->getPlayer()) continue;
        ++standing.racers;
        if (rival->getCurrentLapNumber() >= totalLaps_) ++standing.place;
    }
    return standing;
}

void DRKGameLevel::toggleApplyPlayerForce() {
    Player* player = entityManager_->getPlayer();
    auto* guide = player ? entityManager_->getFingerAction(player) : nullptr;
    if (guide) guide->setApplyForce(!guide->getApplyForce());
}

}  // namespace dreskel
