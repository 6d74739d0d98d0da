/*
 * Makes the bees hovering physics props and ties each wings picture to a bee. Physics moves the
 * bees, and a per-frame callback carries the wings along.
 */
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/level/LevelHelper.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/machinery/Rigs.h"
#include "dranbe/model/obstacles/Obstacle.h"

#include <algorithm>
#include <vector>

namespace dranbe::model {

// Bees hover about, each with its sting in the air.
class BeesLevel : public Level {
    void handleLevelLoaded() override {
        std::vector<Obstacle*> bees = levelHelper.getObstacles("bee");
        std::erase_if(bees, [](const Obstacle* bee) { return !bee->body; });
        // With no bee left that has a body, solid supplies one, so the search below never gets an
        // empty list.
        if (bees.empty()) bees = {solid("bee")};
        for (Obstacle* bee : bees) makeSteadyProp(bee, {.impulse = {10, 15}, .damping = {}});
        for (Obstacle* wings : levelHelper.getObstacles("wings")) {
            const auto distance = [wings](const Obstacle* bee) {
                return bee->position.distanceSquared(wings->position);
            };
            Node* bee = nodeOf(std::ranges::min(bees, {}, distance));
            Node* node = nodeOf(wings);
            // The offset is taken once, at load, so the wings keep their starting distance from
            // the nearest bee however far it drifts.
            everyFrame(node, [=, offset = node->getPosition() - bee->getPosition()](float) {
                node->setPosition(bee->getPosition() + offset);
            });
        }
    }
};

const LevelEntry<BeesLevel> BEES("levelBees");

}  // namespace dranbe::model
