/*
 * Eye and eyebrow are nested in the rhino's node and move with it. The thing to be dropped is made
 * dynamic only when a sausage sticks to the spike.
 */
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/machinery/Rigs.h"
#include "dranbe/model/physics/Physics.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace dranbe::model {

using namespace muvex;

// A rhino gets such a fright that it drops something.
class RhinoLevel : public Level {
    void handleLevelLoaded() override {
        b2::FILTER.setContactType(solid("ground")->body, b2::FIXED);
        Node* rhino = nodeOf(obstacle("rhino"));
        for (const char* name : {"eye", "eyeBrow"}) nodehelper::set(nodeOf(obstacle(name)))->moveInside(rhino);
        squint(nodeOf(obstacle("eye")));
    }

    void handleSausageAttachedToSpike() override {
        Obstacle* poo = solid("poo");
        levelHelper.makeDynamic(poo, 0.25f, 3);
        b2::FILTER.setContactType(poo->body, b2::FIXED);
        // The ground was given the type FIXED on loading, so it can catch the poo, while sausages
        // can't get in its way.
        b2::FILTER.setContactOnlyWith(poo->body, {b2::FIXED});
        poo->body->SetGravityScale(1);
        // A force applied once lasts a single physics step, so this is a brief push to the left.
        poo->body->ApplyForceToCenter({-100, 0}, true);
    }
};

const LevelEntry<RhinoLevel> RHINO("levelRhino");

}  // namespace dranbe::model
