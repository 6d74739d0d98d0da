/*
 * The eye, hair and wing are nested in the bird's node, so whatever moves that node carries them
 * along. Hair and wing stay hidden until a sausage sticks to the spike. Then they appear, and the
 * bird's picture follows its body while it trembles.
 */
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/machinery/Rigs.h"
#include "dranbe/model/physics/Physics.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace dranbe::model {

using namespace engine;
using namespace muvex;

// A parrot guards a treasure, and is beside itself with a sausage on its crest.
class ParrotLevel : public Level {
    void handleLevelLoaded() override {
        Node* bird = nodeOf(obstacle("bird"));
        for (const char* name : {"eye", "birdHair", "birdWing"})
            nodehelper::set(nodeOf(obstacle(name)))->moveInside(bird);
        // A negative z-order draws the wing behind the bird's own picture.
        nodeOf(obstacle("birdWing"))->setLocalZOrder(-1);
        setRuffled(false);
        squint(nodeOf(obstacle("eye")));
    }

    void handleSausageAttachedToSpike() override {
        setRuffled(true);
        Obstacle* bird = solid("bird");
        Node* node = nodeOf(bird);
        // Earlier per-frame work on this node ends first, so that it can't compete with the sync
        // below.
        endEveryFrame(node);
        everyFrame(node, [node, bird](float) { b2::sync(node, bird->body); });

        tremble(node, 20, 0.05f, {0, -1.5f, 1.5f, 3});
    }

    void setRuffled(bool ruffled) {
        for (const char* name : {"birdHair", "birdWing"}) nodeOf(obstacle(name))->setVisible(ruffled);
    }
};

const LevelEntry<ParrotLevel> PARROT("levelParrot");

}  // namespace dranbe::model
