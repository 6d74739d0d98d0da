/*
 * Changes the man's mood by swapping the image on his sprite: a contact makes him angry, and half
 * a second after a sausage spawns he is calm again. His body stays the same steady prop in either
 * mood.
 */
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/machinery/Rigs.h"
#include "dranbe/model/physics/Physics.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace dranbe::model {

using namespace engine;
using namespace muvex;

// He floats above the office carpet, at peace until a sausage hits him.
class MeditatingBusinessmanLevel : public Level {
    void handleLevelLoaded() override {
        setBgColor(0xE6E7E8);
        Obstacle* man = solid("man");
        makeSteadyProp(man, {.area = {0.5f, 0.5f}, .impulse = {20, 20}});
        b2::contacts()->registerBeginContactListener(man,
                                                     [this, angry = obstacle("manAngry")](Ref*) { lookLike(angry); });
    }

    void handleSausageSpawn() override {
        runLater(0.5f, [this] { lookLike(solid("man")); });
    }

    // The mood only lends its image path. The man's obstacle keeps its own path, so passing the
    // man himself restores his calm look. If his node is not a sprite, or the mood has no image,
    // the picture stays as it is.
    void lookLike(const Obstacle* mood) {
        auto* man = dynamic_cast<Sprite*>(nodeOf(solid("man")));
        if (man && !mood->getImagePath().empty()) spritehelper::set(man)->reinit(mood->getImagePath());
    }
};

const LevelEntry<MeditatingBusinessmanLevel> MEDITATING_BUSINESSMAN("levelMeditatingBusinessman");

}  // namespace dranbe::model
