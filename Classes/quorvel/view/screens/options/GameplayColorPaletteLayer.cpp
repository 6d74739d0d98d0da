/*
 * Turns on touch for a layer without children of its own and has the helper swallow the touches.
 */
#include "quorvel/view/screens/options/GameplayColorPaletteLayer.h"

#include "muvex/utils/render/nodehelper.h"

namespace quorvel {

bool GameplayColorPaletteLayer::init() {
    Layer::init();
    setTouchEnabled(true);
    muvex::nodehelper::set(this)->swallowalltouches();
    return true;
}

}  // namespace quorvel
