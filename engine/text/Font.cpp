#include "engine/text/Font.h"

#include "engine/base/LogOnce.h"
#include "engine/files/Files.h"
#include "engine/text/BitmapFont.h"
#include "engine/text/GlyphPages.h"
#include "engine/text/VectorFont.h"

#include <map>

namespace engine {

namespace {

constexpr const char* DEFAULT_FONT = "fonts/GameSans-Bold.ttf";

// Stands in when there is no font at all: boxes keep their sizes, and somebody sees that texts belong there.
class TileFont : public Font {
public:
    TileFont() {
        ascent_ = 1;
        lineHeight_ = 1.25f;
    }
    float scaleAt(float size) const override { return size; }
    const std::vector<ShapedGlyph>& shape(const std::u32string& word) override {
        word_.clear();
        for (char32_t character : word) word_.push_back({character > U' ', int(word_.size()), 0.6f, {}});
        return word_;
    }
    const GlyphPicture& draw(unsigned glyph, float size) override {
        picture_ = {glyph ? Texture::missing() : nullptr, {}, Rect(0.05f * size, 0, 0.5f * size, 0.7f * size)};
        return picture_;
    }

private:
    std::vector<ShapedGlyph> word_;
    GlyphPicture picture_;
};

std::map<std::string, RefPtr<Font>>& fonts() {
    // Never destroyed: the last labels may go after main().
    static auto& fonts = *new std::map<std::string, RefPtr<Font>>;
    return fonts;
}

Font* read(const std::string& file) {
    Bytes bytes = Files::get().readBytes(file);
    if (!bytes.empty() && file.ends_with(".fnt")) return BitmapFont::create({bytes.begin(), bytes.end()}, file);

    Font* font = bytes.empty() ? nullptr : VectorFont::create(std::move(bytes));
    if (!font) logErrorOnce(file, "%s is no font", file.c_str());  // a missing one is logged by its reader
    return font;
}

}  // namespace

Font* Font::get(const std::string& file) {
    if (file.empty()) return get(DEFAULT_FONT);
    RefPtr<Font>& font = fonts()[file];
    if (!font) font = read(file);
    if (!font) font = file == DEFAULT_FONT ? autoreleased<Font>(new TileFont) : get(DEFAULT_FONT);
    return font;
}

void Font::forgetAll() {
    fonts().clear();
    GlyphPages::get().clear();
}

}  // namespace engine
