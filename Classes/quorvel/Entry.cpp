#include "games/GameList.h"
#include "quorvel/Main.h"

namespace quorvel {

const games::Entry ENTRY({
    .name = "quorvel",
    .what = "A block puzzle: a hundred levels in five chapters.",
    .how = "Tap to drop the flying piece on the blocks that make the shape that is asked for.",
    .make = games::make<Main>,
});

}  // namespace quorvel
