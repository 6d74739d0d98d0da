#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Movers.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/machinery/Rigs.h"
#include "engine/physics/Physics.h"
#include "muvex/utils/render/ActionUtils.h"

#include <utility>
#include <vector>

namespace dranbe::model {

// A hungry guest waits with knife and fork in his fists. The fork sits loosely. When a sausage lies in his spoon he
// bangs on the handle, and it hops onto the knife; from anywhere else it hops back.
class KnifeInHandLevel : public Level {
    void handleLevelLoaded() override {
        hold(solid("rightHand"), solid("knife"), 1);
        hold(solid("leftHand"), solid("fork"), 0.01f);
        for (const char* hand : {"rightHand", "leftHand"})
            hands_.emplace_back(solid(hand)->body, solid(hand)->body->GetPosition());
        tip_ = spikes.front()->body->GetPosition();
        b2::steps()->addPreSolveListener(solid("spoon"), [this](float) { step(); });
    }

    void hold(Obstacle* hand, Obstacle* cutlery, float firmness) {
        meetOnlySausages(hand);
        makeSteadyProp(hand);
        meetOnlySausages(cutlery);
        hingeInHand(hand, cutlery, {0.5f, 0.25f}, solid("rightHand")->getSize().height, firmness, firmness);
    }

    void step() {
        const Sausage* sausage = pin->getReleasedSausage();
        if (sausage && sausage->getStepsAside() == b2::stepsIn(0.25f)) bang(*sausage);
        aims_ &= !pin->getSausage();
        for (const auto& [hand, place] : hands_)
            if (aims_) hand->SetLinearVelocity(8 * (place - hand->GetPosition()));
    }

    void bang(const Sausage& sausage) {
        const auto& [fist, place] = hands_.back();
        engine::physics::setTransform(fist, place - b2Vec2(0, 0.25f), 0);
        auto* tilt = muvex::actionhelper::newaction()->sequence();
        tilt->rotateto(0.06f, 14)->rotateto(0.3f, 0)->end()->run(nodeOf(solid("spoon")));

        const b2Vec2& middle = sausage.getBodies()[Sausage::BODIES / 2]->GetPosition();
        const b2Vec2 fromSpoon = middle - solid("spoon")->body->GetPosition();
        aims_ = fromSpoon.x < -0.3f && fromSpoon.y < 0.3f;
        throwTo(sausage, aims_ ? tip_ : middle - b2Vec2(2, 2), 0.8f);
    }

    std::vector<std::pair<b2Body*, b2Vec2>> hands_;  // and where each was at first: the knife's, then the fork's
    b2Vec2 tip_{0, 0};                               // of the knife, at first
    bool aims_ = false;                              // and holds both still
};

const LevelEntry<KnifeInHandLevel> KNIFE_IN_HAND("levelKnifeInHand");

}  // namespace dranbe::model
