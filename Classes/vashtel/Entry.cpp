/*
 * Describes the game to the list of games: its name, the texts about it and the function that
 * makes its Main.
 */
#include "games/GameList.h"
#include "vashtel/Main.h"

namespace vashtel {

const games::Entry ENTRY({
    .name = "vashtel",
    .title = "Perihop",
    .what = "Perihop: a small ship swings from planet to planet, past spikes and beams.",
    .how =
        "Hold (at first on the round button) to circle a planet, let go to fly on. The dial in the corner pauses and "
        "leads to the menu.",
    .make = games::make<Main>,
});

}  // namespace vashtel
