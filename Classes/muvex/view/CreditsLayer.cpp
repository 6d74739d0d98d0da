/*
 * Puts the centred logo on the layer, once the base layer's init() has succeeded.
 */
#include "muvex/view/CreditsLayer.h"

#include "muvex/utils/render/spritehelper.h"

namespace muvex {

bool CreditsLayer::init() {
    if (!engine::Layer::init()) return false;
    spritehelper::newsprite("Intro/logo.png")->add(this)->stw(50)->center(nullptr);
    return true;
}

}  // namespace muvex
