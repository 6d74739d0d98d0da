#include "sklenta/model/supervisors/RaceSupervisors.h"

namespace sklenta::model {

void PrepareAILevelSupervisor::furnishLevel() {
    for (const auto& [share, text] : {std::pair(0.2f, "Ready?"), {0.5f, "Set"}, {0.8f, "Go!"}}) {
        getLevel()->getCursor()->setRatio(share);
        world_->display->addBouncePathText(getLevel(), text);
    }
}

void PrepareAILevelSupervisor::createNext() { goOnWith<SequenceLevelSupervisor>(); }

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

void SequenceLevelSupervisor::createNext() { goOnWith<ResultsLevelSupervisor>(); }

void SequenceLevelSupervisor::finish(Character* car) {
    if (car != getPlayer()) {
        ++losses_;
        return destroyCharacter(car);
    }
    if (!getNext()) return;
    for (const auto& rival : getRivals()) destroyCharacter(rival);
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
