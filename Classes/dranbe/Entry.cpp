/*
 * Describes the game by name and short instructions, with Main as what starts it.
 */
#include "dranbe/Main.h"
#include "games/GameList.h"

namespace dranbe {

const games::Entry ENTRY({
    .name = "dranbe",
    .what = "Fling a sausage onto the pink tip of whatever stands in its way.",
    .how = "Tap to drop the sausage on the spatula, and tap again to fling it.",
    .make = games::make<Main>,
});

}  // namespace dranbe
