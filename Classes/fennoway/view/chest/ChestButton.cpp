/*
 * Builds the chest sprite, 65 wide, and gives it a beckoning motion and a sparkle; the caller gets
 * a node without a parent.
 */
#include "fennoway/view/chest/ChestButton.h"

#include "common/view/buttons/Allure.h"
#include "common/view/effects/Sparkle.h"
#include "muvex/utils/render/spritehelper.h"

namespace fennoway {

engine::Node* createChestButton() {
    engine::Node* chest = muvex::spritehelper::newsprite("chest.png")->stw(65)->name("chest")->get();
    common::beckon(chest);
    common::Sparkle{.minWidth = 15, .maxWidth = 35}.addTo(chest, true, 0.25f);
    return chest;
}

}  // namespace fennoway
