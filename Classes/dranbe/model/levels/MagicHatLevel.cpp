#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/machinery/Rigs.h"
#include "dranbe/model/physics/Physics.h"
#include "engine/base/Random.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

#include <cmath>
#include <utility>

namespace dranbe::model {

using namespace engine;
using namespace muvex;

// All that the trick lacks is a sausage on the wand. Whatever falls into the hat is conjured up there.
class MagicHatLevel : public Level {
    void handleLevelLoaded() override {
        for (Obstacle* star : levelHelper.getObstacles("star")) nodeOf(star)->setVisible(false);
        nodeOf(obstacle("bunny"))->setVisible(false);
        holdStick(solid("hand"), solid("wand"), {1, 1});
        b2::steps()->addPreSolveListener(solid("wand"), [this](float) { conjureUp(); });
    }

    void conjureUp() {
        const bool flies = getStatus() == LevelStatus::Playing && currentSausage && !currentSausage->held &&
                           !currentSausage->isStuck() && !currentSausage->getBodies().empty();
        if (!flies || spikes.empty()) {
            rises_ = false;
            return;
        }
        const auto& bodies = currentSausage->getBodies();
        const b2Vec2 middle = bodies[bodies.size() / 2]->GetPosition();
        if (!rises_ && !isInHat(b2::fromMeters(middle))) return;
        if (!std::exchange(rises_, true)) {
            for (const char* part : {"hat", "hatRim"}) hop(nodeOf(obstacle(part)));
        }
        constexpr float SPEED = 5;  // metres a second
        b2Vec2 way = spikes.front()->body->GetPosition() - middle;
        way.Normalize();
        for (b2Body* body : bodies) body->SetLinearVelocity(SPEED * way);
    }

    bool isInHat(const Vec2& point) {
        const Vec2 fromMiddle = point - nodeOf(obstacle("hat"))->getPosition();
        const Size& hat = obstacle("hat")->getSize();
        return std::abs(fromMiddle.x) < hat.width / 2 && std::abs(fromMiddle.y) < hat.height / 4;
    }

    static void hop(Node* part) {
        auto* action = actionhelper::newaction()->sequence();
        action->moveby(0.06f, {0, 10})->moveby(0.1f, {0, -10})->end()->run(part);
    }

    void handleLevelComplete() override {
        for (Obstacle* star : levelHelper.getObstacles("star")) twinkle(nodeOf(star));

        Node* bunny = nodeOf(obstacle("bunny"));
        bunny->setVisible(true);
        nodehelper::set(bunny)->moveAnchor({0.5f, 0});
        bunny->setScaleY(0);
        actionhelper::newaction()->scaleto(0.3f, bunny->getScaleX())->easeelasticout()->run(bunny);
    }

    static void twinkle(Node* star) {
        star->setVisible(true);
        star->setOpacity(0);
        auto* action = actionhelper::newaction()->sequence();
        action->spawn()->fadein(0.25f)->scaleto(0.75f, star->getScale())->rotateby(1, uniformInt(180, 600))->end();
        action->spawn()->fadeout(0.25f)->scaleto(0.25f, 0)->end()->end()->run(star);
        star->setScale(0);
    }

    bool rises_ = false;  // the sausage, from the hat to the wand
};

const LevelEntry<MagicHatLevel> MAGIC_HAT("levelMagicHat");

}  // namespace dranbe::model
