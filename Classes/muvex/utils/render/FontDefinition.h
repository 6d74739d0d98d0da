#pragma once

#include "engine/base/Ref.h"

#include <string>

namespace engine {
class Label;
}

namespace muvex {

// What a label asks for.
struct FontId {
    std::string name;
    int size = 0;

    friend auto operator<=>(const FontId&, const FontId&) = default;
};

// A font that was found: makes labels from its file.
class FontDefinition : public engine::Ref {
public:
    explicit FontDefinition(const std::string& path) : path_(path) {}

    virtual engine::Label* create(const std::string& text, int fontSize, int alignment) = 0;
    const std::string& getPath() const { return path_; }

protected:
    std::string path_;
};

// Drawn letters: one file for each size, which the file itself decides.
class BmpFontDefinition : public FontDefinition {
public:
    using FontDefinition::FontDefinition;
    engine::Label* create(const std::string& text, int fontSize, int alignment) override;
};

// A TrueType or OpenType font, which serves every size.
class DynamicFontDefinition : public FontDefinition {
public:
    using FontDefinition::FontDefinition;
    engine::Label* create(const std::string& text, int fontSize, int alignment) override;
};

}  // namespace muvex
