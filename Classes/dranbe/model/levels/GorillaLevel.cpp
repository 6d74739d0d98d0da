/*
 * Gathers the eyes, nose and brows under the head's node on load, so that they follow the head,
 * and sets the eyes blinking. On completion the brows jump up, which turns the frown into
 * amazement.
 */
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/machinery/Rigs.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace dranbe::model {

using namespace muvex;

// A gorilla frowns at its banana, and is amazed at what lands on it.
class GorillaLevel : public Level {
    void handleLevelLoaded() override {
        Node* head = nodeOf(obstacle("gorillaHead"));
        for (Obstacle* eye : levelHelper.getObstacles("eye"))
            blink(nodehelper::set(nodeOf(eye))->moveInside(head)->get());
        for (const char* name : {"nose", "eyeBrows"}) nodehelper::set(nodeOf(obstacle(name)))->moveInside(head);
    }

    void handleLevelComplete() override {
        Node* brows = nodeOf(obstacle("eyeBrows"));
        // The shift is measured in the head's space, since the brows became its children at load:
        // brows 20 high go up by 20.
        nodehelper::set(brows)->addy(nodehelper::height(brows));
    }
};

const LevelEntry<GorillaLevel> GORILLA("levelGorilla");

}  // namespace dranbe::model
