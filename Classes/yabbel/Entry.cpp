/*
 * Describes the game to the shared list of games: its name, one further root, two texts and the
 * maker of Main.
 */
#include "games/GameList.h"
#include "yabbel/Main.h"

namespace yabbel {

const games::Entry ENTRY({
    .name = "yabbel",
    .furtherRoots = {"shapes"},
    .what = "A card salon: find a form among the enamel plaques, in 120 levels and against the clock.",
    .how = "Drag the form below the board onto plaques that together have its outline.",
    .make = games::make<Main>,
});

}  // namespace yabbel
