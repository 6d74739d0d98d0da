#include "fennoway/view/chest/ChestButton.h"

#include "fennoway/view/glitter/Sparkle.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/spritehelper.h"

namespace fennoway {

engine::Node* createChestButton() {
    using muvex::actionhelper;
    engine::Node* chest = muvex::spritehelper::newsprite("chest.png")->stw(65)->opacity(0)->name("chest")->get();
    actionhelper::newaction()->fadein(0.25f)->run(chest);

    actionhelper* bob = actionhelper::newaction()->forever()->sequence()->moveby(1, engine::Vec2(0, 5))->easesinein();
    bob->moveby(0.5f, engine::Vec2(0, -5))->easesineinout()->end()->end()->run(chest);

    const float scale = chest->getScale();
    actionhelper* pulse = actionhelper::newaction()->forever()->sequence()->scaleto(0.5f, 1.05f * scale)->easesinein();
    pulse->scaleto(0.5f, scale)->easesineout()->end()->end()->run(chest);

    addSparkle(chest, 15, 35);
    return chest;
}

}  // namespace fennoway
