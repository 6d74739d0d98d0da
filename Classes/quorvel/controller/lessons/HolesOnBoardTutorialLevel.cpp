/*
 * Sets up the board and then passes explain a function that draws a small board with holes and a
 * block circling on it.
 */
#include "quorvel/controller/lessons/HolesOnBoardTutorialLevel.h"

#include "muvex/utils/render/nodehelper.h"
#include "quorvel/controller/lessons/BoardIllustration.h"
#include "quorvel/model/Running.h"
#include "quorvel/model/modes/GameMode.h"

namespace quorvel {

void HolesOnBoardTutorialLevel::start() {
    running::mode()->initGameBoard();
    const auto draw = [](engine::Node* content) {
        const Points holes = {{1, 1}, {2, 1}, {1, 2}, {1, 3}, {1, 4}, {1, 5}, {6, 5}};
        auto* board = BoardIllustration::create(7, holes);
        muvex::nodehelper::set(board)->pos({0, 25})->add(content);
        // From (2, 2) the block passes (6, 2), (6, 4) and (2, 4), with holes along its left side
        // and the board's edge on the right.
        board->runRound(board->addBlock({2, 2}, BoardIllustration::getPieceColor()), 4, 2);
        BoardIllustration::addText(content, "holes-on-board-detail", 14, -75);
    };
    explain("holes-on-board-info", 200, draw, true);
}

}  // namespace quorvel
