/*
 * Turns file names into shared fonts and falls back step by step when a file gives none. get()
 * looks into the map, then reads the file, then takes the first standard font and finally the
 * tiles. Whatever it finds is stored under the name asked for, so a broken file isn't read again
 * until forgetAll() empties the map.
 */
#include "engine/text/Font.h"

#include "engine/base/LogOnce.h"
#include "engine/files/Files.h"
#include "engine/text/BitmapFont.h"
#include "engine/text/GlyphPages.h"
#include "engine/text/VectorFont.h"

#include <map>
#include <sstream>

namespace engine {

namespace {

// Stands in when there is no font at all: boxes keep their sizes, and somebody sees that texts belong there.
class TileFont : public Font {
public:
    // scaleAt() returns the size itself, so these are fractions of it: at size 20, a line is 25
    // units high.
    TileFont() {
        ascent_ = 1;
        lineHeight_ = 1.25f;
    }
    float scaleAt(float size) const override { return size; }
    const std::vector<ShapedGlyph>& shape(const std::u32string& word) override {
        word_.clear();
        // The id only tells visible characters (1) from blank ones (0), which is all that draw()
        // asks.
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

struct Loaded {
    std::map<std::string, RefPtr<Font>> fonts;
    std::vector<std::string> standard;
};

Loaded& loaded() {
    static auto& all = *new Loaded;  // never destroyed: the last labels may go after main()
    return all;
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
    const std::string& standIn = getStandard().front();
    if (file.empty() && !standIn.empty()) return get(standIn);
    // The nested get() below may add entries while this reference is held. A std::map keeps
    // references to its elements valid then.
    RefPtr<Font>& font = loaded().fonts[file];
    if (!font && !file.empty()) font = read(file);
    if (!font) font = file == standIn ? autoreleased<Font>(new TileFont) : get(standIn);
    return font;
}

const std::vector<std::string>& Font::getStandard() {
    auto& files = loaded().standard;
    if (!files.empty()) return files;
    std::istringstream lines(Files::get().readText("fonts/standard.txt"));
    for (std::string line; std::getline(lines, line);)
        if (!line.empty() && line.front() != '#') files.push_back(line);
    // get() calls front() on this list, so it must hold at least an empty name.
    if (files.empty()) files.emplace_back();
    return files;
}

void Font::forgetAll() {
    loaded() = {};
    GlyphPages::get().clear();
}

}  // namespace engine
