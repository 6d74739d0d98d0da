#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/level/LevelHelper.h"
#include "dranbe/model/machinery/Movers.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/obstacles/Obstacle.h"
#include "dranbe/model/physics/Physics.h"
#include "engine/physics/Physics.h"

#include <vector>

namespace dranbe::model {

// A mace hangs on its chain, lashes out at each sausage, and throws back what only lies on it. While the hand holds the
// next, it swings back to its place, so that nobody has an easier throw than the first.
class MaceLevel : public Level {
    void handleLevelLoaded() override {
        Obstacle* mace = solid("mace");
        meetOnlySausages(mace);
        makeHeavy(mace, 1.5f, 0.1f);
        const LevelHelper::Rope chain{
            .segmentLength = 0.75f, .otherAnchor = {0.5f, 0}, .density = 2, .range = b2_pi / 3};
        hangOnChain(mace, obstacle("hook"), obstacle("chainPiece")->getImagePath(), chain);
        for (Obstacle* part : levelHelper.getObstacles("rope")) places_.push_back(placeOf(part->body));
        places_.push_back(placeOf(mace->body));
        b2::steps()->addPreSolveListener(mace, [this](float) { step(); });
    }

    struct Place {
        b2Body* body;
        b2Vec2 position;
        float angle;
    };
    static Place placeOf(b2Body* body) { return {body, body->GetPosition(), body->GetAngle()}; }

    void step() {
        const Sausage* sausage = pin->getReleasedSausage();
        if (sausage && sausage->getStepsAside() == b2::stepsIn(0.3f)) throwBack();
        constexpr float PULL = 8;  // a second
        for (const auto& [body, position, angle] : places_) {
            if (!isSausageInHand()) return;
            body->SetLinearVelocity(PULL * (position - body->GetPosition()));
            body->SetAngularVelocity(PULL * (angle - body->GetAngle()));
        }
    }

    void handleSausageDrop() override {
        for (const auto& [body, position, angle] : places_) engine::physics::setTransform(body, position, angle);
        solid("mace")->body->ApplyForceToCenter({400, 0}, true);
    }

    void throwBack() {
        solid("mace")->body->SetAngularVelocity(8);
        throwTo(*pin->getReleasedSausage(), surface->body->GetPosition(), 0.6f);
    }

    std::vector<Place> places_;  // of the chain's links and the mace, at rest
};

const LevelEntry<MaceLevel> MACE("levelMace");

}  // namespace dranbe::model
