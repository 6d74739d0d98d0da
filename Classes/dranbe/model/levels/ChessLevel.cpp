#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Movers.h"
#include "dranbe/model/machinery/Props.h"
#include "dranbe/model/obstacles/Obstacle.h"
#include "dranbe/model/physics/Physics.h"
#include "muvex/utils/MathUtils.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

#include <algorithm>
#include <cmath>

namespace dranbe::model {

using namespace engine;
using namespace muvex;

// The king dashes to and fro between two squares, and bowls his own pawns over. He leans the way he will go: before the
// first sausage drops until it does, later for a second.
class ChessLevel : public Level {
    void handleLevelLoaded() override {
        setLiftWinnerIntoPicture(true);
        Obstacle* king = solid("king");
        setUpPiece(king, 0.75f, 1.5f, b2::SPIKY);
        for (const char* pawn : {"pawn1", "pawn2"}) setUpPiece(solid(pawn), 0.5f, 0.2f, b2::BLUNT);
        b2::FILTER.removeContactWith(king->body, {b2::SURFACE});
        king->body->SetLinearDamping(DAMPING);
        putOnRail(king, {-0.5f * nodehelper::vs.width, 0.4f * nodehelper::vs.width});
        home_ = king->body->GetPosition().x;
        everyFrame(nodeOf(king), [this](float seconds) { lean(seconds); });
    }

    void handleLevelUiCreated() override { letHintFollow(solid("king")); }

    void handleFirstSausageDrop() override {
        auto* moves = actionhelper::newaction()->forever()->sequence();
        moves->func([this] { dash(); })->delay(STAY - WARNING)->func([this] { leans_ = true; })->delay(WARNING);
        moves->end()->end()->run(nodeOf(solid("king")));
    }

    void setUpPiece(Obstacle* piece, float halfHeight, float density, b2::Type type) {
        levelHelper.makeDynamicBox(piece, {0.25f, halfHeight}, density);
        b2::FILTER.setContactType(piece->body, type);  // makes the box solid: two outlines would not meet
        piece->body->SetGravityScale(1);
    }

    // Just as fast as he has to be to come to rest on the other square.
    void dash() {
        b2Body* king = solid("king")->body;
        const float square = isHome_ ? home_ - STEP : home_;
        const float speed = DAMPING * (square - king->GetPosition().x);
        king->ApplyLinearImpulseToCenter({king->GetMass() * speed, 0}, true);
        isHome_ = !isHome_;
        leans_ = false;
    }

    // Only his picture, about his foot.
    void lean(float seconds) {
        const bool leans = leans_ && getStatus() == LevelStatus::Playing;
        const float wanted = leans ? (isHome_ ? -8.0f : 8.0f) : 0;
        lean_ += (wanted - lean_) * std::min(1.0f, 12 * seconds);
        const float turn = MathUtils::toRad(lean_), half = solid("king")->getSize().height / 2;
        Node* king = nodeOf(solid("king"));
        king->setRotation(lean_);
        king->setPosition(king->getPosition() + half * Vec2(std::sin(turn), std::cos(turn) - 1));
    }

    static constexpr float STAY = 3, WARNING = 1;  // seconds
    static constexpr float STEP = 1.2f;            // metres between his squares
    static constexpr float DAMPING = 4;
    float home_ = 0;
    bool isHome_ = true;
    bool leans_ = true;
    float lean_ = 0;  // degrees to the right
};

const LevelEntry<ChessLevel> CHESS("levelChess");

}  // namespace dranbe::model
