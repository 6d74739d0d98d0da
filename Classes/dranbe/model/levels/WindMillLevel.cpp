#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/physics/Physics.h"

namespace dranbe::model {

// The sails of a windmill turn, each with a spike at its end.
class WindMillLevel : public Level {
    void handleLevelLoaded() override {
        Obstacle* sails = solid("sails");
        b2::FILTER.setContactType(sails->body, b2::SPIKY);
        meetOnlySausages(sails);
        levelHelper.makeDynamic(sails, 1, 100);
        levelHelper.createRotatingJoint(sails, 135, 5000, b2Vec2_zero, -1);
    }
};

const LevelEntry<WindMillLevel> WIND_MILL("levelWindMill");

}  // namespace dranbe::model
