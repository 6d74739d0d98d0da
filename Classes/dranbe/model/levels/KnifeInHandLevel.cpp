#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Movers.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/machinery/Rigs.h"
#include "muvex/utils/render/ActionUtils.h"

namespace dranbe::model {

// A hungry guest waits with knife and fork in his fists. The fork sits loosely. When a sausage lies in his spoon he
// bangs on the handle, and it hops onto the knife; from anywhere else it hops back.
class KnifeInHandLevel : public Level {
    void handleLevelLoaded() override {
        hold(solid("rightHand"), solid("knife"), 1);
        hold(solid("leftHand"), solid("fork"), 0.01f);
        handPlace_ = solid("rightHand")->body->GetPosition();
        tipPlace_ = spikes.front()->body->GetPosition();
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
        if (b2Body* hand = solid("rightHand")->body; aims_)
            hand->SetLinearVelocity(8 * (handPlace_ - hand->GetPosition()));
    }

    void bang(const Sausage& sausage) {
        solid("leftHand")->body->SetLinearVelocity({0, -3});
        auto* tilt = muvex::actionhelper::newaction()->sequence();
        tilt->rotateto(0.06f, 14)->rotateto(0.3f, 0)->end()->run(nodeOf(solid("spoon")));

        const b2Vec2& place = sausage.getBodies()[Sausage::BODIES / 2]->GetPosition();
        const b2Vec2 fromSpoon = place - solid("spoon")->body->GetPosition();
        aims_ = fromSpoon.x < -0.3f && fromSpoon.y < 0.3f;
        throwTo(sausage, aims_ ? tipPlace_ : place - b2Vec2(2, 2), 0.8f);
    }

    b2Vec2 handPlace_{0, 0}, tipPlace_{0, 0};  // of the knife, at first
    bool aims_ = false;                        // and holds the knife there
};

const LevelEntry<KnifeInHandLevel> KNIFE_IN_HAND("levelKnifeInHand");

}  // namespace dranbe::model
