#pragma once

namespace vashtel {

class Planet;

// For developers: puts the things that no run shows round that planet.
void showCuriosities(Planet* planet);

}  // namespace vashtel
