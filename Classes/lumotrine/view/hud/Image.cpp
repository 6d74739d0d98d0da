#include "lumotrine/view/hud/Image.h"

#include "muvex/utils/render/nodehelper.h"

namespace lumotrine {

Image* Image::create(const common::LevelFile::Image& drawn) {
    auto* image = engine::autoreleased(new Image);
    muvex::nodehelper::set(image)->init(drawn.getFilePath())->name(drawn.name)->zorder(drawn.zOrder);
    muvex::nodehelper::set(image)->pos(drawn.rect.getCenter())->stw(drawn.rect.size.width);
    return image;
}

}  // namespace lumotrine
