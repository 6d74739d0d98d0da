/*
 * start() puts a tinted square of scale 0 at the board's centre, far behind its other children,
 * and runs two actions on it. The effect keeps no pointer to the square, which removes itself.
 */
#include "quorvel/view/effects/BoardExpandEffect.h"

#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "quorvel/model/Running.h"
#include "quorvel/model/board/MainGameBoard.h"

namespace quorvel {

using muvex::actionhelper;

BoardExpandEffect* BoardExpandEffect::create() { return engine::autoreleased(new BoardExpandEffect); }

void BoardExpandEffect::start() {
    MainGameBoard* board = running::board();
    auto* square = muvex::spritehelper::newsprite("pixel.png")->getsprite();
    muvex::nodehelper::set(square)->zorder(-999)->add(board)->center(board)->color(color_)->scale(0);
    square->setOpacity(100);
    const float full = muvex::nodehelper::getscaleforwidth(square, 100);
    actionhelper::newaction()->sequence()->scaleto(0.5f, full)->easesineout()->removeself()->end()->run(square);
    // Runs beside the growth for the same half second.
    actionhelper::newaction()->fadeout(0.5f)->run(square);
}

}  // namespace quorvel
