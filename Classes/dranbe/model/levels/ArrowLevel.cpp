/*
 * Drives a bow through a cycle of draw, shot, fall and reload from a listener on the physics
 * steps. Head, arrow and bow hang together by pins; the shot destroys the pin at the bow, and nock
 * makes it anew. The bodies themselves hold the state: the head's gravity scale and the target of
 * the mouse joint tell which part of the cycle it is.
 */
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Hinges.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/physics/Physics.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace dranbe::model {

// A bow shoots straight up at the sausages, ducks out of sight, and comes back with its arrow.
class ArrowLevel : public Level {
    void handleLevelLoaded() override {
        bow_ = solid("bow");
        arrow_ = solid("arrow");
        head_ = solid("arrowHead");
        levelHelper.makeDynamic(bow_, 1, 100);
        levelHelper.makeDynamicBox(arrow_, b2Vec2_zero, 0.1f);
        arrow_->body->SetLinearDamping(3);
        weighOutline(head_, 10);
        head_->body->SetLinearDamping(0.1f);
        pinTo(head_, arrow_, 0);
        // The shot finds this pin as the bow's latest rotating joint, so nothing else may be
        // hinged to the bow after it.
        pinTo(arrow_, bow_, 0);
        for (Obstacle* part : {head_, bow_}) meetNothing(part);
    }

    void handleFirstSausageDrop() override {
        stand_ = bow_->body->GetPosition();
        arrowOffset_ = arrow_->body->GetPosition() - stand_;
        headOffset_ = head_->body->GetPosition() - stand_;
        bow_->body->SetFixedRotation(true);
        archer_ = levelHelper.createMouseJointFromCenter(bow_, 10000);
        b2::steps()->addPreSolveListener(arrow_, [this](float) {
            // This test has to come first: a fallen arrow still has a gravity scale of 1 at its
            // head, so the next line would return before it could be nocked.
            if (hasFallenOutOfSight()) return nock();
            if (head_->body->GetGravityScale() >= 1) return;
            // After nock the bow is still down below. This sends it up again, and the drawing
            // starts in a later step.
            if (archer_->GetTarget() != stand_) return archer_->SetTarget(stand_);
            draw();
        });
    }

    // The head's gravity scale tells how far the bow is drawn: at 1 the arrow flies.
    void draw() {
        const b2Vec2 off = b2Abs(bow_->body->GetPosition() - stand_);
        if (off.x > 0.01f || off.y > 0.01f || !isSausageOnItsWay()) return;
        // From 0, as nock leaves it, 66 steps give 0.99, and the 67th is cut to 1 and shoots.
        head_->body->SetGravityScale(std::min(1.0f, head_->body->GetGravityScale() + 0.015f));
        if (head_->body->GetGravityScale() < 1) return;

        engine::physics::destroyJoint(levelHelper.getRotatingJoint(bow_));
        head_->body->ApplyLinearImpulseToCenter({5, 100}, true);
        archer_->SetTarget(stand_ - b2Vec2(0, b2::toMeters(0.5f * muvex::nodehelper::vs.height)));
    }

    // The hand remembers a lost sausage until it lets go of the next, which it may refuse to.
    bool isSausageOnItsWay() const {
        const Sausage* sausage = pin->getReleasedSausage();
        return sausage && !sausage->held && !sausage->isStuck() && !sausage->getBodies().empty();
    }

    bool hasFallenOutOfSight() const {
        return arrow_->body->GetPosition().y < b2::toMeters(-0.7f * muvex::nodehelper::vs.height) &&
               head_->body->GetLinearVelocity().y < -1;
    }

    void nock() {
        for (const auto& [part, offset] : {std::pair(head_, headOffset_), std::pair(arrow_, arrowOffset_)}) {
            part->body->SetLinearVelocity(b2Vec2_zero);
            part->body->SetAngularVelocity(0);
            // Placed around the bow where it is now, not around stand_, so that the new pin isn't
            // stretched and all three rise together.
            engine::physics::setTransform(part->body, bow_->body->GetPosition() + offset, 0);
        }
        head_->body->SetGravityScale(0);
        pinTo(arrow_, bow_, 0);
    }

    Obstacle* bow_ = nullptr;
    Obstacle* arrow_ = nullptr;
    Obstacle* head_ = nullptr;
    b2MouseJoint* archer_ = nullptr;
    b2Vec2 stand_{0, 0};  // where the bow shoots from
    b2Vec2 arrowOffset_{0, 0};
    b2Vec2 headOffset_{0, 0};
};

const LevelEntry<ArrowLevel> ARROW("levelArrow");

}  // namespace dranbe::model
