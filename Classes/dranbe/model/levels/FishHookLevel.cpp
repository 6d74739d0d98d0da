/*
 * Builds the whole rig once, on load: the rod becomes a steady prop on a horizontal rail, and the
 * heavy hook hangs from it by a cord, so that a sausage which strikes the hook also tugs at the
 * rod.
 */
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/machinery/Rigs.h"

namespace dranbe::model {

// A hook dangles from a fishing rod, and its worm would gladly be relieved.
class FishHookLevel : public Level {
    void handleLevelLoaded() override {
        Obstacle *rod = solid("fishingRod"), *hook = solid("hook");
        meetOnlySausages(hook);
        meetNothing(rod);
        makeSteadyProp(rod, {.area = {3, 3}, .impulse = {50, 100}});
        // The limits are taken from the rod's own place: a rod at x = 200 gets a rail from 170 to
        // 230.
        levelHelper.createHorizontalPrismaticJoint(rod, {rod->position.x - 30, rod->position.x + 30}, 0);
        makeHeavy(hook, 0.25f, 1);
        const LevelHelper::Rope line{
            .segmentLength = 0.25f, .targetAnchor = {0.5f, 1}, .otherAnchor = {1, 1}, .density = 2, .range = b2_pi / 3};
        hangOnCord(hook, rod, 0x414042, line);
    }
};

const LevelEntry<FishHookLevel> FISH_HOOK("levelFishHook");

}  // namespace dranbe::model
