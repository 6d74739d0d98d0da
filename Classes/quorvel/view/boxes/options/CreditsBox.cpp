/*
 * Fills a panel with a credits layer. The layer's init() has to run before createAvatar(), which
 * measures the disc made there, and the layer joins the panel before the face starts to rise.
 */
#include "quorvel/view/boxes/options/CreditsBox.h"

#include "muvex/utils/render/nodehelper.h"
#include "muvex/utils/stringhelper.h"
#include "quorvel/view/boxes/Panel.h"
#include "quorvel/view/boxes/options/CreditsLayer.h"

namespace quorvel {

using muvex::nodehelper;

void CreditsBox::show() {
    Panel panel("custom-modal");
    if (!panel.mayOpen()) return;
    const engine::Size size(0.95f * nodehelper::vs.width, 250);
    auto* credits = engine::autoreleased(new CreditsLayer);
    credits->init(size);
    panel.addContent(size)->addChild(credits);
    credits->createAvatar();
    panel.open(muvex::stringhelper::get("paused", "credits"));
}

}  // namespace quorvel
