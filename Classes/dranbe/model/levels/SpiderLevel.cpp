/*
 * Hinges the spider to the hook and lets a motor swing her from the first sausage until the level
 * is complete. The thread is only a picture: each frame it takes its angle from the hinge.
 */
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Props.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace dranbe::model {

// A spider knits at the end of her thread, and swings once there is something to catch.
class SpiderLevel : public Level {
    void handleLevelLoaded() override {
        Obstacle *spider = solid("spider"), *hook = solid("hook");
        meetOnlySausages(spider);
        makeHeavy(spider, 0.5f, 1);
        levelHelper.setNextJointOtherBody(hook);
        swing_ = levelHelper.createRotatingJoint(spider, 40, 5000, hook->body->GetPosition(), -1);
        // The joint starts with its motor off, so she hangs still until the first sausage drops.
        swing_->EnableMotor(false);

        Node* thread = nodeOf(obstacle("webLine"));
        // The thread gets the length from spider to hook, and turns about its top end.
        if (thread->getContentSize().height > 0)
            muvex::nodehelper::set(thread)->sth(spider->position.distance(hook->position))->moveAnchor({0.5f, 1});
        everyFrame(thread, [this, thread](float) { muvex::nodehelper::set(thread)->rotrad(swing_->GetJointAngle()); });
    }

    void handleFirstSausageDrop() override {
        // Each push reverses the speed, so she is driven left and right in turn. The motor runs
        // for 0.5 of every 2 seconds, and in between she swings freely.
        const auto push = [this] {
            swing_->SetMotorSpeed(-swing_->GetMotorSpeed());
            swing_->EnableMotor(true);
        };
        auto* action = muvex::actionhelper::newaction()->forever()->sequence();
        action->func(push)->delay(0.5f)->func([this] { swing_->EnableMotor(false); })->delay(1.5f);
        action->end()->end()->run(nodeOf(obstacle("webLine")));
    }

    void handleLevelComplete() override {
        // Without this the endless action would switch the motor on again.
        nodeOf(obstacle("webLine"))->stopAllActions();
        swing_->EnableMotor(false);
    }

    b2RevoluteJoint* swing_ = nullptr;
};

const LevelEntry<SpiderLevel> SPIDER("levelSpider");

}  // namespace dranbe::model
