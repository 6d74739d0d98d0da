#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/machinery/Rigs.h"

namespace dranbe::model {

// A hungry guest waits with knife and fork in his fists. The fork sits loosely.
class KnifeInHandLevel : public Level {
    void handleLevelLoaded() override {
        hold(solid("rightHand"), solid("knife"), 1);
        hold(solid("leftHand"), solid("fork"), 0.01f);
    }

    void hold(Obstacle* hand, Obstacle* cutlery, float firmness) {
        meetOnlySausages(hand);
        makeSteadyProp(hand);
        meetOnlySausages(cutlery);
        hingeInHand(hand, cutlery, {0.5f, 0.25f}, solid("rightHand")->getSize().height, firmness, firmness);
    }
};

const LevelEntry<KnifeInHandLevel> KNIFE_IN_HAND("levelKnifeInHand");

}  // namespace dranbe::model
