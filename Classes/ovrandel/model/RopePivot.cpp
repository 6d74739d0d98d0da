/*
 * Makes a peg's sprite and keeps its size in step with the radius.
 */
#include "ovrandel/model/RopePivot.h"

#include "muvex/utils/render/spritehelper.h"
#include "ovrandel/model/Rope.h"

namespace ovrandel::model {

RopePivot* RopePivot::create(engine::Node* layer, const engine::Vec2& position, float radius) {
    auto* pivot = engine::autoreleased(new RopePivot);
    // The sprite comes first, since both setters below work on it.
    pivot->sprite_ = muvex::spritehelper::newsprite("circle.png")->color(engine::ColorRgb::YELLOW)->add(layer)->get();
    pivot->setPosition(position);
    pivot->setRadius(radius);
    return pivot;
}

void RopePivot::setRadius(float radius) {
    radius_ = radius;
    // Half the rope's thickness comes off each side: radius 30 gives 60 - 5 = 55.
    muvex::nodehelper::set(sprite_)->stw(2 * radius - Rope::THICKNESS);
}

}  // namespace ovrandel::model
