/*
 * Alignment numbers are cast straight to Label::Align, so callers must pass that enum's values;
 * the bitmap kind ignores the requested size.
 */
#include "muvex/utils/render/FontDefinition.h"

#include "engine/scene/Label.h"

namespace muvex {

using engine::Label;

Label* BmpFontDefinition::create(const std::string& text, int, int alignment) {
    return Label::createWithBitmapFont(path_, text, static_cast<Label::Align>(alignment));
}

Label* DynamicFontDefinition::create(const std::string& text, int fontSize, int alignment) {
    return Label::create(text, path_, static_cast<float>(fontSize), static_cast<Label::Align>(alignment));
}

}  // namespace muvex
