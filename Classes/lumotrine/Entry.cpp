/*
 * Describes the game for the list of games. The maker is passed as a function, so no Main is built
 * by this entry itself.
 */
#include "games/GameList.h"
#include "lumotrine/Main.h"

namespace lumotrine {

const games::Entry ENTRY({
    .name = "lumotrine",
    .title = "Glendrak",
    .furtherRoots = {"wires"},
    .what = "Glendrak: a ball tumbles down a funfair pier from hoop to hoop, level by level.",
    .how = "Tap to bounce, drop through each hoop before the bar runs out, and keep off the bombs.",
    .make = games::make<Main>,
});

}  // namespace lumotrine
