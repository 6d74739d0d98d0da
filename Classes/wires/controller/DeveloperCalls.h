#pragma once

#include <functional>
#include <string>

namespace engine {
class Node;
}

namespace wires {

// For scripts, in every game on wires, once the menu is up:
//
//     call challenge-layer  the wait for a challenger
//     call tutorial         the easier way to play
//     call score N          adds so many points
void offerDeveloperCalls();

// For a game's own screens.
void offerInPlaceOfTheMenu(const std::string& name, std::function<engine::Node*(std::function<void()> onPlay)> create);

}  // namespace wires
