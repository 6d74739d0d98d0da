/*
 * Stacks loose parcels in front of the nutcracker on load, and on completion tints the background,
 * starts the snow and pushes the parcels away. Both steps find the parcels by the same name, so a
 * parcel added to the level under it joins in.
 */
#include "dranbe/model/Display.h"
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Movers.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/physics/Physics.h"
#include "muvex/utils/render/ActionUtils.h"

namespace dranbe::model {

using namespace muvex;

// A nutcracker hides behind parcels, until winter blows them away and shows why.
class NutcrackerLevel : public Level {
    void handleLevelLoaded() override {
        b2::FILTER.removeContactWith(solid("ground")->body, {b2::SAUSAGE});
        meetOnlySausages(solid("nutcracker"));
        for (Obstacle* parcel : levelHelper.getObstacles("bos")) {
            // Multiplies the scale the parcel already has, so that parcels of different scales
            // keep their proportions: 0.5 becomes 0.525.
            nodeOf(parcel)->setScale(1.05f * nodeOf(parcel)->getScale());
            makeLoose(parcel, 0.02f);
        }
    }

    void handleLevelComplete() override {
        actionhelper::newaction()->tintto(0.5f, rgb(0xD0D7EF))->run(display()->getBackground());
        addEffect(createParticles("particles/snow.plist"), 70);
        for (const Obstacle* parcel : levelHelper.getObstacles("bos")) {
            // A parcel may have lost its body by now. The force acts for one step, as a single
            // gust.
            if (parcel->body) parcel->body->ApplyForceToCenter({100, 0}, true);
        }
    }
};

const LevelEntry<NutcrackerLevel> NUTCRACKER("levelNutcracker");

}  // namespace dranbe::model
