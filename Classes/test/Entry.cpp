/*
 * Builds the list entries of the prototypes. enter turns a prototype type and its texts into an
 * entry whose make wraps a new prototype in Main.
 */
#include "games/GameList.h"
#include "test/BazierTurn.h"
#include "test/HillGenerator.h"
#include "test/Main.h"
#include "test/SpringRevoluteJoint.h"
#include "test/polygon/LineOnGrid.h"
#include "test/polygon/PolygonOnGrid.h"
#include "test/polygon/RopeWeaving.h"

namespace test {

namespace {

template <class Kind>
games::Entry enter(const std::string& name, const char* what, const char* how) {
    // Each Kind has its own instance of enter and so its own hint, which the lambda in make can
    // use without a capture. It is set at the first call: a second entry for the same Kind would
    // show the first one's hint.
    static const char* const hint = how;
    return games::Entry({
        .name = name,
        .furtherRoots = {"prototypes/" + name, "prototypes"},
        .what = what,
        .how = how,
        .make = []() -> std::unique_ptr<engine::Application> {
            // The new prototype is autoreleased; Main keeps it alive in a RefPtr.
            return std::make_unique<Main>(engine::autoreleased(new Kind), hint);
        },
    });
}

const games::Entry ENTRIES[] = {
    enter<SpringRevoluteJoint>("test-spring", "Prototype: a sled with a lever that a spring keeps upright.",
                               "Drag sideways to push the sled."),
    enter<BazierTurn>("test-turn", "Prototype: how a corner of a road is rounded.",
                      "Drag sideways to draw a corner and bend it."),
    enter<HillGenerator>("test-hill", "Prototype: a random hillside as one smooth line.",
                         "Drag left to follow the hill."),
    enter<LineOnGrid>("test-line", "Prototype: the cells of a grid that a line crosses.", "Drag to draw a line."),
    enter<PolygonOnGrid>("test-polygon", "Prototype: the cells of a grid that a polygon covers.",
                         "Drag and let go to add a corner."),
    enter<RopeWeaving>("test-rope", "Prototype: a thread that winds round a peg.",
                       "Drag to see a thread, and lead it round its peg."),
};

}  // namespace

}  // namespace test
