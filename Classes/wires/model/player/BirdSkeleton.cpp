/*
 * Wraps one sprite in a node of the same size, anchored in the middle and passing its opacity on,
 * so that the two are placed and faded as one.
 */
#include "wires/model/player/BirdSkeleton.h"

#include "muvex/utils/render/spritehelper.h"

namespace wires {

BirdSkeleton* BirdSkeleton::create(const std::string& picture) {
    auto* figure = engine::autoreleased(new BirdSkeleton);
    figure->init();
    figure->sprite_ = muvex::spritehelper::newsprite(picture)->add(figure)->getsprite();
    figure->setContentSize(figure->sprite_->getContentSize());
    figure->setAnchorPoint({0.5f, 0.5f});
    figure->setCascadeOpacityEnabled(true);
    muvex::nodehelper::set(figure->sprite_)->center(figure);
    return figure;
}

}  // namespace wires
