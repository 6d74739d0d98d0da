/*
 * The shoe stays in place while the tree moves, which looks like walking. Both start with the
 * first sausage and stop when the level is complete.
 */
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Props.h"
#include "engine/skeleton/SkeletonNode.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace dranbe::model {

using namespace engine;
using namespace muvex;

// A shoe goes for a walk. It treads on the spot, and a tree passes by.
class ShoeLevel : public Level {
    void handleLevelLoaded() override {
        shoe_ = showAsSkeleton(solid("shoe"), "levels/levelShoe/shoeSkeleton", "shoe");
        shoe_->setMix("walk", "idle", 0.25f);
    }

    void handleFirstSausageDrop() override {
        shoe_->setAnimation("walk", true);
        Node* tree = nodeOf(obstacle("tree"));
        everyFrame(tree, [tree](float seconds) {
            // Moves 40 units a second whatever the frame rate. Past the right limit the tree
            // starts again at minus the screen width: with a width of 400, a full pass of 800
            // units takes 20 seconds.
            const float x = tree->getPositionX() + 40 * seconds;
            tree->setPositionX(x > nodehelper::vs.width ? -nodehelper::vs.width : x);
        });
    }

    void handleLevelComplete() override {
        endEveryFrame(nodeOf(obstacle("tree")));
        shoe_->setAnimation("idle", false);
    }

    RefPtr<SkeletonNode> shoe_;
};

const LevelEntry<ShoeLevel> SHOE("levelShoe");

}  // namespace dranbe::model
