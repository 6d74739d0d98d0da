/*
 * Makes the fork a steady prop and strings sausages on it along the first point set of the level's
 * data.
 */
#include "dranbe/model/Display.h"
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Rigs.h"
#include "engine/base/Log.h"

namespace dranbe::model {

// A fork has a whole string of sausages already, and a prong to spare.
class SausagesLevel : public Level {
    void handleLevelLoaded() override {
        setForceSpikeFeedback(true);
        Obstacle* fork = solid("fork");
        makeSteadyProp(fork);
        // With no point set the level logs an error and keeps its fork, but gets no string of
        // sausages.
        if (parser.pointSets.empty())
            return engine::logError("levels/%s/level.txt: no points for the sausages", metaData.name.c_str());

        std::vector<Vec2> knots;
        for (const Vec2& point : parser.pointSets.front().points) knots.push_back(fromCentre(point));
        // The fork must be named before the sausages are created, as the next joint takes it for
        // its partner.
        levelHelper.setNextJointOtherBody(fork);
        levelHelper.createSausages(knots);
        // One layer lower, so the fork is drawn over them.
        for (Sausage* sausage : levelHelper.sausages) display()->setSausageNodeZOrder(sausage, fork->zOrder - 1);
    }
};

const LevelEntry<SausagesLevel> SAUSAGES("levelSausages");

}  // namespace dranbe::model
