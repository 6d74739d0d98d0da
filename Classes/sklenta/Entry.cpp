#include "games/GameList.h"
#include "sklenta/Main.h"

namespace sklenta {

const games::Entry ENTRY({
    .name = "sklenta",
    .what = "A tin car races along an endless garden path.",
    .how = "It finds the way by itself; tap to make it hop.",
    .make = games::make<Main>,
});

}  // namespace sklenta
