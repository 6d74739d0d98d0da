/*
 * Makes a menu of one page: the base layer's play page with the title picture added.
 */
#include "kavotrine/view/screens/MenuGameplayLayer.h"

#include "muvex/utils/render/spritehelper.h"

namespace kavotrine {

MenuGameplayLayer* MenuGameplayLayer::create(std::function<void()> onPlay) {
    auto* menu = engine::autoreleased(new MenuGameplayLayer);
    menu->init(std::move(onPlay), {std::bind_front(&MenuGameplayLayer::createMenuPage, menu)});
    return menu;
}

engine::Node* MenuGameplayLayer::createMenuPage(const engine::Size& size) {
    engine::Node* page = createPlayPage(size);
    // As wide as the page; on one 600 high it is put at y 200.
    muvex::spritehelper::newsprite("kvtTitle.png")->stw(size.width)->y(size.height / 2 - 100)->add(page);
    return page;
}

}  // namespace kavotrine
