/*
 * Turns a picture entry of a level file into a node that is centred on the entry's rectangle and
 * scaled to its width.
 */
#include "lumotrine/view/hud/Image.h"

#include "muvex/utils/render/nodehelper.h"

namespace lumotrine {

Image* Image::create(const common::LevelFile::Image& drawn) {
    auto* image = engine::autoreleased(new Image);
    image->init(drawn.name, drawn.getFilePath(), drawn.rect.getCenter(), drawn.rect.size.width);
    image->setLocalZOrder(drawn.zOrder);
    return image;
}

bool Image::init(const std::string& name, const std::string& imagePath, const engine::Vec2& position, float width) {
    muvex::nodehelper::set(this)->init(imagePath)->name(name)->pos(position)->stw(width);
    imagePath_ = imagePath;
    // Measured after the scaling, and not updated when the node is scaled later.
    size_ = muvex::nodehelper::getscaledsize(this);
    return true;
}

}  // namespace lumotrine
