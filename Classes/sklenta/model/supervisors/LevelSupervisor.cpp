/*
 * Runs one link in the chain of levels. init() shapes the level, furnishes it and puts the player
 * on it, and finish() hands cars on to the next supervisor. Once the last car has left, the level
 * behind is destroyed, and the next supervisor creates its own successor and becomes the current
 * one.
 */
#include "sklenta/model/supervisors/LevelSupervisor.h"

#include "muvex/utils/Assertion.h"

namespace sklenta::model {

using namespace engine;
using muvex::Assertion;

// Called after construction, because a constructor of this class would not reach the overrides in
// Kind. The level must exist before it is furnished or given a car.
void LevelSupervisor::init(World& world, Character* player, LevelSupervisor* previous) {
    world_ = &world;
    player_ = player;
    previous_ = previous;
    level_ = createLevel(*createPathGenerator());
    furnishLevel();
    addCharacter(player);
}

Level* LevelSupervisor::doCreateLevel(const LevelPathGenerator& generator) const {
    Level::Place place{Vec2(world_->viewSize) / 2};
    if (previous_) {
        auto* end = previous_->level_->getCursor();
        // Moves the previous level's shared cursor and leaves it at the end.
        end->setBack();
        place = {end->getPoint(), end->getNormal()};
    }
    return Level::create(*world_, generator, place);
}

Level* LevelSupervisor::createLevel(const LevelPathGenerator& generator) {
    Level* level = doCreateLevel(generator);
    level->speedMultiplier = speedMultiplier_;
    return level;
}

std::unique_ptr<LevelPathGenerator> LevelSupervisor::straight(float standardLengths) const {
    return std::make_unique<StraightLinePathGenerator>(standardLength() * standardLengths);
}

void LevelSupervisor::write(Level* level, float share, const std::string& text) {
    // The display call takes no position, so the cursor has to be set first.
    level->getCursor()->setRatio(share);
    level->getWorld().display->addPathText(level, text);
}

void LevelSupervisor::setNext(LevelSupervisor* next) {
    Assertion::make(!next_);
    next_ = next;
}

void LevelSupervisor::addCharacter(Character* car) {
    if (!Assertion::make(!characters_.contains(car))) return;
    car->addLevel(level_);
    characters_.pushBack(car);
}

// The player keeps the level awake until it is taken up: it can still be seen.
void LevelSupervisor::removeCharacter(Character* car) {
    if (car != player_) car->removeLevel(level_);
    characters_.eraseObject(car);
}

// Returns a copy, so callers can remove cars while they loop over it.
std::vector<RefPtr<Character>> LevelSupervisor::getRivals() const {
    std::vector<RefPtr<Character>> rivals;
    std::ranges::copy_if(characters_, std::back_inserter(rivals), [this](const auto& car) { return car != player_; });
    return rivals;
}

void LevelSupervisor::finish(Character* car) {
    if (!next_) return;  // a rival is still a whole level behind, and the road isn't laid before it has caught up
    Assertion::make(characters_.contains(car));
    removeCharacter(car);
    // The player is already there: the next supervisor added it in init().
    if (car != player_) next_->addCharacter(car);
    car->setLevelSupervisor(next_);
    if (!characters_.empty() || !previous_) return;

    const RefPtr<LevelSupervisor> behind = std::exchange(previous_, nullptr);
    // Drops the hold that removeCharacter() left in place when the player finished that level.
    player_->removeLevel(behind->level_);
    behind->destroy();
    next_->createNext();
    world_->current = next_;
}

void LevelSupervisor::destroyRivals() {
    for (const auto& rival : getRivals()) {
        removeCharacter(rival);
        rival->destroy();
    }
}

void LevelSupervisor::destroy() {
    Assertion::make(getRivals().empty());
    world_->loop->removeUpdatable(this);
    if (level_) destroyLevel(std::exchange(level_, nullptr));
    characters_.clear();
    player_.reset();
    // Neighbours hold references to each other, so without these resets neither would be freed.
    previous_.reset();
    next_.reset();
}

}  // namespace sklenta::model
