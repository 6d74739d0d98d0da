#include "pilots/cockpit/Pilot.h"
#include "quorvel/QRVGameplaySession.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/modes/GameMode.h"
#include "quorvel/view/QRVGameplayScene.h"

namespace quorvel {

namespace {

// Follows the first lesson's hand: to the left, to the right, and down on the loose block.
class PuzzlePilot : public pilots::Pilot {
public:
    using Pilot::Pilot;

    bool reachGoal() override {
        if (!player.until([] { return QRVGameplaySession::getInstance() != nullptr; })) return false;
        player.seconds(4);
        return steerTo(2) && (player.seconds(2), steerTo(7));
    }
    bool playOn() override {
        player.seconds(3);
        return steerTo(2) && steerTo(7);
    }

private:
    static MainGameBoard* board() { return QRVGameplaySession::getInstance()->getScene()->getMainGameBoard(); }
    static float column() {
        const BlockSet* piece = board()->getCurrentBlockSet();
        return board()->getMath().transformFrom(piece->getDirection(), piece->getPivot()).x;
    }
    bool steerTo(float wanted) {
        const engine::Vec2 middle(160, 240);
        for (int i = 0; i < 20 && column() != wanted; ++i) {
            player.drag(middle, middle + engine::Vec2(column() < wanted ? 24 : -24, 0), 40);
            player.seconds(0.2f);
        }
        return column() == wanted;
    }
};

const pilots::Licence<PuzzlePilot> LICENCE("quorvel");

}  // namespace

}  // namespace quorvel
