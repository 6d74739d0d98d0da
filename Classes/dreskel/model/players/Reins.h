#pragma once

#include "engine/base/Ref.h"

#include <set>

namespace dreskel {

class EntityManager;
class Player;

// The player's fingers on his racer: it pushes until the last one lifts. Who has rolled to and fro in one valley for
// four seconds is lost. Then even a tap pushes until the racer is out, since short ones alone would never get it there.
class Reins : public engine::Ref {
public:
    explicit Reins(const EntityManager* field) : field_(field) {}

    void press(int finger);
    void letGo(int finger);
    void update(float dt);  // in play

    bool isHeld() const { return !fingers_.empty(); }
    bool isLost() const { return lost_; }
    bool isInTurn() const { return side_ == 0; }  // where no finger is needed

private:
    Player* racer() const;

    const EntityManager* field_;  // owned by the same level
    std::set<int> fingers_;
    float side_ = 0;       // of the island: 1 above, -1 below, 0 in a turn
    float furthest_ = 0;   // units along it
    float sinceThen_ = 0;  // seconds
    bool lost_ = false;
};

}  // namespace dreskel
