/*
 * Maps game names to the functions that make their pilots.
 */
#include "pilots/cockpit/Pilot.h"

#include <map>

namespace pilots {

namespace {

// Made on first use, as licences in other files may register before this file's globals exist.
std::map<std::string, Pilot::Make>& licensed() {
    static std::map<std::string, Pilot::Make> pilots;
    return pilots;
}

}  // namespace

void Pilot::enter(const std::string& game, Make make) { licensed()[game] = std::move(make); }

std::unique_ptr<Pilot> Pilot::of(const std::string& game, Player& player) {
    const auto found = licensed().find(game);
    return found == licensed().end() ? nullptr : found->second(player);
}

}  // namespace pilots
