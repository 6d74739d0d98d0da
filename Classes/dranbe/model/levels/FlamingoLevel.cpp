#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Props.h"
#include "engine/skeleton/SkeletonNode.h"

namespace dranbe::model {

// The flamingo holds its pose until it sees the first sausage, and then sways its head out of the way.
class FlamingoLevel : public Level {
    void handleLevelLoaded() override {
        setForceSpikeFeedback(true);
        head_ = showAsSkeleton(solid("head"), "levels/levelFlamingo/flamingoHead", "face");
    }

    void handleFirstSausageDrop() override { head_->setAnimation("animation", true); }

    RefPtr<engine::SkeletonNode> head_;
};

const LevelEntry<FlamingoLevel> FLAMINGO("levelFlamingo");

}  // namespace dranbe::model
