/*
 * Keeps a candle flame jittering without collisions, and on winning lights the released sausage
 * and may ask for a review. Ads are put off first.
 */
#include "dranbe/model/Display.h"
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/Model.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/machinery/Rigs.h"

namespace dranbe::model {

// The candle's flame trembles, and sets the sausage alight.
class BirthdayCakeLevel : public Level {
    void handleLevelLoaded() override {
        Obstacle* flame = solid("flame");
        meetNothing(flame);
        makeSteadyProp(flame, {.area = {0.05f, 0.05f}, .impulse = {0.1f, 2}});
    }

    void handleLevelComplete() override {
        display()->delayAds();
        setReleasedSausageOnFire();
        // The one-second wait leaves the burning sausage in view before the review scene is
        // created.
        if (Model::current()->doesUserLikeGame()) runLater(1, [] { display()->createReviewScene(); });
    }
};

const LevelEntry<BirthdayCakeLevel> BIRTHDAY_CAKE("levelBirthdayCake");

}  // namespace dranbe::model
