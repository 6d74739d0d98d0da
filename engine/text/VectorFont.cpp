/*
 * Shapes words with HarfBuzz and draws glyphs with FreeType, both reading the same font bytes.
 * shape() cuts a word into pieces by script and face and remembers the glyphs by word; an id from
 * a spare face carries that face's number in its upper bits. draw() remembers pictures by id and
 * size, and makePicture() reads the number back to hand the glyph to the face it came from.
 * Advances and offsets are in this font's own units, pictures in units of the screen.
 */
#include "engine/text/VectorFont.h"

#include "engine/base/Log.h"
#include "engine/render/Screen.h"
#include "engine/text/GlyphPages.h"

#include <ft2build.h>
#include <hb-ot.h>
#include <hb.h>
#include FT_FREETYPE_H

#include <cmath>

namespace engine {

namespace {

constexpr std::size_t MOST_WORDS = 10000;  // remembered at a time; scores and clocks make new ones for ever
constexpr float HIGHEST = 200;             // pixels; larger letters are drawn from this size

// A glyph's id is its own plus this for each step of its lender's number.
constexpr unsigned GLYPHS_OF_A_FACE = 0x10000;

// Each is read only when those before it lack a letter.
VectorFont* spareFace(unsigned number) {
    const std::string& file = Font::getStandard()[number];
    // A missing file and a font of another kind both give null, and the callers go on without that
    // face.
    return Files::get().exists(file) ? dynamic_cast<VectorFont*>(Font::get(file)) : nullptr;
}

FT_Library freeType() {
    static const FT_Library library = [] {
        FT_Library made = nullptr;
        if (FT_Init_FreeType(&made)) assertion();
        return made;
    }();
    return library;
}

hb_script_t scriptOf(char32_t character) {
    return hb_unicode_script(hb_unicode_funcs_get_default(), static_cast<hb_codepoint_t>(character));
}

bool isShared(hb_script_t script) {
    return script == HB_SCRIPT_COMMON || script == HB_SCRIPT_INHERITED || script == HB_SCRIPT_UNKNOWN;
}

// A letter with a clear rim, so that it fades out softly wherever it comes to lie between the screen's pixels.
Image withRim(const FT_Bitmap& bitmap) {
    Image image{int(bitmap.width) + 2, int(bitmap.rows) + 2, {}};
    image.pixels.resize(std::size_t{4} * image.width * image.height);
    for (int y = 0; y < int(bitmap.rows); ++y) {
        // Rows lie pitch bytes apart, which may be more than the width. A bitmap 10 wide gives an
        // image 12 wide, so its first row goes to pixel 13, past the upper rim and the left one.
        const std::uint8_t* from = bitmap.buffer + std::ptrdiff_t{y} * bitmap.pitch;
        std::uint8_t* to = image.pixels.data() + std::size_t{4} * ((y + 1) * image.width + 1);
        for (int x = 0; x < int(bitmap.width); ++x, to += 4) std::fill_n(to, 4, from[x]);
    }
    return image;
}

}  // namespace

VectorFont* VectorFont::create(Bytes file) {
    FT_Face face = nullptr;
    if (FT_New_Memory_Face(freeType(), file.data(), FT_Long(file.size()), 0, &face)) return nullptr;
    // The em size is a divisor in scaleAt() and shape(), so it mustn't be 0.
    if (!FT_IS_SCALABLE(face) || face->units_per_EM == 0) {
        FT_Done_Face(face);
        return nullptr;
    }
    auto* font = new VectorFont;
    // The face already points into these bytes, so the move has to keep their address, as that of
    // a vector does.
    font->file_ = std::move(file);
    font->face_ = face;
    font->unitsPerEm_ = face->units_per_EM;
    font->ascent_ = face->ascender;
    font->lineHeight_ = float(face->ascender - face->descender);

    hb_blob_t* blob = hb_blob_create(reinterpret_cast<const char*>(font->file_.data()), unsigned(font->file_.size()),
                                     HB_MEMORY_MODE_READONLY, nullptr, nullptr);
    hb_face_t* tables = hb_face_create(blob, 0);
    // With no scale set, HarfBuzz measures in the file's own units. The font holds the face and
    // the face holds the blob, so both local references can go.
    font->shaper_ = hb_font_create(tables);
    hb_ot_font_set_funcs(font->shaper_);
    hb_face_destroy(tables);
    hb_blob_destroy(blob);
    return autoreleased(font);
}

VectorFont::~VectorFont() {
    // Runs before file_ is destroyed, since both libraries still refer to it.
    hb_font_destroy(shaper_);
    FT_Done_Face(face_);
}

bool VectorFont::has(char32_t character) const {
    hb_codepoint_t glyph = 0;
    return hb_font_get_nominal_glyph(shaper_, character, &glyph);
}

VectorFont::Lender VectorFont::lenderOf(char32_t character) const {
    if (has(character)) return {this};
    for (unsigned number = 1; number < Font::getStandard().size(); ++number)
        if (const VectorFont* spare = spareFace(number); spare && spare->has(character)) return {spare, number};
    return {this};
}

const std::vector<ShapedGlyph>& VectorFont::shape(const std::u32string& word) {
    // References from earlier calls end here, so a caller mustn't keep one across another call.
    if (words_.size() >= MOST_WORDS) words_.clear();
    auto [found, isNew] = words_.try_emplace(word);
    std::vector<ShapedGlyph>& glyphs = found->second;
    if (!isNew) return glyphs;

    hb_buffer_t* buffer = hb_buffer_create();
    // One piece for each script and face; signs that all scripts share stay with their neighbours.
    for (std::size_t start = 0, end = 0; start < word.size(); start = end) {
        hb_script_t script = HB_SCRIPT_COMMON;
        const Lender lender = lenderOf(word[start]);
        // The first character always passes, so a piece is never empty. "1a2" is one Latin piece:
        // the digits are shared and "a" sets the script. "abЖ" splits before "Ж", because its
        // script differs even if the face is the same.
        for (; end < word.size(); ++end) {
            const hb_script_t next = scriptOf(word[end]);
            // Accents and joiners belong to the letter before them, whichever face has them.
            if (next != HB_SCRIPT_INHERITED && lenderOf(word[end]).number != lender.number) break;
            if (isShared(next) || next == script) continue;
            if (!isShared(script)) break;
            script = next;
        }
        hb_buffer_clear_contents(buffer);
        // The whole word goes in with the piece's range, so that letters at its ends join as their
        // neighbours demand and clusters count from the start of the word.
        hb_buffer_add_utf32(buffer, reinterpret_cast<const std::uint32_t*>(word.data()), int(word.size()),
                            unsigned(start), int(end - start));
        hb_buffer_set_script(buffer, script);
        const hb_direction_t direction = hb_script_get_horizontal_direction(script);
        hb_buffer_set_direction(buffer, direction == HB_DIRECTION_RTL ? direction : HB_DIRECTION_LTR);
        // Each Latin letter stays by itself, since texts are typed and moved letter by letter.
        constexpr hb_feature_t APART[] = {{HB_TAG('l', 'i', 'g', 'a'), 0, 0, HB_FEATURE_GLOBAL_END},
                                          {HB_TAG('c', 'l', 'i', 'g'), 0, 0, HB_FEATURE_GLOBAL_END}};
        hb_shape(lender.font->shaper_, buffer, APART, std::size(APART));

        unsigned count = 0;
        const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
        const hb_glyph_position_t* positions = hb_buffer_get_glyph_positions(buffer, &count);
        // An advance of 500 in a spare face of 1000 units becomes 1024 in a font of 2048.
        const float scale = unitsPerEm_ / lender.font->unitsPerEm_;
        // Glyph 37 of spare face 2 gets the id 2 * 65536 + 37 = 131109; makePicture() regains both
        // by division and remainder.
        for (unsigned i = 0; i < count; ++i)
            glyphs.push_back({infos[i].codepoint + lender.number * GLYPHS_OF_A_FACE, int(infos[i].cluster),
                              float(positions[i].x_advance) * scale,
                              Vec2(float(positions[i].x_offset), float(positions[i].y_offset)) * scale});
    }
    hb_buffer_destroy(buffer);
    return glyphs;
}

const GlyphPicture& VectorFont::draw(unsigned glyph, float size) {
    const float pixelsPerUnit = Screen::get().pixelsPerUnit;
    // Pictures fit one pixel density. The exchange notes the new one and tells whether the old
    // pictures must go.
    if (std::exchange(pixelsPerUnit_, pixelsPerUnit) != pixelsPerUnit) pictures_.clear();
    auto [found, isNew] = pictures_.try_emplace({glyph, size});
    if (isNew) found->second = makePicture(glyph, size);
    return found->second;
}

// In the window's own pixels, so that it is sharp in every window.
GlyphPicture VectorFont::makePicture(unsigned glyph, float size) const {
    if (glyph >= GLYPHS_OF_A_FACE) {
        VectorFont* spare = spareFace(glyph / GLYPHS_OF_A_FACE);
        return spare ? spare->draw(glyph % GLYPHS_OF_A_FACE, size) : GlyphPicture();
    }
    const float height = std::clamp(size * Screen::get().pixelsPerUnit, 1.0f, HIGHEST);
    // FreeType counts in 64ths of a point, and at 72 dots an inch a point is a pixel.
    FT_Set_Char_Size(face_, 0, std::lround(height * 64), 72, 72);
    if (FT_Load_Glyph(face_, glyph, FT_LOAD_RENDER | FT_LOAD_NO_BITMAP | FT_LOAD_TARGET_LIGHT)) return {};
    const FT_GlyphSlot slot = face_->glyph;
    // Blanks end here with an empty picture, which draw() remembers like any other.
    if (slot->bitmap.width == 0 || slot->bitmap.rows == 0 || slot->bitmap.pixel_mode != FT_PIXEL_MODE_GRAY) return {};

    const Image image = withRim(slot->bitmap);
    // Makes up for the clamp: size 150 at 2 pixels a unit is drawn 200 pixels high instead of 300,
    // so a pixel covers 0.75 units.
    const float pixel = size / height;  // in units
    // Lower left corner with the rim, from the base line: a top of 10 and 12 rows give 10 + 1 - 14
    // = -3.
    const Vec2 corner(float(slot->bitmap_left - 1), float(slot->bitmap_top + 1 - image.height));
    const auto [page, area] = GlyphPages::get().add(image);
    return {page, area, Rect(corner * pixel, Size(float(image.width), float(image.height)) * pixel)};
}

}  // namespace engine
