/*
 * Reads a plain-text letter table and cuts its letters out of one picture, in the size they were
 * painted. create() parses the table at once, while the picture is loaded when draw() first meets
 * a letter that has an extent. shape() hands out character codes as glyph ids, so draw() finds the
 * same letter again by its id. It keeps each result, empty ones too.
 */
#include "engine/text/BitmapFont.h"

#include "engine/base/LogOnce.h"
#include "engine/render/Screen.h"
#include "engine/render/TextureCache.h"

#include <sstream>

namespace engine {

namespace {

constexpr int LARGEST = 8192;  // pixels, in every direction

// The limit also keeps later sums such as x + width far from overflowing an int.
bool read(std::istream& line, std::initializer_list<int*> numbers) {
    for (int* number : numbers)
        if (!(line >> *number) || *number < -LARGEST || *number > LARGEST) return false;
    return true;
}

}  // namespace

BitmapFont* BitmapFont::create(const std::string& text, const std::string& file) {
    std::istringstream lines(text);
    std::string line;
    std::getline(lines, line);
    std::istringstream first(line);
    std::string page;
    int lineHeight = 0, baseLine = 0;
    if (!(first >> page) || !read(first, {&lineHeight, &baseLine}) || lineHeight <= 0) {
        logErrorOnce(file, "%s is no font", file.c_str());
        return nullptr;
    }

    auto* font = autoreleased(new BitmapFont);
    // Without a slash, rfind() gives npos, and npos + 1 is 0: the folder is empty and the page
    // name stands alone.
    font->page_ = file.substr(0, file.rfind('/') + 1) + page;
    font->lineHeight_ = float(lineHeight);
    font->ascent_ = float(baseLine);
    int firstBad = 0;
    for (int number = 2; std::getline(lines, line); ++number) {
        if (line.find_first_not_of(" \t\r") == std::string::npos) continue;
        std::istringstream entry(line);
        std::uint32_t code = 0;
        Letter one;
        // A bad line costs just its own character. When a code comes twice, the later line counts.
        if (entry >> code &&
            read(entry, {&one.x, &one.y, &one.width, &one.height, &one.xOffset, &one.yOffset, &one.advance}))
            font->letters_[code] = one;
        else if (!firstBad)
            firstBad = number;
    }
    if (firstBad) logErrorOnce(file, "%s line %d: no character", file.c_str(), firstBad);
    return font;
}

// At contentScale 2, a pixel of the picture is half a unit, whatever size is asked for.
float BitmapFont::scaleAt(float) const { return 1 / Screen::get().contentScale; }

const std::vector<ShapedGlyph>& BitmapFont::shape(const std::u32string& word) {
    word_.clear();
    for (char32_t character : word) {
        const auto letter = letters_.find(character);
        // A character without an entry still moves the pen, by 8 pixels at line height 32, so a
        // blank needs no line in the file.
        const float advance = letter == letters_.end() ? lineHeight_ / 4 : float(letter->second.advance);
        word_.push_back({character, int(word_.size()), advance, {}});
    }
    return word_;
}

const GlyphPicture& BitmapFont::draw(unsigned glyph, float) {
    auto [found, isNew] = pictures_.try_emplace(glyph);
    const auto letter = letters_.find(glyph);
    if (isNew && letter != letters_.end()) found->second = makePicture(letter->second);
    return found->second;
}

GlyphPicture BitmapFont::makePicture(const Letter& letter) {
    const auto [x, y, width, height, xOffset, yOffset, advance] = letter;
    if (width <= 0 || height <= 0) return {};
    const float scale = scaleAt(0);
    const Rect place(Vec2(float(xOffset), ascent_ - float(yOffset + height)) * scale,
                     Size(float(width), float(height)) * scale);
    Texture* page = TextureCache::get().add(page_);
    if (!page) return {Texture::missing(), {}, place};

    const float wide = float(page->getPixelsWide()), high = float(page->getPixelsHigh());
    if (x < 0 || y < 0 || float(x + width) > wide || float(y + height) > high) {
        logErrorOnce(page_, "%s: a letter lies outside of the picture", page_.c_str());
        return {};
    }
    return {page, {float(x) / wide, float(y) / high, float(x + width) / wide, float(y + height) / high}, place};
}

}  // namespace engine
