/*
 * Sizes the layer to the visible part of the screen and lays a white sheet under what is added
 * later.
 */
#include "ovrandel/view/MainLayer.h"

#include "muvex/utils/render/primitivehelper.h"
#include "muvex/utils/render/view.h"

namespace ovrandel::view {

bool MainLayer::init() {
    Layer::init();
    const engine::Rect screen = muvex::view::getVisibleRect(true);
    setContentSize(screen.size);
    // The sheet starts at 0, 0 because the layer itself is moved.
    setPosition(screen.origin);
    muvex::primitivehelper::newprimitive()
        ->fillcolor({1, 1, 1, 1})
        ->drawfillsquare({{0, 0}, screen.size})
        ->zorder(-1)
        ->add(this);
    return true;
}

}  // namespace ovrandel::view
