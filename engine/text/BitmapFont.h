#pragma once

#include "engine/text/Font.h"

#include <unordered_map>

namespace engine {

// Letters drawn as a picture, in one size only. The file is plain text: in the first line the name of the picture
// beside it, line height and base line; then a line for each character: code, x, y, width, height, x offset,
// y offset, advance. All in pixels, from the top left. That is also the font's own measure.
class BitmapFont : public Font {
public:
    static BitmapFont* create(const std::string& text, const std::string& file);  // null when it is no font

    float scaleAt(float size) const override;  // the same for all sizes
    const std::vector<ShapedGlyph>& shape(const std::u32string& word) override;
    const GlyphPicture& draw(unsigned glyph, float size) override;

private:
    struct Letter {
        int x = 0;
        int y = 0;
        int width = 0;
        int height = 0;
        int xOffset = 0;
        int yOffset = 0;
        int advance = 0;
    };

    BitmapFont() = default;
    GlyphPicture makePicture(const Letter& letter);

    std::string page_;
    std::unordered_map<char32_t, Letter> letters_;
    std::vector<ShapedGlyph> word_;
    std::unordered_map<char32_t, GlyphPicture> pictures_;
};

}  // namespace engine
