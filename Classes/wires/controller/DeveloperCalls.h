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

// For a game's own calls. The function runs while there is a session, with the number behind the name.
void offerCall(const std::string& name, std::function<bool(int number)> call);
void offerInPlaceOfTheMenu(const std::string& name, std::function<engine::Node*(std::function<void()> onPlay)> create);

}  // namespace wires
