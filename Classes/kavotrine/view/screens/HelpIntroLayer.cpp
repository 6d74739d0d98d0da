/*
 * Builds a menu of three pages in a fixed order, from page makers bound to the new menu by plain
 * pointer, and hands them to its init.
 */
#include "kavotrine/view/screens/HelpIntroLayer.h"

namespace kavotrine {

HelpIntroLayer* HelpIntroLayer::create(std::function<void()> onPlay) {
    auto* menu = engine::autoreleased(new HelpIntroLayer);
    menu->init(std::move(onPlay), {std::bind_front(&HelpIntroLayer::createMenuPage, menu),
                                   std::bind_front(&HelpIntroLayer::createModeSelectionPage, menu),
                                   std::bind_front(&HelpIntroLayer::createSettingsPage, menu)});
    return menu;
}

}  // namespace kavotrine
