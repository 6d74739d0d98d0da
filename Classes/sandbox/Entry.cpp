/*
 * Enters the sandbox in the list of games, with its texts and the function that makes its
 * application.
 */
#include "games/GameList.h"
#include "sandbox/SandboxApplication.h"

namespace pelkin {

const games::Entry SANDBOX_ENTRY({
    .name = "pelkin",
    .what = "A sandbox to start a physics game from: a lolly, one body and the frame statistics.",
    .how = "There is nothing to touch.",
    .make = games::make<SandboxApplication>,
});

}  // namespace pelkin
