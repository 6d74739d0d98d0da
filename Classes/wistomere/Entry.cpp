/*
 * Defines the constant entry that describes this game and names Main as the class to make for it.
 */
#include "games/GameList.h"
#include "wistomere/Main.h"

namespace wistomere {

const games::Entry ENTRY({
    .name = "wistomere",
    .landscape = true,
    .what = "A picture book of six riddles, told as small films.",
    .how = "Watch a story, drag to wind it back or on, and work out the answer before you ask for it.",
    .make = games::make<Main>,
});

}  // namespace wistomere
