#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Rigs.h"

namespace dranbe::model {

// A hitchhiker waves a thumb at the traffic.
class ThumbsUpLevel : public Level {
    void handleLevelLoaded() override {
        Obstacle* hand = solid("hand");
        makeSteadyProp(hand);
        hand->body->GetFixtureList()->SetRestitution(1);
    }
};

const LevelEntry<ThumbsUpLevel> THUMBS_UP("levelThumbsUp");

}  // namespace dranbe::model
