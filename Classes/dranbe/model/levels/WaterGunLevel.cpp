/*
 * Remembers where the gun stood on loading, and squirts the hidden drops once the level is
 * complete. The drops are a picture apart from the gun, so they are first moved by as much as the
 * gun has drifted.
 */
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/machinery/Rigs.h"
#include "dranbe/model/physics/Physics.h"
#include "muvex/utils/render/ActionUtils.h"

namespace dranbe::model {

// A water gun takes aim, and splutters when a sausage plugs its nozzle.
class WaterGunLevel : public Level {
    void handleLevelLoaded() override {
        setForceSpikeFeedback(true);
        nodeOf(obstacle("waterDrops"))->setVisible(false);
        makeSteadyProp(solid("gun"));
        gunStart_ = solid("gun")->body->GetPosition();
    }

    void handleLevelComplete() override {
        Node* drops = nodeOf(obstacle("waterDrops"));
        const b2Vec2 drift = solid("gun")->body->GetPosition() - gunStart_;
        drops->setPosition(drops->getPosition() + Vec2(b2::fromMeters(drift.x), b2::fromMeters(drift.y)));
        // Read before the scale is set to 0, as the squirt grows back to it.
        const float scale = drops->getScale();
        drops->setVisible(true);
        drops->setScale(0);
        auto* squirt = muvex::actionhelper::newaction()->sequence();
        // Growing takes 0.35 seconds and the move 0.5, side by side; shrinking follows for 0.1, so
        // the squirt lasts 0.6 seconds.
        squirt->spawn()->scaleto(0.35f, scale)->moveby(0.5f, {-15, 0})->end()->easeexpout();
        squirt->scaleto(0.1f, 0)->end()->run(drops);
    }

    b2Vec2 gunStart_{0, 0};
};

const LevelEntry<WaterGunLevel> WATER_GUN("levelWaterGun");

}  // namespace dranbe::model
