/*
 * Sets the kayak afloat with two bricks, a springy hinge and heavy damping, and undoes this in two
 * stages once a sausage sticks to the spike. At first the hinge loses its limit and its spring, so
 * that the kayak can tip over. After 1.5 seconds the bricks are destroyed and the kayak is left to
 * a quarter of normal gravity.
 */
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Buoyancy.h"
#include "dranbe/model/physics/Physics.h"

#include <array>

namespace dranbe::model {

// A beaver paddles a kayak for which one sausage is one too many: it goes down with him.
class KayakLevel : public Level {
    void handleLevelLoaded() override {
        setForceUseLongHand(true);
        setKeepHintShown(true);
        setHintColor(0x939598);
        setButtonsColor(0xC1C1C1);
        setBgColor(0xC3E8F5);
        Obstacle* kayak = solid("kayak");
        setAfloat(kayak, {solid("brick1"), solid("brick2")},
                  {.density = 150, .hinge = {0.5f, 0.5f}, .spring = 1, .range = b2_pi / 6, .drifts = false});
        kayak->body->SetAngularDamping(150);
    }

    void handleSausageAttachedToSpike() override {
        Obstacle* kayak = solid("kayak");
        if (b2RevoluteJoint* hinge = levelHelper.getRotatingJoint(kayak)) hinge->EnableLimit(false);
        b2::steps()->removePreSolveListener(kayak);  // the hinge's spring
        // A fifteenth of the damping set at load, which would hold back the roll that the freed
        // hinge now allows.
        kayak->body->SetAngularDamping(10);
        runLater(1.5f, [kayak, bricks = std::array{solid("brick1"), solid("brick2")}] {
            for (Obstacle* brick : bricks) brick->destroy();
            kayak->body->SetGravityScale(0.25f);
        });
    }
};

const LevelEntry<KayakLevel> KAYAK("levelKayak");

}  // namespace dranbe::model
