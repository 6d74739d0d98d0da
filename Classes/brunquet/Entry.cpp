/*
 * Describes the game for the list of games: its name, its further root, its texts and its factory.
 */
#include "brunquet/Main.h"
#include "games/GameList.h"

namespace brunquet {

const games::Entry ENTRY({
    .name = "brunquet",
    .furtherRoots = {"quorvel"},
    .what = "The block puzzle's bird runs away to the circus.",
    .how = "It flies sideways; tap to flap. Touch chains to cut them, and fly into the golden blocks to take them all.",
    .make = games::make<Main>,
});

}  // namespace brunquet
