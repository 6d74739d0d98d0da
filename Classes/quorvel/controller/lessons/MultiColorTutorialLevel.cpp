/*
 * Lays out the board, then explains blocks of several colours with a small picture. start() hands
 * explain() a function that fills the content node with an illustration board, three coloured
 * blocks and a line of text below them.
 */
#include "quorvel/controller/lessons/MultiColorTutorialLevel.h"

#include "muvex/utils/render/nodehelper.h"
#include "quorvel/controller/lessons/BoardIllustration.h"
#include "quorvel/model/Running.h"
#include "quorvel/model/board/block/Block.h"
#include "quorvel/model/modes/GameMode.h"

namespace quorvel {

void MultiColorTutorialLevel::start() {
    running::mode()->initGameBoard();
    explain("multi-color-info", 200, [](engine::Node* content) {
        auto* board = BoardIllustration::create(7);
        muvex::nodehelper::set(board)->pos({0, 25})->add(content);
        board->addBlock({1, 6}, Block::getColorRGB(BlockColor::Red));
        board->addBlock({5, 3}, Block::getColorRGB(BlockColor::Green));
        board->addBlock({4, 2}, Block::getColorRGB(BlockColor::Orange));
        BoardIllustration::addText(content, "multi-color-detail", 14, -75);
    });
}

}  // namespace quorvel
