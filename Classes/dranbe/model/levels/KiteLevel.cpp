/*
 * Holds the kite by a distance joint until the first sausage drop, which swaps that joint for two
 * balance joints, one for its place and one for its angle. The tail is a cord of links hung on the
 * kite at load. Each link has its own step listener, so the tail streams both before and after the
 * swap.
 */
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/physics/Physics.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace dranbe::model {

// A kite stands in the wind with its tail streaming, and begins to dance when the first sausage falls.
class KiteLevel : public Level {
    void handleLevelLoaded() override {
        Obstacle* kite = solid("kite");
        meetNothing(kite);
        levelHelper.makeDynamic(kite, 2, 20);
        kite->body->SetLinearDamping(1);
        kite->body->SetAngularDamping(1);
        levelHelper.createDistanceJointFromCenter(kite, 0, 1);

        const auto tail = hangOnCord(kite, obstacle("endpoint"), 0x06515A,
                                     {.segmentLength = 0.25f,
                                      .targetAnchor = {0.05f, 0.05f},
                                      .otherAnchor = {1, 1},
                                      .density = 0.5f,
                                      .range = b2_pi / 3,
                                      .skipFirstJoint = true});
        const std::string& ribbon = obstacle("kokardka")->getImagePath();
        for (std::size_t i = 0; i < tail.size(); ++i) {
            Obstacle* link = tail[i];
            b2::steps()->addPreSolveListener(link, [link](float) {
                // This is added at every step, so the wind depends on the step rate: 60 steps a
                // second add up to -0.06 a second on each link.
                link->body->ApplyLinearImpulseToCenter({-0.001f, 0}, true);
            });
            // Every third link carries a ribbon, except the first and the last link: a tail of 10
            // has ribbons at 3 and 6, but not at 9.
            if (i > 0 && i % 3 == 0 && i + 1 < tail.size())
                muvex::spritehelper::newsprite(ribbon)->add(nodeOf(link))->stwparentaware(10)->rot(90);
        }
    }

    void handleFirstSausageDrop() override {
        Obstacle* kite = solid("kite");
        // The old joint has to go first, or it would go on holding the kite against the balance
        // joints.
        engine::physics::destroyJoint(levelHelper.getDistanceJoint(kite));
        levelHelper.createBalanceJoint(kite, {1, 1}, {20, 60});
        levelHelper.createAngularBalanceJoint(kite, b2_pi, {1, 5});
    }
};

const LevelEntry<KiteLevel> KITE("levelKite");

}  // namespace dranbe::model
