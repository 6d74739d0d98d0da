/*
 * Shows snow on a placeholder, and pushes the sausages sideways before each physics step. The
 * sausage on the pin feels fifty times the force that a released one does.
 */
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/physics/Physics.h"

namespace dranbe::model {

// It snows, and the wind tugs at the sausage.
class IglooLevel : public Level {
    void handleLevelLoaded() override {
        setBgColor(0xD0D7EF);
        setButtonsColor(0xBBBBBB);
        Obstacle* weather = obstacle("snowPlaceholder");
        showAsParticles(weather, "particles/snow.plist");
        b2::steps()->addPreSolveListener(weather, [this](float) {
            blowAt(pin->getSausage(), 0.5f);
            blowAt(pin->getReleasedSausage(), 0.01f);
        });
    }

    static void blowAt(const Sausage* sausage, float force) {
        // Either sausage may be absent at a given step.
        if (!sausage) return;
        // The force goes to each body, so the total grows with their number: ten bodies at 0.5
        // make 5.
        for (b2Body* body : sausage->getBodies()) body->ApplyForceToCenter({force, 0}, true);
    }
};

const LevelEntry<IglooLevel> IGLOO("levelIgloo");

}  // namespace dranbe::model
