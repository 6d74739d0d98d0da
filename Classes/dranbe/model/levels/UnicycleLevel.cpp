/*
 * Drives a brick to and fro on a rail, with a unicycle balanced on it by a spring. The rail is
 * built on loading, as the wheel's callback, the first drop and the completion all look it up
 * later. The wheel is a mere picture, turned by hand in the direction of the motor.
 */
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Movers.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/obstacles/Obstacle.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace dranbe::model {

using namespace muvex;

// A unicycle rides to and fro by itself.
class UnicycleLevel : public Level {
    void handleLevelLoaded() override {
        Obstacle* brick = solid("brick");
        Obstacle* unicycle = solid("unicycle");
        // SetDensity leaves the mass as it is until Box2D reckons it anew, as a change of body
        // type does, so it comes before putOnRail.
        brick->body->GetFixtureList()->SetDensity(2);
        putOnRail(brick, {-0.1f * nodehelper::vs.width, 0.5f * nodehelper::vs.width});
        nodeOf(brick)->setVisible(false);
        balanceOn(brick, unicycle, 0.1f);

        // The two pictures share their lower left corner.
        const RefPtr<Node> wheel = nodeOf(obstacle("unicycleWheel"));
        // The RefPtr keeps the node alive while it has no parent.
        wheel->removeFromParent();
        nodehelper::set(wheel)->scale(1)->add(nodeOf(unicycle))->pos(Vec2(wheel->getContentSize()) / 2);
        everyFrame(wheel, [wheel = wheel.get(), rail = LevelHelper::getPrismaticJoint(brick)](float seconds) {
            if (!rail->IsMotorEnabled()) return;
            wheel->setRotation(wheel->getRotation() + seconds * (rail->GetMotorSpeed() > 0 ? 100 : -100));
        });
    }

    void handleFirstSausageDrop() override { pingPong(solid("brick")); }
    void handleLevelComplete() override { setDriven(solid("brick"), false); }
};

const LevelEntry<UnicycleLevel> UNICYCLE("levelUnicycle");

}  // namespace dranbe::model
