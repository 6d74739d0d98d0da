#pragma once

#include "engine/files/Files.h"
#include "engine/text/Font.h"

#include <map>
#include <unordered_map>

struct FT_FaceRec_;
struct hb_font_t;

namespace engine {

// A font of outlines, good for all sizes and scripts. Its own measure is that of the file. Letters that
// it lacks are borrowed from spare faces, so that a game's Latin face can show Russian or a player's name.
class VectorFont : public Font {
public:
    static VectorFont* create(Bytes file);  // null when it is no font
    ~VectorFont() override;

    float scaleAt(float size) const override { return size / unitsPerEm_; }
    const std::vector<ShapedGlyph>& shape(const std::u32string& word) override;
    const GlyphPicture& draw(unsigned glyph, float size) override;

private:
    // Whose glyphs a piece of a word shows.
    struct Lender {
        const VectorFont* font = nullptr;
        unsigned number = 0;  // 0: the font itself; spare faces count from 1
    };

    VectorFont() = default;
    bool has(char32_t character) const;
    Lender lenderOf(char32_t character) const;  // the font itself when no face has the character
    GlyphPicture makePicture(unsigned glyph, float size) const;

    Bytes file_;  // face and shaper read in it as long as they live
    FT_FaceRec_* face_ = nullptr;
    hb_font_t* shaper_ = nullptr;
    float unitsPerEm_ = 1;
    std::unordered_map<std::u32string, std::vector<ShapedGlyph>> words_;
    std::map<std::pair<unsigned, float>, GlyphPicture> pictures_;  // by glyph and size
    float pixelsPerUnit_ = 0;                                      // for which they were drawn
};

}  // namespace engine
