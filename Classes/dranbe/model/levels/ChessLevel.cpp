/*
 * Stands a heavy spiky king and two light blunt pawns on the board as dynamic boxes. The first
 * sausage drop starts an endless chain of random shoves, which act on the king's body while
 * damping and a rail keep him in check.
 */
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Movers.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/obstacles/Obstacle.h"
#include "dranbe/model/physics/Physics.h"
#include "engine/base/Random.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace dranbe::model {

using namespace engine;
using namespace muvex;

// The king dashes about the board, and bowls his own pawns over.
class ChessLevel : public Level {
    void handleLevelLoaded() override {
        setUpPiece(solid("king"), 0.75f, 1.5f, b2::SPIKY);
        for (const char* pawn : {"pawn1", "pawn2"}) setUpPiece(solid(pawn), 0.5f, 0.2f, b2::BLUNT);
        solid("king")->body->SetLinearDamping(2);
        putOnRail(solid("king"), {-0.5f * nodehelper::vs.width, 0.4f * nodehelper::vs.width});
    }

    void handleFirstSausageDrop() override {
        auto* moves = actionhelper::newaction()->forever()->sequence();
        // The uneven pauses add up to a seven-second round: three shoves close together, then a
        // long rest after the fourth.
        for (float pause : {1.0f, 1.5f, 0.5f, 4.0f}) moves->func([this] { pushKing(); })->delay(pause);
        moves->end()->end()->run(nodeOf(solid("king")));
    }

    void setUpPiece(Obstacle* piece, float halfHeight, float density, b2::Type type) {
        levelHelper.makeDynamicBox(piece, {0.25f, halfHeight}, density);
        b2::FILTER.setContactType(piece->body, type);  // makes the box solid: two outlines would not meet
        piece->body->SetGravityScale(1);
    }

    void pushKing() {
        b2Body* king = solid("king")->body;
        const bool heads = uniformInt(0, 1) == 1;
        const float x = b2::fromMeters(king->GetPosition().x);
        // Left of the middle he goes right, beyond 0.4 of the width he goes left, and in between a
        // coin decides. With a width of 1000, -10 means right, 450 left, and 200 either.
        const bool toTheRight = x < 0 || (x <= 0.4f * nodehelper::vs.width && heads);
        king->ApplyForceToCenter({(toTheRight ? 1 : -1) * uniformFloat(1000, 2000), 0}, true);
    }
};

const LevelEntry<ChessLevel> CHESS("levelChess");

}  // namespace dranbe::model
