#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Movers.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/physics/Physics.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace dranbe::model {

// A broom sweeps by itself in a cloud of dust, and sets off across the room when the first sausage falls.
class BroomLevel : public Level {
    void handleLevelLoaded() override {
        Obstacle *brick = solid("brick"), *broom = solid("broom");
        meetOnlySausages(brick);
        const float width = muvex::nodehelper::vs.width;
        putOnRail(brick, {-0.05f * width, 0.45f * width});

        broom->body->SetGravityScale(1);
        meetOnlySausages(broom);
        levelHelper.makeDynamicBox(broom, {0.1f, b2::toMeters(0.4f * broom->getSize().height)}, 0.1f);
        levelHelper.setNextJointOtherBody(brick);
        levelHelper.createBouncyJoint(broom, {0.5f, 0}, 0, b2_pi / 6);
        b2RevoluteJoint* sweep = levelHelper.getRotatingJoint(broom);
        sweep->EnableMotor(true);
        sweep->SetMaxMotorTorque(5000);
        sweep->SetMotorSpeed(SWEEP_SPEED);

        // The cloud itself stays where it is, so that the dust is left behind.
        muvex::Particle* dust = createParticles("particles/dust3.plist");
        addEffect(dust, brick->zOrder);
        dust->setSourcePosition(brick->position);
        everyFrame(dust, [=](float) {
            dust->setSourcePosition(b2::fromMeters(brick->body->GetPosition()) - Vec2(0, 15));
            if (sweep->GetJointAngle() >= TURNING_ANGLE) sweep->SetMotorSpeed(-SWEEP_SPEED);
            if (sweep->GetJointAngle() <= -TURNING_ANGLE) sweep->SetMotorSpeed(SWEEP_SPEED);
        });
    }

    void handleFirstSausageDrop() override { pingPong(solid("brick")); }
    void handleLevelComplete() override { setDriven(solid("brick"), false); }

    static constexpr float SWEEP_SPEED = b2_pi / 4;
    static constexpr float TURNING_ANGLE = 0.2487094f;  // just short of the hinge's limit
};

const LevelEntry<BroomLevel> BROOM("levelBroom");

}  // namespace dranbe::model
