/*
 * Describes the game to the list of games: its name and texts, a further root named "shapes", and
 * how its Main is made.
 */
#include "fennoway/Main.h"
#include "games/GameList.h"

namespace fennoway {

const games::Entry ENTRY({
    .name = "fennoway",
    .title = "Tumblepatch",
    .furtherRoots = {"shapes"},
    .what = "Tumblepatch: felt patches fall onto a quilt, and three minutes to clear as many rows as you can.",
    .how = "Slide a patch sideways so that it falls into a gap; swipe down to drop the waiting ones.",
    .make = games::make<Main>,
});

}  // namespace fennoway
