/*
 * Adds a transparent sheet over the screen, or makes named lights stutter by node actions.
 */
#include "dranbe/model/machinery/Lights.h"

#include "dranbe/model/Display.h"
#include "dranbe/model/machinery/Props.h"
#include "muvex/utils/RenderUtils.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace dranbe::model {

using namespace engine;
using namespace muvex;

Node* coverScreen(int color) {
    const Rect screen = muvex::view::getVisibleRect(true);
    const Vec2 half = Vec2(screen.size) / 2;
    Rect sheet(-half, screen.size);
    RenderUtils::addMargin(sheet, {-5, -5});
    Node* cover = primitivehelper::newprimitive()->fillcolor(colorhelper::from(color))->drawfillsquare(sheet)->get();
    cover->setOpacity(0);
    // The middle of the visible screen is converted to the world node's space, because effects are
    // placed in there; the sheet would otherwise be off wherever that node is moved or scaled.
    addEffect(cover, 100, display()->getWorldNode()->convertToNodeSpace(screen.origin + half));
    return cover;
}

void flickerOn(const std::string& name) {
    for (Obstacle* light : loadedHelper().getObstacles(name)) {
        Node* node = nodeOf(light);
        auto* action = actionhelper::newaction()->sequence();
        // Lit 0.05, dark 0.05, lit 0.05, dark 0.25: after 0.4 seconds the last show leaves it lit.
        for (const float dark : {0.05f, 0.25f}) action->show()->delay(0.05f)->hide()->delay(dark);
        action->show()->end()->run(node);
    }
}

}  // namespace dranbe::model
