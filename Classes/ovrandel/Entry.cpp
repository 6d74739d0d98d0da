/*
 * Defines the rope game's entry: its name, its texts and what makes its Main.
 */
#include "games/GameList.h"
#include "ovrandel/Main.h"

namespace ovrandel {

const games::Entry ENTRY({
    .name = "ovrandel",
    .what = "A rope that winds itself round two pegs.",
    .how = "Drag its free end round the pegs, and back to unwind it.",
    .make = games::make<Main>,
});

}  // namespace ovrandel
