/*
 * Keeps at most one disc per attachment: drawing a new one first removes the old. attach() must
 * have set the planet before a cover is drawn or measured.
 */
#include "vashtel/model/attachments/PlanetAttachement.h"

#include "vashtel/model/Basics.h"
#include "vashtel/model/planets/Planet.h"

namespace vashtel {

void PlanetAttachement::detach(Planet*) {
    if (node_) node_->removeFromParent();
    node_.reset();
}

void PlanetAttachement::addDisc(engine::Node* parent, float radius, const engine::ColorRgbaF& color, int z) {
    detach(planet_);
    node_ = engine::DrawNode::create();
    node_->drawSolidCircle({}, radius, 0, 32, color);
    addCentred(parent, node_, z);
}

// The disc is a child of the planet and scales with it, hence the division: radius 120 at full
// scale 2 is drawn as 60.
void PlanetAttachement::coverGravityArea(const engine::ColorRgbaF& color) {
    addDisc(planet_, planet_->getRadius() / planet_->getFullScale(), color, 0);
}

float PlanetAttachement::getCoreShare() const { return planet_->getCoreRadius() / planet_->getRadius(); }

}  // namespace vashtel
