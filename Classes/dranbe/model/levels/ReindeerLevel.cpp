/*
 * Nests the eyes in the face on loading, so that they blink on their own but turn and move with
 * the head. When the level is complete, the face loses its physics and looks to the side and back,
 * twice.
 */
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/Model.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/machinery/Rigs.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/nodehelper.h"

namespace dranbe::model {

using namespace muvex;

// A reindeer blinks, and looks left and right for whoever put a sausage on its antler.
class ReindeerLevel : public Level {
    void handleLevelLoaded() override {
        setBgColor(0xBFE8FB);
        Node* face = nodeOf(obstacle("reindeerFace"));
        for (Obstacle* eye : levelHelper.getObstacles("eye")) {
            nodehelper::set(nodeOf(eye))->moveInside(face);
            blink(nodeOf(eye));
        }
    }

    void handleLevelComplete() override {
        obstacle("reindeerFace")->destroyPhysics();
        Node* face = nodeOf(obstacle("reindeerFace"));
        nodehelper::set(face)->loop(Model::current()->getLoop())->removeupdatable();
        // A face 200 wide moves by 70.
        const Vec2 turn(0.35f * nodehelper::width(face), 0);  // keeps the head on its neck
        auto* looks = actionhelper::newaction()->sequence();
        // Each move takes no time, so it coincides with its flip. A round lasts 0.5 + 0.5 + 2 = 3
        // seconds, and its two moves cancel out, so the face ends where it began.
        for (int i = 0; i < 2; ++i)
            looks->delay(0.5f)->flipx(true)->moveby(0, turn)->delay(0.5f)->flipx(false)->moveby(0, -turn)->delay(2);
        looks->end()->run(face);
    }
};

const LevelEntry<ReindeerLevel> REINDEER("levelReindeer");

}  // namespace dranbe::model
