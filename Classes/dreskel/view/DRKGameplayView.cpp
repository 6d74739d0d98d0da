/*
 * Puts a BackgroundLayer where the base class would make its centred layer, which is what lets
 * getBackground() cast that layer without a check.
 */
#include "dreskel/view/DRKGameplayView.h"

namespace dreskel {

BackgroundLayer* DRKGameplayView::getBackground() const {
    return static_cast<BackgroundLayer*>(getLayer(muvex::viewlayer::CENTRED));
}

muvex::ViewLayer* DRKGameplayView::createLayer(muvex::ViewLayerType type) {
    if (type != muvex::viewlayer::CENTRED) return GameplayView::createLayer(type);
    auto* sky = BackgroundLayer::create();
    registerLayer(type, sky);
    addChild(sky);
    return sky;
}

}  // namespace dreskel
