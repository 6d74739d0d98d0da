/*
 * Floats a face with sunglasses pinned to it and uses the eyebrows, a child of the face's node, as
 * its reactions. A touch raises them, a new sausage lowers them, and winning makes them waggle.
 */
#include "dranbe/model/Display.h"
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Hinges.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/machinery/Rigs.h"
#include "dranbe/model/physics/Physics.h"
#include "engine/physics/Physics.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace dranbe::model {

using namespace engine;
using namespace muvex;

// A face hovers behind its sunglasses. Only its eyebrows give it away.
class EmojiLevel : public Level {
    void handleLevelLoaded() override {
        Obstacle* face = solid("emoji");
        makeSteadyProp(face, {.area = {0.5f, 0.5f}, .impulse = {20, 20}, .damping = {}});

        Obstacle* glasses = solid("sunglasses");
        physics::setType(glasses->body, b2_dynamicBody);
        pinTo(glasses, face);

        Obstacle* brows = obstacle("eyeBrows");
        if (!brows->getImagePath().empty()) display()->addObstacleToView(brows);
        brows_ = nodeOf(brows);
        Node* faceNode = nodeOf(face);
        // Moving the brows inside comes before reading their position, since rest_ must be in the
        // face's coordinates to follow it about.
        nodehelper::set(brows_)->moveInside(faceNode);
        rest_ = brows_->getPosition();
        up_ = {0, faceNode->getScale()};
        // Set from rest_ and not from the current place, so repeated touches don't push the brows
        // ever higher. A face scale of 0.5 gives a jump of 25.
        b2::contacts()->registerBeginContactListener(face, [this](Ref*) { brows_->setPosition(rest_ + up_ * 50); });
    }

    void handleSausageSpawn() override { brows_->setPosition(rest_); }

    void handleLevelComplete() override {
        // Equal moves up and down bring the brows back to where they began, after 0.7 seconds.
        auto* waggle = actionhelper::newaction()->repeat(2)->sequence();
        waggle->moveby(0.1f, up_ * 40)->moveby(0.25f, up_ * -40)->end()->end()->run(brows_);
    }

    RefPtr<Node> brows_;
    Vec2 rest_;  // inside the face
    Vec2 up_;
};

const LevelEntry<EmojiLevel> EMOJI("levelEmoji");

}  // namespace dranbe::model
