/*
 * Enters the pub in the game list, with its texts and a way to make its Main.
 */
#include "games/GameList.h"
#include "torvid/Main.h"

namespace torvid {

const games::Entry ENTRY({
    .name = "torvid",
    .what = "A harbour pub at night: guests queue, wave, get their beer and leave.",
    .how = "Watch. Touch a guest and he hurries.",
    .make = games::make<Main>,
});

}  // namespace torvid
