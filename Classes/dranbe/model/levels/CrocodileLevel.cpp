/*
 * Shows an open jaw until the level is won, then swaps in a hidden head that snaps shut and chews
 * without end.
 */
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Props.h"
#include "engine/base/Random.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace dranbe::model {

using namespace engine;
using namespace muvex;

// A crocodile waits for dinner with its mouth open, snaps, and chews.
class CrocodileLevel : public Level {
    void handleLevelLoaded() override {
        setForceSpikeFeedback(true);
        nodeOf(obstacle("crocodileHead"))->setVisible(false);
    }

    void handleLevelComplete() override {
        nodeOf(obstacle("openJaw"))->setVisible(false);
        Node* head = nodeOf(obstacle("crocodileHead"));
        head->setVisible(true);
        // The head starts turned by 100 degrees about its new anchor, so the first chewing turn,
        // which ends within 2.5 degrees of level, is the snap.
        nodehelper::set(head)->moveAnchor({0.8f, 0})->rot(100);
        auto* chewing = actionhelper::newaction()->forever()->sequence();
        for (int i = 0; i < 10; ++i) {
            // Drawn while the sequence is built, so all ten turns repeat unchanged in every round.
            const float degrees = uniformFloat(-2.5f, 2.5f);
            chewing->rotateto(uniformFloat(0.25f, 0.75f), degrees);
            i % 2 == 0 ? chewing->easesinein() : chewing->easesineout();
        }
        chewing->end()->end()->run(head);
    }
};

const LevelEntry<CrocodileLevel> CROCODILE("levelCrocodile");

}  // namespace dranbe::model
