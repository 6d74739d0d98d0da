/*
 * Sets up a breathing cat with two sausages dangling beneath it, built at load from the level's
 * anchors. A touch on the head hides the eyes, and the next sausage spawn shows them again.
 */
#include "dranbe/model/Display.h"
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/level/LevelHelper.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/obstacles/Obstacle.h"
#include "dranbe/model/physics/Physics.h"
#include "dranbe/model/sausage/Sausage.h"
#include "engine/base/Random.h"
#include "muvex/utils/render/ActionUtils.h"

namespace dranbe::model {

using namespace engine;
using namespace muvex;

// A cat dozes below two sausages, and shuts its eyes when a third hits its head.
class CatLevel : public Level {
    void handleLevelLoaded() override {
        setKeepHintShown(true);
        Node* belly = nodeOf(obstacle("catBelly"));
        const float scale = belly->getScale();
        // Both targets are multiples of the starting scale, so the 1.5-second breath returns to
        // the same size and doesn't drift.
        actionhelper::newaction()
            ->forever()
            ->sequence()
            ->scaleto(1, 1.02f * scale)
            ->scaleto(0.5f, scale)
            ->end()
            ->end()
            ->run(belly);

        Obstacle* head = solid("catHead");
        meetOnlySausages(head);
        b2::contacts()->registerBeginContactListener(head,
                                                     [this](Ref*) { nodeOf(obstacle("eyes"))->setVisible(false); });
        for (const char* anchor : {"leftSausageAnchor", "rightSausageAnchor"}) hangBelow(obstacle(anchor));
    }

    void handleSausageSpawn() override { nodeOf(obstacle("eyes"))->setVisible(true); }

    // Hangs a ready-made sausage 0.3 metres below the anchor by hinging its first body to the
    // ground there. Its bodies count as fixed and meet only sausages.
    void hangBelow(const Obstacle* anchor) {
        const b2Vec2 top = b2::toMeters(anchor->position) - b2Vec2(0, 0.3f);
        Sausage* sausage = Sausage::create(top, 7.5f);
        levelHelper.sausages.pushBack(sausage);
        for (b2Body* body : sausage->getBodies()) {
            b2::FILTER.setContactType(body, b2::FIXED);
            meetOnlySausages(body);
        }
        b2::createHinge(b2::ground(), sausage->getBodies().front(), top, 0);
        // A random sideways push on the free end starts the swing, so the two sausages don't move
        // alike.
        sausage->getBodies().back()->ApplyForceToCenter({uniformFloat(25, 50), 0}, true);
        sausage->zOrder = anchor->zOrder + getZOrderOffset();
        display()->addSausageToView(sausage);
    }
};

const LevelEntry<CatLevel> CAT("levelCat");

}  // namespace dranbe::model
