/*
 * Turns a picture's fractions of the reference rectangle into a place and height on the stage, and
 * makes its sprite once, on first demand.
 */
#include "wistomere/model/scenes/ObjectDefinition.h"

#include "wistomere/model/Builders.h"

namespace wistomere {

Node* NodeIllustratorDefinition::getOrCreateSprite() {
    if (!sprite) {
        sprite = spritehelper::newsprite(imagePath)->get();
        applyIllustratorParameters(sprite);
    }
    return sprite;
}

void NodeIllustratorDefinition::applyIllustratorParameters(Node* node) const {
    nodehelper::set(node)
        ->anchor({0, 0})
        ->pos(getPosition())
        ->sth(heightFraction * referenceRect.size.height)
        ->rotrad(angle);
}

Vec2 NodeIllustratorDefinition::getPosition() const {
    // With origin (100, 50) and size 1000 x 500, (0.2, 0.5) gives (300, 300).
    return referenceRect.origin + position * Vec2(referenceRect.size);
}

}  // namespace wistomere
