/*
 * Shows a level's title on a coloured band and takes it away at the first touch, or together with
 * the level if that goes first.
 */
#include "dranbe/view/screens/LevelIntro.h"

#include "common/view/screens/AnyTouch.h"
#include "dranbe/view/Overlays.h"

namespace dranbe::view {

void LevelIntro::show(const model::LevelMetaData& meta, bool animated, std::function<void()> onHidden) {
    // Without a description there is no band, and onHidden isn't called.
    if (meta.description.empty()) return;
    // Bosses have their own colours; the others alternate, so index 4 gets the first pair and
    // index 5 the second.
    const auto [bottom, top] = meta.kind == model::LevelMetaData::Kind::Boss ? std::pair(0xEE2D6B, 0xEDCF1A)
                               : meta.index % 2 == 0                         ? std::pair(0x00E3BF, 0x00C7F5)
                                                                             : std::pair(0x02B6B4, 0x2892C9);
    Node* overlay = addOverlay(9, "levelIntro");
    addGradient(overlay, rgba(0xFFFFFF), rgba(bottom), rgba(top, 50), animated ? 0.25f : 0);
    addBandTitle(overlay, localised(meta.name));
    common::clearsAway(overlay, [overlay, onHidden = std::move(onHidden)] {
        fadeAway(overlay);
        if (onHidden) onHidden();
    });
    // The reference keeps the overlay valid here even if a touch has already cleared it away.
    removeWithLevel([overlay = RefPtr(overlay)] { overlay->removeFromParent(); });
}

}  // namespace dranbe::view
