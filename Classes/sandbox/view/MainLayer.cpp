/*
 * Builds each sprite from a name and a width share: the name serves both as png file and as node
 * name, and 0.1 means a tenth of nodehelper::vs.width.
 */
#include "sandbox/view/MainLayer.h"

#include "muvex/utils/render/spritehelper.h"

namespace pelkin::view {

bool MainLayer::init() {
    using muvex::nodehelper;
    Layer::init();
    setContentSize(nodehelper::vs);
    setPosition(nodehelper::vo);
    for (const auto& [name, widthShare] : {std::pair("circle", 0.1f), {"lolly", 0.3f}})
        muvex::spritehelper::newsprite(name + std::string(".png"))
            ->stw(widthShare * nodehelper::vs.width)
            ->name(name)
            ->add(this)
            ->center(nullptr);
    return true;
}

}  // namespace pelkin::view
