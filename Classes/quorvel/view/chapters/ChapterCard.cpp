/*
 * Makes a chapter's picture at a given width on the screen, with its title in the lower part, and
 * can put a shadow behind it.
 */
#include "quorvel/view/chapters/ChapterCard.h"

#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/utils/stringhelper.h"
#include "quorvel/model/color/ColorPaletteManager.h"

namespace quorvel {

using muvex::spritehelper;

engine::Node* ChapterCard::create(int pack, float width, int fontSize) {
    const std::string title = muvex::stringhelper::get("chapter", "title" + std::to_string(pack));
    // Titles count from 0 and pictures from 1: pack 0 uses "title0" and "levelSelect1.png".
    engine::Node* card = spritehelper::newsprite("levelSelect" + std::to_string(pack + 1) + ".png")->stw(width)->get();
    muvex::labelhelper::color(engine::rgb(ColorPaletteManager::backgroundDarkColor));
    // The label inherits the card's scale, so the inverse cancels it: on a card scaled to 0.5 the
    // label gets 2, and its font size and wrapping width hold on the screen.
    muvex::labelhelper::newlabel(fontSize, title)
        ->wrapWords(0.5f * width)
        ->add(card)
        ->scaleBy(1 / card->getScale())
        ->posrparent({0.5f, 0.2f});
    return card;
}

void ChapterCard::addShadow(engine::Node* card, float height) {
    spritehelper::newsprite("levelSelectShadow.png")->color(engine::ColorRgb::BLACK)->zorder(-1)->add(card);
    spritehelper::helper()->sthparentaware(height)->center(card)->addy(-15);
}

}  // namespace quorvel
