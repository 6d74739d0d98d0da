/*
 * Collects settings for a text label in one shared instance, then creates the label from them and
 * lets the chain go on with it. The static setters only store values; newlabel() finds the font,
 * uses the values up and leaves the result in label_. Fonts are looked up by name and size in a
 * cache first, then among the files, and last through a fallback. Members that work on the
 * finished label assert that there is one.
 */
#include "muvex/utils/render/labelhelper.h"

#include "engine/base/Log.h"
#include "engine/base/LogOnce.h"
#include "engine/files/Files.h"
#include "engine/scene/Label.h"
#include "muvex/model/core/vars/AtomicRef.h"
#include "muvex/utils/render/FontDefinition.h"

#include <algorithm>
#include <map>
#include <sstream>

namespace muvex {

using namespace engine;

namespace {

using Definition = AtomicRef<FontDefinition*>;

// bySize holds the final choice for a name and size, fallbacks included, so a font file that turns
// up later isn't noticed for that pair. An entry in dynamic is shared by the sizes that have no
// bitmap font.
struct FontCache {
    std::map<FontId, Definition> bySize;
    std::map<std::string, Definition> dynamic;  // serve all sizes
};

FontCache& cache() {
    // Created on the first call and kept for the rest of the program.
    static FontCache fonts;
    return fonts;
}

template <class Font>
Definition define(const std::string& path, const char* kind, int fontSize) {
    engine::log("Creating %s font with size %s %d", kind, path.c_str(), fontSize);
    return autoreleased(new Font(path));
}

// Drawn letters of exactly this size come first, then a font for all sizes.
Definition findFont(const std::string& name, int fontSize) {
    const std::string bitmap = "fonts/bmfont/" + std::to_string(fontSize) + "/" + name + ".fnt";
    if (Files::get().exists(bitmap)) return define<BmpFontDefinition>(bitmap, "fnt", fontSize);

    // A reference into the map, so the assignment below fills the cache. If no file is found, the
    // entry stays empty and the next size looks again.
    Definition& dynamic = cache().dynamic[name];
    for (const char* kind : {"ttf", "otf"}) {
        const std::string path = "fonts/" + name + "." + kind;
        // The check on dynamic makes .ttf win over .otf and skips the file lookup once the font is
        // known.
        if (!dynamic && Files::get().exists(path)) dynamic = define<DynamicFontDefinition>(path, kind, fontSize);
    }
    return dynamic;
}

// The engine has a font for paths that lead nowhere.
Definition anyFont(const std::string& name) {
    const std::string otf = "fonts/" + name + ".otf";
    const bool isOtf = Files::get().getState(otf) == FileState::Missing;
    const std::string path = isOtf ? otf : "fonts/" + name + ".ttf";
    logErrorOnce(path, "The font %s is missing, and there is no .otf either", path.c_str());
    return autoreleased(new DynamicFontDefinition(path));
}

}  // namespace

constinit labelhelper labelhelper::instance;

Node* labelhelper::getNode() { return label_; }

labelhelper* labelhelper::set(Label* label) {
    instance.label_ = label;
    return &instance;
}

labelhelper* labelhelper::size(int fontSize) {
    instance.fontSize_ = fontSize;
    return &instance;
}

labelhelper* labelhelper::text(const char* text) {
    instance.text_ = text ? text : "";
    return &instance;
}

// Qualified because the parameter hides the function's name. Going through c_str() ends the text
// at the first null character.
labelhelper* labelhelper::text(const std::string& text) { return labelhelper::text(text.c_str()); }

labelhelper* labelhelper::font(const std::string& name) {
    instance.nextFont_ = name;
    return &instance;
}

labelhelper* labelhelper::defaultfont(const std::string& name) {
    instance.defaultFont_ = name;
    return &instance;
}

labelhelper* labelhelper::color(const ColorRgb& color) {
    instance.color_ = color;
    return &instance;
}

labelhelper* labelhelper::alignLeft() {
    instance.alignment_ = 0;
    return &instance;
}

void labelhelper::alignRight() { instance.alignment_ = 2; }

labelhelper* labelhelper::newlabel(int fontSize, const char* text) { return size(fontSize)->text(text)->newlabel(); }
labelhelper* labelhelper::newlabel(int fontSize, const std::string& text) { return newlabel(fontSize, text.c_str()); }

// std::exchange puts text, font, alignment and colour back to their defaults, so they can't leak
// into the next label. An empty font name counts as none and selects the default font.
labelhelper* labelhelper::newlabel() {
    const std::string name = nextFont_.empty() ? defaultFont_ : std::exchange(nextFont_, "");
    Definition& font = cache().bySize[{name, fontSize_}];
    if (!font) font = findFont(name, fontSize_);
    if (!font) font = anyFont(name);

    label_ = font->create(std::exchange(text_, ""), fontSize_, std::exchange(alignment_, 1));
    label_->setAlignment(label_->getAlignment(), Label::VerticalAlign::Center);
    label_->setColor(std::exchange(color_, ColorRgb::WHITE));
    return this;
}

labelhelper* labelhelper::maxLineWidth(float width) {
    if (Assertion::make(label_ != nullptr)) label_->setMaxLineWidth(width);
    return this;
}

// Wraps at the longest word if that is wider than the limit, then scales down to fit: for width
// 100 and a word of 125, lines break at 125 and the scale is 0.8. When every word fits, the scale
// is set to 1, replacing an earlier one.
labelhelper* labelhelper::wrapWords(float width) {
    if (!Assertion::make(label_ != nullptr)) return this;
    const float longest = std::max(width, label_->getLongestWordWidth());
    label_->setMaxLineWidth(longest);
    label_->setScale(width / longest);
    return this;
}

labelhelper* labelhelper::settext(const std::string& text) {
    if (Assertion::make(label_ != nullptr)) label_->setString(text);
    return this;
}

labelhelper* labelhelper::enableShadow() {
    if (Assertion::make(label_ != nullptr)) label_->enableShadow({0, 0, 0, 255}, {2, -2});
    return this;
}

// std::to_string would write 0.5 as 0.500000. The stream's default precision is six significant
// digits, so 1234567.0 becomes 1.23457e+06.
std::string labelhelper::numberText(double value) {
    std::ostringstream text;
    text << value;
    return text.str();
}

}  // namespace muvex
