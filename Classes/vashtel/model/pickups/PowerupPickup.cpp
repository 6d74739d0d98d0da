/*
 * Builds a mark with a halo that keeps growing and fading, and gives the ship a random power-up
 * when it is taken.
 */
#include "vashtel/model/pickups/PowerupPickup.h"

#include "engine/base/Random.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/spritehelper.h"
#include "vashtel/model/Basics.h"
#include "vashtel/model/Running.h"
#include "vashtel/model/planets/Planet.h"
#include "vashtel/model/ship/GravityShip.h"
#include "vashtel/model/themes/themeshelper.h"

namespace vashtel {

// The type is copied now, so Planet::PowerupCollisionType must have its final value before a
// pickup is made.
PowerupPickup::PowerupPickup() : Pickup(Planet::PowerupCollisionType, 0.005f) {}

PowerupPickup* PowerupPickup::create() {
    auto* pickup = engine::autoreleased(new PowerupPickup);
    pickup->initWithPicture("circleWithDot.png", 45);
    // The foot is the anchor, so the mark can be placed and turned on a point of the wall.
    pickup->setAnchorPoint({0.5f, 0});
    pickup->setColor(themeshelper::getCurrentPalette()->highlightColor);

    Node* halo = muvex::spritehelper::newsprite("circleBorder.png")
                     ->stw(pickup->getContentSize().width)
                     ->color(pickup->getColor())
                     ->get();
    addCentred(pickup, halo);
    // The halo was fitted to the pickup's width, so its growth is relative to this scale. The
    // zero-length steps put it back for the next lap.
    const float scale = halo->getScale();
    // clang-format off
    muvex::actionhelper::newaction()->forever()->sequence()
        ->spawn()->scaleto(1, scale * 1.5f)->fadeout(1)->end()
        ->scaleto(0, scale)->fadein(0)
        ->end()->end()->run(halo);
    // clang-format on
    return pickup;
}

void PowerupPickup::onTaken() { running::ship()->activatePowerup(engine::uniformInt(0, 3), true); }

}  // namespace vashtel
