/*
 * Draws a disc slightly larger than the gravity front and behind it, so only the rim shows;
 * without a front node nothing changes.
 */
#include "vashtel/model/attachments/PlanetBorderNodeAttachement.h"

#include "vashtel/model/planets/Planet.h"

namespace vashtel {

void PlanetBorderNodeAttachement::addBorder(const engine::ColorRgbaF& color, float width) {
    if (engine::Node* front = planet_->getGravityFrontNode()) {
        addDisc(front, Planet::getOuterCoreRadius() + width, color, -1);
    }
}

}  // namespace vashtel
