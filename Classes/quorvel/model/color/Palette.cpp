/*
 * Turns a theme file into colours. The two tables tie a key and a default to each place in the
 * colour arrays; the constructor fills the arrays from them, and load then overwrites what the
 * file names. One palette is active at a time, and getActive hands it to whoever asks.
 */
#include "quorvel/model/color/Palette.h"

#include "engine/base/RefPtr.h"
#include "muvex/utils/render/colorhelper.h"
#include "muvexparser/model/parser/entity/ParsableEntityParser.h"

namespace quorvel {

using engine::ColorRgb;
using muvex::parser::ParsableEntity;
using muvex::parser::ParsableEntityParser;
using muvex::parser::ParsableEntityPropertyMapping;

namespace {

struct Entry {
    const char* key;   // in theme files
    int defaultColor;  // 0xRRGGBB
};

// In the order of Palette::Type.
constexpr Entry COLORS[] = {
    {"Background", 0x485678},
    {"MainText", 0xFFFFFF},
    {"ComplementingText", 0xFFFFFF},
    {"ComplementingBackground", 0x10A085},
    {"ComplementingBackgroundButtonComplement", 0xFFFFFF},
    {"ComplementingBackgroundForegroundComplement", 0x2C3E50},
};

// In the order of BlockColor.
constexpr Entry BLOCK_COLORS[] = {
    {"Green", 0x63B76F},  {"Red", 0xEA4F69},       {"Yellow", 0xFFCE3D}, {"Blue", 0x44B2D8},
    {"Orange", 0xE95F4A}, {"Purple", 0x9E7BB7},    {"Cyan", 0x5EC7DA},   {"White", 0xD1D2D4},
    {"Gray", 0xD1D2D4},   {"LightGray", 0xD1D2D4}, {"Blank", 0xDFE3E6},
};

// N is deduced from the table and from the array, so a colour added to one but not to the other
// doesn't compile. The order isn't checked: the table must follow the enum.
template <std::size_t N>
void setDefaults(const Entry (&entries)[N], std::array<ColorRgb, N>& colors) {
    for (std::size_t i = 0; i < N; ++i) colors[i] = muvex::colorhelper::from(entries[i].defaultColor)->get3B();
}

template <std::size_t N>
void read(ParsableEntity* theme, const Entry (&entries)[N], std::array<ColorRgb, N>& colors) {
    for (std::size_t i = 0; i < N; ++i) {
        if (!theme->hasProperty(entries[i].key)) continue;
        const std::vector<int>& parts = theme->getInts(entries[i].key);
        // Three numbers are red, green and blue. A key with any other count, an empty list too,
        // gives black rather than the default.
        colors[i] = parts.size() == 3 ? ColorRgb(parts[0], parts[1], parts[2]) : ColorRgb::BLACK;
    }
}

// With eleven block colours 10 is the last index that counts; 11 and -1 give black.
template <std::size_t N>
ColorRgb colorAt(const std::array<ColorRgb, N>& colors, int index) {
    return index >= 0 && index < static_cast<int>(N) ? colors[index] : ColorRgb::BLACK;
}

// Made at the first call, so there is a palette before anyone sets one. The reference keeps a
// palette alive while it is active.
engine::RefPtr<Palette>& active() {
    static auto palette = engine::RefPtr<Palette>::adopt(new Palette);
    return palette;
}

}  // namespace

Palette::Palette(int index) : index_(index) {
    setDefaults(COLORS, colors_);
    setDefaults(BLOCK_COLORS, blockColors_);
}

const Palette* Palette::getActive() { return active(); }

void Palette::setActive(Palette* palette) { active() = palette; }

Palette* Palette::load(const std::string& path, int index) {
    auto* palette = engine::autoreleased(new Palette(index));

    ParsableEntityPropertyMapping::Types types;
    for (const Entry& entry : COLORS) types[entry.key] = ParsableEntityPropertyMapping::Type::INTEGER_ARRAY;
    for (const Entry& entry : BLOCK_COLORS) types[entry.key] = ParsableEntityPropertyMapping::Type::INTEGER_ARRAY;
    auto* parser = ParsableEntityParser::createStrict(types);
    parser->parse(path);
    if (auto* theme = parser->getFirst("theme")) {
        read(theme, COLORS, palette->colors_);
        read(theme, BLOCK_COLORS, palette->blockColors_);
    }
    return palette;
}

ColorRgb Palette::getColor(Type type) const { return colorAt(colors_, static_cast<int>(type)); }

ColorRgb Palette::getBlockColor(BlockColor color) const { return colorAt(blockColors_, static_cast<int>(color)); }

}  // namespace quorvel
