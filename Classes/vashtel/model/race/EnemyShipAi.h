#pragma once

namespace vashtel {

class EnemyShip;

// How a rival flies: faster from planet to planet, and never further than one ahead of the player.
class EnemyShipAi {
public:
    float baseSpeed = 20;  // metres a second, as are the next two
    float speedPerSequence = 0.15f;
    float maxSpeedCap = 28;

    explicit EnemyShipAi(EnemyShip* ship) : ship_(ship) {}

    void update(float dt);  // lets the ship take the next passage, or keeps it circling
    void onSequenceChanged(int sequence);

private:
    EnemyShip* ship_;  // it owns its brain
};

}  // namespace vashtel
