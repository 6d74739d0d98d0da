/*
 * Registers the still court under its name and texts, with a maker for the Main that opens it.
 */
#include "games/GameList.h"
#include "jumbrel/Main.h"

namespace jumbrel {

const games::Entry ENTRY({
    .name = "jumbrel",
    .what = "A basketball court on the fairground: a still picture, built from its level file.",
    .how = "There is nothing to do but look.",
    .make = games::make<Main>,
});

}  // namespace jumbrel
