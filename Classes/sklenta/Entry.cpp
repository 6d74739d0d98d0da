/*
 * Describes the game in one constant: its name, its two texts and the function that makes its
 * Main.
 */
#include "games/GameList.h"
#include "sklenta/Main.h"

namespace sklenta {

const games::Entry ENTRY({
    .name = "sklenta",
    .what = "A tin car races two vans along garden paths. Whoever beats both drives on to the next one.",
    .how = "It steers by itself. Hold to brake and to cut the sharp bends, let go in the others.",
    .make = games::make<Main>,
});

}  // namespace sklenta
