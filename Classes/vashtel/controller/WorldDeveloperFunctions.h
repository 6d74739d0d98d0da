#pragma once

namespace vashtel {

// What a script can `call` to see things of the world without flying to them:
//   obstacle 0..8   on the ship's planet, "next-obstacle" on the one after it
//   powerup 0..4
//   palette 0..12   and a fresh run in it
//   curiosities     the things that no run shows, round the ship's planet
void addWorldDeveloperFunctions();

}  // namespace vashtel
