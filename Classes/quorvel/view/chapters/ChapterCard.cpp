#include "quorvel/view/chapters/ChapterCard.h"

#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/utils/stringhelper.h"
#include "quorvel/model/color/ColorPaletteManager.h"

#include <algorithm>
#include <sstream>

namespace quorvel {

using muvex::spritehelper;

namespace {

float measureLongestWord(const std::string& text, int fontSize) {
    float longest = 0;
    std::istringstream words(text);
    for (std::string word; words >> word;) {
        muvex::labelhelper::newlabel(fontSize, word);
        longest = std::max(longest, muvex::nodehelper::width(muvex::labelhelper::helper()->getNode()));
    }
    return longest;
}

}  // namespace

engine::Node* ChapterCard::create(int pack, float width, int fontSize) {
    const std::string title = muvex::stringhelper::get("chapter", "title" + std::to_string(pack));
    const float room = 0.5f * width;
    const float longestWord = std::max(room, measureLongestWord(title, fontSize));  // it shrinks rather than break
    engine::Node* card = spritehelper::newsprite("levelSelect" + std::to_string(pack + 1) + ".png")->stw(width)->get();
    muvex::labelhelper::color(engine::rgb(ColorPaletteManager::backgroundDarkColor));
    muvex::labelhelper::newlabel(fontSize, title)
        ->maxLineWidth(longestWord)
        ->add(card)
        ->scale(room / longestWord / card->getScale())
        ->posrparent({0.5f, 0.2f});
    return card;
}

void ChapterCard::addShadow(engine::Node* card, float height) {
    spritehelper::newsprite("levelSelectShadow.png")->color(engine::ColorRgb::BLACK)->zorder(-1)->add(card);
    spritehelper::helper()->sthparentaware(height)->center(card)->addy(-15);
}

}  // namespace quorvel
