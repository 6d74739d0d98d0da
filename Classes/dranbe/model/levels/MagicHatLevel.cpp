/*
 * Hides the stars and the bunny on load and puts the wand in the hand; completing the level brings
 * them out. Both grow from nothing to the scale they were drawn with, so that scale has to be read
 * before it is lost.
 */
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/machinery/Rigs.h"
#include "engine/base/Random.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace dranbe::model {

using namespace engine;
using namespace muvex;

// All that the trick lacks is a sausage on the wand.
class MagicHatLevel : public Level {
    void handleLevelLoaded() override {
        for (Obstacle* star : levelHelper.getObstacles("star")) nodeOf(star)->setVisible(false);
        nodeOf(obstacle("bunny"))->setVisible(false);
        holdStick(solid("hand"), solid("wand"), {1, 1});
    }

    void handleLevelComplete() override {
        for (Obstacle* star : levelHelper.getObstacles("star")) twinkle(nodeOf(star));

        Node* bunny = nodeOf(obstacle("bunny"));
        bunny->setVisible(true);
        // Anchored at its bottom edge, the bunny grows upwards instead of out of its middle.
        nodehelper::set(bunny)->moveAnchor({0.5f, 0});
        bunny->setScaleY(0);
        // The Y scale is already 0, so the target is read from X, which takes it that the two were
        // equal.
        actionhelper::newaction()->scaleto(0.3f, bunny->getScaleX())->easeelasticout()->run(bunny);
    }

    static void twinkle(Node* star) {
        star->setVisible(true);
        star->setOpacity(0);
        auto* action = actionhelper::newaction()->sequence();
        // The group lasts as long as its longest part, the turn of 1 second, so the star stays at
        // full size for 0.25 seconds before it fades.
        action->spawn()->fadein(0.25f)->scaleto(0.75f, star->getScale())->rotateby(1, uniformInt(180, 600))->end();
        action->spawn()->fadeout(0.25f)->scaleto(0.25f, 0)->end()->end()->run(star);
        // This comes last because the action above reads the star's scale as its target while it
        // is being built.
        star->setScale(0);
    }
};

const LevelEntry<MagicHatLevel> MAGIC_HAT("levelMagicHat");

}  // namespace dranbe::model
