/*
 * Building this constant puts the game on the list; with no title given, its window is called
 * "Hasprel".
 */
#include "games/GameList.h"
#include "hasprel/Main.h"

namespace hasprel {

const games::Entry ENTRY({
    .name = "hasprel",
    .what = "Twenty discs wander about and keep out of each other's way.",
    .how = "Hold a finger down and they gather at it.",
    .make = games::make<Main>,
});

}  // namespace hasprel
