/*
 * Describes the block puzzle for the list of games and names the function that makes its Main.
 */
#include "games/GameList.h"
#include "quorvel/Main.h"

namespace quorvel {

const games::Entry ENTRY({
    .name = "quorvel",
    .what = "A block puzzle: a hundred levels in five chapters.",
    .how = "Drag the bird along the wall and swipe to drop it on blocks, until it has the shape at the top.",
    .make = games::make<Main>,
});

}  // namespace quorvel
