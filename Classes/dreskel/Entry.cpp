/*
 * Describes the race for the list of games and names Main as the class to make for it.
 */
#include "dreskel/Main.h"
#include "games/GameList.h"

namespace dreskel {

const games::Entry ENTRY({
    .name = "dreskel",
    .landscape = true,
    .what = "A race of felt sheep: ten laps over and under a floating island.",
    .how = "Hold to push and to dive, let go to glide: land on the way down a hill and you keep your speed.",
    .make = games::make<Main>,
});

}  // namespace dreskel
