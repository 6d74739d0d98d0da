#pragma once

#include "sklenta/model/car/Character.h"

namespace sklenta::model {

enum class Hint { None, LetGo, Hold };

// Looks after one level: its shape, what is written on it, the cars on it, and which level comes next. Three of them
// form a chain: the level behind the cars, the one under them and the one ahead.
class LevelSupervisor : public engine::Ref {
public:
    // Its level goes on where that of the previous one ends.
    template <class Kind>
    static LevelSupervisor* create(World& world, Character* player, LevelSupervisor* previous) {
        LevelSupervisor* supervisor = engine::autoreleased(new Kind);
        supervisor->init(world, player, previous);
        return supervisor;
    }
    virtual void destroy();
    void destroyRivals();

    virtual void createNext() = 0;  // when the cars have come onto its level
    void setNext(LevelSupervisor* next);

    void addCharacter(Character* car);
    virtual void finish(Character* car);                 // it has reached the end of the level
    virtual Hint getHint() const { return Hint::None; }  // to the player, who is on the level

    Character* getPlayer() const { return player_; }
    Level* getLevel() const { return level_; }
    LevelSupervisor* getPrevious() const { return previous_; }
    LevelSupervisor* getNext() const { return next_; }

protected:
    virtual std::unique_ptr<LevelPathGenerator> createPathGenerator() const { return createEmptyPathGenerator(); }
    std::unique_ptr<LevelPathGenerator> createEmptyPathGenerator() const { return straight(1); }
    virtual void furnishLevel() {}  // texts, coins and whatever watches the player

    // They go on where the previous level ends.
    Level* doCreateLevel(const LevelPathGenerator& generator) const;
    Level* createEmptyLevel() const { return doCreateLevel(*createEmptyPathGenerator()); }
    virtual Level* createLevel(const LevelPathGenerator& generator);  // at this supervisor's speed
    virtual void destroyLevel(Level* level) { level->destroy(); }
    void setLevelMultiplier(float share) { speedMultiplier_ = share; }  // of the top speed; before the level is made

    float standardLength() const { return world_->viewSize.height * 1.415f * 0.6f; }
    std::unique_ptr<LevelPathGenerator> straight(float standardLengths) const;
    static void write(Level* level, float share, const std::string& text);
    template <class Kind>
    void goOnWith() {
        setNext(create<Kind>(*world_, player_, this));
    }
    void removeCharacter(Character* car);
    std::vector<engine::RefPtr<Character>> getRivals() const;

    World* world_ = nullptr;

private:
    void init(World& world, Character* player, LevelSupervisor* previous);

    engine::RefPtr<Level> level_;
    engine::RefPtr<LevelSupervisor> previous_;
    engine::RefPtr<LevelSupervisor> next_;
    engine::RefPtr<Character> player_;
    engine::RefVector<Character> characters_;  // the player is among them from the start
    float speedMultiplier_ = 0.65f;
};

// A bare straight that leads nowhere by itself.
class EmptyLevelSupervisor : public LevelSupervisor {
public:
    void createNext() override {}
};

}  // namespace sklenta::model
