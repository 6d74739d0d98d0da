#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Movers.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/obstacles/Obstacle.h"
#include "dranbe/model/physics/Physics.h"
#include "engine/base/Random.h"
#include "muvex/utils/MathUtils.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace dranbe::model {

using namespace engine;
using namespace muvex;

// The king dashes about the board, and bowls his own pawns over. He leans the way he will go, and the farther the more:
// before the first sausage drops until it does, later for a moment.
class ChessLevel : public Level {
    void handleLevelLoaded() override {
        setLiftWinnerIntoPicture(true);
        setUpPiece(solid("king"), 0.75f, 1.5f, b2::SPIKY);
        for (const char* pawn : {"pawn1", "pawn2"}) setUpPiece(solid(pawn), 0.5f, 0.2f, b2::BLUNT);
        solid("king")->body->SetLinearDamping(2);
        putOnRail(solid("king"), {-0.5f * nodehelper::vs.width, 0.4f * nodehelper::vs.width});
        choosePush();
        everyFrame(nodeOf(solid("king")), [this](float seconds) { lean(seconds); });
    }

    void handleLevelUiCreated() override { letHintFollow(solid("king")); }

    void handleFirstSausageDrop() override {
        auto* moves = actionhelper::newaction()->forever()->sequence();
        for (float pause : {1.0f, 1.5f, 0.5f, 4.0f}) {
            moves->func([this] { pushKing(); })->delay(pause - WARNING);
            moves->func([this] { choosePush(); })->delay(WARNING);
        }
        moves->end()->end()->run(nodeOf(solid("king")));
    }

    void setUpPiece(Obstacle* piece, float halfHeight, float density, b2::Type type) {
        levelHelper.makeDynamicBox(piece, {0.25f, halfHeight}, density);
        b2::FILTER.setContactType(piece->body, type);  // makes the box solid: two outlines would not meet
        piece->body->SetGravityScale(1);
    }

    void choosePush() {
        const bool heads = uniformInt(0, 1) == 1;
        const float x = b2::fromMeters(solid("king")->body->GetPosition().x);
        const bool toTheRight = x < 0 || (x <= 0.4f * nodehelper::vs.width && heads);
        push_ = (toTheRight ? 1 : -1) * uniformFloat(1000, 2000);
    }

    void pushKing() { solid("king")->body->ApplyForceToCenter({std::exchange(push_, 0.0f), 0}, true); }

    // Only his picture, about his foot.
    void lean(float seconds) {
        const float wanted = getStatus() == LevelStatus::Playing ? push_ * 0.005f : 0;
        lean_ += (wanted - lean_) * std::min(1.0f, 12 * seconds);
        const float turn = MathUtils::toRad(lean_), half = solid("king")->getSize().height / 2;
        Node* king = nodeOf(solid("king"));
        king->setRotation(lean_);
        king->setPosition(king->getPosition() + half * Vec2(std::sin(turn), std::cos(turn) - 1));
    }

    static constexpr float WARNING = 0.5f;  // seconds
    float push_ = 0;                        // the next one, to the right; none is chosen at 0
    float lean_ = 0;                        // degrees to the right
};

const LevelEntry<ChessLevel> CHESS("levelChess");

}  // namespace dranbe::model
