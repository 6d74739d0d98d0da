#include "sklenta/model/supervisors/RaceSupervisors.h"

#include "engine/base/Random.h"

namespace sklenta::model {

namespace {

constexpr float GO = 0.8f;  // of the countdown's straight

// How many units the player is short of "Go!" when a van leaves. Everybody wins the first race, and whoever cuts the
// sharp bends can win the hardest.
float leadIn(int race, bool leftVan) {
    constexpr int HARDEST = 5;
    if (race == 1) return -30;
    const auto lead = float(40 * (std::min(race, HARDEST) - 1));
    return leftVan ? lead : lead / 2;
}

}  // namespace

void PrepareAILevelSupervisor::furnishLevel() {
    for (const auto& [share, text] : {std::pair(0.2f, "Ready?"), {0.5f, "Set"}, {GO, "Go!"}}) {
        getLevel()->getCursor()->setRatio(share);
        world_->display->addBouncePathText(getLevel(), text);
    }
}

void PrepareAILevelSupervisor::createNext() {
    constexpr float UNEVEN = 12;
    goOnWith<SequenceLevelSupervisor>();
    // Never quite from the same place, or the same first bump would decide each try of a race.
    const float ahead = engine::uniformFloat(-UNEVEN, UNEVEN);
    for (int side : {1, -1}) addVan(side, ahead);
    world_->display->startCountdown();
}

void PrepareAILevelSupervisor::addVan(int side, float ahead) {
    constexpr float ASIDE = 28;
    const float lead = leadIn(world_->tour.getRace(), side > 0);

    Character* van = Character::create(*world_);
    addCharacter(van);
    van->setLevelSupervisor(this);
    auto* cursor = van->getActiveCamera()->getCursor();
    const float go = GO * cursor->getTotalDistance();
    cursor->advanceForward(go + ahead);
    van->startLoop(cursor->getPoint() + cursor->getNormal().perpendicular() * (ASIDE * float(side)));
    van->createCollectibleCollisionListener();  // or it would push the coins about
    van->driveOffWhen([player = getPlayer(), start = cursor->front(), go, lead] {
        return player->getPosition().distance(start) >= go - lead;
    });
}

std::unique_ptr<LevelPathGenerator> SequenceLevelSupervisor::createPathGenerator() const {
    constexpr unsigned long COURSE = 400;
    return std::make_unique<RandomPathGenerator>(COURSE);
}

Level* SequenceLevelSupervisor::createLevel(const LevelPathGenerator& generator) {
    setLevelMultiplier(1);
    Level* level = LevelSupervisor::createLevel(generator);
    level->id = ++world_->races;
    return level;
}

// The coins mark the line of a good driver: inside in the sharp bends, and in the middle through the gentle ones.
void SequenceLevelSupervisor::furnishLevel() {
    constexpr float SHARP[] = {195, 385, 980, 1135, 1725, 1885, 2475, 2635};
    constexpr float GENTLE[] = {730, 1510, 2260, 2960};
    constexpr float INSIDE = 0, MIDDLE = 0.5f;
    const auto place = [this](float along, float across) {
        auto* cursor = getLevel()->getCursor();
        cursor->setFront();
        cursor->advanceForward(along);
        getLevel()->addCollectible(cursor->getPoint(), cursor->getNormal().perpendicular(), across);
    };
    for (float bend : SHARP)
        for (float step : {-32.0f, 32.0f}) place(bend + step, INSIDE);
    for (float bend : GENTLE)
        for (float step : {-40.0f, 0.0f, 40.0f}) place(bend + step, MIDDLE);
    world_->display->addFinishLine(getLevel());
    world_->loop->addUpdatable(this, [this](float) { watchBends(); });
}

void SequenceLevelSupervisor::createNext() { goOnWith<ResultsLevelSupervisor>(); }

bool SequenceLevelSupervisor::isWorthBraking(float unitsFromStart) {
    constexpr float QUARTER = 750, BEGIN = 90, END = 340;
    const float along = std::fmod(unitsFromStart, QUARTER);
    return unitsFromStart < 4 * QUARTER && along > BEGIN && along < END;
}

// Who brakes in time drives round the inside of a sharp bend. There are two in each quarter, after a gentle one.
void SequenceLevelSupervisor::watchBends() {
    constexpr float CLOSE = 25;
    constexpr std::size_t ENOUGH = 6;  // of eight
    if (getPlayer()->getActiveLevel() != getLevel()) return;
    for (const auto& [mark, left, index] : getLevel()->getTurnControlPoints()) {
        const int inQuarter = index % RandomPathGenerator::TURNS;
        if (inQuarter != 1 && inQuarter != 2) continue;
        if (getPlayer()->getPosition().distance(mark) > CLOSE || !cutBends_.insert(index).second) continue;
        world_->display->cutBend(mark);
        if (cutBends_.size() == ENOUGH) world_->tour.learnBends();
    }
}

Hint SequenceLevelSupervisor::getHint() const {
    constexpr float REACTION = 45;  // units that the car drives before the player has followed
    if (!world_->tour.needsHints()) return Hint::None;
    const float along = getPlayer()->getActiveCamera()->getCursor()->measureDistance();
    return isWorthBraking(along + REACTION) ? Hint::Hold : Hint::LetGo;
}

void SequenceLevelSupervisor::finish(Character* car) {
    if (car != getPlayer()) {
        if (losses_++ == 0) world_->display->finishRace(car, true);
        return destroyCharacter(car);
    }
    if (!getNext()) return;
    for (const auto& rival : getRivals()) destroyCharacter(rival);
    if (losses_ == 0) world_->tour.winRace();
    world_->display->finishRace(car, losses_ == 0);
    LevelSupervisor::finish(car);
    Level* results = getNext()->getLevel();
    write(results, 0.5f, losses_ > 0 ? "You Lose\n:(" : "You Win\n:)");
    if (losses_ > 0) write(results, 0.75f, "Try again");
}

void SequenceLevelSupervisor::destroyCharacter(Character* rival) {
    constexpr float FADING_SECONDS = 0.5f;
    fading_.pushBack(rival);
    removeCharacter(rival);
    rival->setLevelSupervisor(nullptr);
    world_->display->fadeOutCharacter(rival);
    const auto takeAway = [this, rival] {
        if (!fading_.contains(rival)) return;
        rival->destroy();
        fading_.eraseObject(rival);
    };
    world_->calls.schedule(this, takeAway, FADING_SECONDS);
}

void SequenceLevelSupervisor::destroy() {
    for (const auto& rival : std::exchange(fading_, {})) rival->destroy();
    LevelSupervisor::destroy();
}

void ResultsLevelSupervisor::createNext() { goOnWith<TapToContinueLevelSupervisor>(); }

void TapToContinueLevelSupervisor::setBreakingListenerEnabled(bool enabled) {
    if (!enabled) return void(world_->loop->removeUpdatable(this));
    world_->loop->addUpdatable(this, [this](float) {
        if (getPlayer()->isBraking() && getPlayer()->getActiveLevel() == getLevel()) goOn();
    });
}

// The next straight is laid already, so it is the one that leads on.
void TapToContinueLevelSupervisor::goOn() {
    if (auto* next = dynamic_cast<TapToContinueLevelSupervisor*>(getNext())) next->setAdvance(true);
}

void TapToContinueLevelSupervisor::createNext() {
    if (advance_) return goOnWith<PrepareAILevelSupervisor>();
    goOnWith<TapToContinueLevelSupervisor>();
    write(getLevel(), 0.5f, "Tap\n\nto\n\ncontinue");
}

}  // namespace sklenta::model
