/*
 * Describes the game for the list: its texts, one further root beside its own, and the maker of
 * its Main.
 */
#include "games/GameList.h"
#include "kavotrine/Main.h"

namespace kavotrine {

const games::Entry ENTRY({
    .name = "kavotrine",
    .title = "Dozewire",
    .furtherRoots = {"wires"},
    .what = "Dozewire: a wide-awake bird drops past wires full of sleepers, without end.",
    .how = "Tap to flap, and fall between the sleepers without waking anybody.",
    .make = games::make<Main>,
});

}  // namespace kavotrine
