/*
 * Builds the character's speech label from a text, in size 30 and the palette's light background
 * colour, and picks a greeting at random from two.
 */
#include "quorvel/view/character/SpeechLabel.h"

#include "engine/base/Random.h"
#include "engine/scene/Label.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/utils/stringhelper.h"
#include "quorvel/model/color/ColorPaletteManager.h"

namespace quorvel {

using muvex::labelhelper;

SpeechLabel* SpeechLabel::create(const std::string& text) {
    auto* label = engine::autoreleased(new SpeechLabel);
    label->init(text);
    return label;
}

std::string SpeechLabel::getRandomGreeting() {
    // "hi" and "hello" are keys in the "talk" group, not the words shown. A 1 picks the first, a 0
    // the second.
    return muvex::stringhelper::get("talk", engine::uniformInt(0, 1) ? "hi" : "hello");
}

bool SpeechLabel::init(const std::string& text) {
    // The light font is too thin for so few words.
    if (labelhelper::helper()->getdefaultfontname() == "Exo2-Light") labelhelper::font("junegullrg");
    const auto color = engine::rgb(ColorPaletteManager::backgroundLightColor);
    return initWithContent(labelhelper::color(color)->newlabel(30, text)->get());
}

}  // namespace quorvel
