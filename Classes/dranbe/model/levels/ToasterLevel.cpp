/*
 * Keeps the toast in place during play and gives the lever a short upright slide. Completion turns
 * the toast loose with an upward kick, and a question scene follows 2.5 seconds later.
 */
#include "dranbe/model/Display.h"
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/physics/Physics.h"
#include "engine/physics/Physics.h"

namespace dranbe::model {

// The toast pops out when the sausage is on the knife.
class ToasterLevel : public Level {
    void handleLevelLoaded() override {
        setBgColor(0xF7FFD4);
        b2::FILTER.setContactType(solid("toast")->body, b2::FIXED);
        meetOnlySausages(solid("toast"));
        Obstacle* lever = solid("toasterHandle");
        meetOnlySausages(lever);  // first: afterwards the whole lever would be as untouchable as its weight
        levelHelper.makeDynamic(lever, 0.25f, 1);
        // The lever can go down 20 from where it starts, but no higher than its start.
        levelHelper.createVerticalPrismaticJoint(lever, {lever->position.y - 20, lever->position.y}, 0);
    }

    void handleLevelComplete() override {
        display()->delayAds();
        b2Body* toast = solid("toast")->body;
        // Impulses move only dynamic bodies, so the type must change before the kick.
        engine::physics::setType(toast, b2_dynamicBody);
        toast->SetGravityScale(1);
        toast->ApplyLinearImpulseToCenter({1, 15}, true);
        toast->ApplyAngularImpulse(0.01f, true);
        // For the first quarter of a second the toast still meets only sausages, so nothing FIXED
        // stops it on its way out.
        runLater(0.25f, [toast] { b2::FILTER.setContactOnlyWith(toast, {b2::SAUSAGE, b2::SPIKY, b2::FIXED}); });
        runLater(2.5f, [] { display()->createDoYouLikeScene(); });
    }
};

const LevelEntry<ToasterLevel> TOASTER("levelToaster");

}  // namespace dranbe::model
