#pragma once

#include "engine/files/Files.h"
#include "engine/text/Font.h"

#include <map>
#include <unordered_map>

struct FT_FaceRec_;
struct hb_font_t;

namespace engine {

// A font of outlines, good for all sizes and scripts. Its own measure is that of the file.
class VectorFont : public Font {
public:
    static VectorFont* create(Bytes file);  // null when it is no font
    ~VectorFont() override;

    float scaleAt(float size) const override { return size / unitsPerEm_; }
    const std::vector<ShapedGlyph>& shape(const std::u32string& word) override;
    const GlyphPicture& draw(unsigned glyph, float size) override;

private:
    VectorFont() = default;
    GlyphPicture makePicture(unsigned glyph, float size) const;

    Bytes file_;  // face and shaper read in it as long as they live
    FT_FaceRec_* face_ = nullptr;
    hb_font_t* shaper_ = nullptr;
    float unitsPerEm_ = 1;
    std::unordered_map<std::u32string, std::vector<ShapedGlyph>> words_;
    std::map<std::pair<unsigned, float>, GlyphPicture> pictures_;  // by glyph and size
};

}  // namespace engine
