#pragma once

#include "engine/base/RefPtr.h"
#include "engine/render/Quad.h"

#include <string>
#include <vector>

namespace engine {

// One glyph of a shaped word, in the font's own measure.
struct ShapedGlyph {
    unsigned id = 0;
    int character = 0;  // its place in the word; a letter and its accents share one
    float advance = 0;
    Vec2 offset;
};

// What a glyph looks like: white, on a texture that it shares with others.
struct GlyphPicture {
    RefPtr<Texture> texture;  // null when there is nothing to see, as in a blank
    TextureArea area;
    Rect place;  // units from the pen, which stands on the base line
};

// A typeface: which glyphs make a word, and how they look.
class Font : public Ref {
public:
    // ".ttf", ".otf" or ".fnt"; each file is read once. A missing or broken one is replaced by the default font,
    // and that by grey tiles. No name at all means the default font.
    static Font* get(const std::string& file);
    // The files that "fonts/standard.txt" names, or an empty name: the first is the default font, and the others lend
    // letters that a font lacks.
    static const std::vector<std::string>& getStandard();
    static void forgetAll();  // with all glyphs drawn so far

    // Units of the screen for one of the font's own.
    virtual float scaleAt(float size) const = 0;
    float getAscent() const { return ascent_; }          // from the base line to the top of a line
    float getLineHeight() const { return lineHeight_; }  // from line to line

    // A word without blanks, or one blank.
    virtual const std::vector<ShapedGlyph>& shape(const std::u32string& word) = 0;
    virtual const GlyphPicture& draw(unsigned glyph, float size) = 0;

protected:
    float ascent_ = 0;
    float lineHeight_ = 0;
};

}  // namespace engine
