#pragma once

#include "dreskel/view/screens/animals/SelectionAnimal.h"
#include "engine/base/Containers.h"
#include "engine/input/Touch.h"
#include "engine/scene/Layer.h"
#include "muvex/model/core/loop/MainGameLoop.h"

namespace dreskel {

// A mobile of all the animals: they hang from a planet that a finger turns, five at a time, with physics of its own.
// Whichever hangs in the middle after that, or is tapped there, is the chosen one. A tap beside the panel closes it.
class GameplayCharacterSelectLayer : public engine::Layer {
public:
    static constexpr int NONE = -1;

    static GameplayCharacterSelectLayer* create();
    int getChosen() const { return chosen_; }  // an index in the table of animals; NONE until a finger has chosen
    bool init() override;
    void update(float dt) override;

    // Indices outside the table of animals do nothing.
    void addAnimal(int index);  // hangs it on
    void removeAnimal(int index);

    // Called when it closes.
    void setReturnCallback(std::function<void()> onClose) { returnCallback_ = std::move(onClose); }
    bool onBackButton() const { return false; }
    void fadeOutAndCall(engine::Action*) {}           // it rolls out instead
    static float getAngleDeltaRad(float a, float b);  // a − b, from −π up to π

private:
    int findNearest() const;  // animal to the middle
    void choose(int index);
    void settle();
    float aheadOf(int index) const;
    void hangPlanet(engine::Node* content);
    void createAnimal(int index);
    void listenToTouches();
    bool grab(engine::Touch* touch);
    void turn(float units);
    void letGo();
    void tap(const engine::Vec2& location);

    muvex::AtomicRef<muvex::CollisionWorld*> world_;
    muvex::AtomicRef<muvex::CollisionEntity*> planet_;
    engine::RefMap<int, SelectionAnimal> animals_;  // those that have been seen
    muvex::AtomicRef<muvex::MainGameLoop*> loop_;   // the race's stands still meanwhile
    int middle_ = 0;                                // the animal that hangs lowest; past either end of the table too
    int chosen_ = NONE;
    bool comesBack_ = false;  // from beyond the table
    bool held_ = false;       // by a finger
    std::function<void()> returnCallback_;
};

}  // namespace dreskel
