#pragma once

#include "muvex/utils/render/nodehelper.h"

namespace muvex {

// Builds text labels:
//
//     labelhelper::newlabel(16, "Play")->enableShadow()->add(button)->center(nullptr);
//
// The static settings wait for the next label. Size and default font stay, the others serve one label. Mind the
// order: before add() `color` and `size` mean the next label, after it the one just made.
class labelhelper : public nodehelper {
public:
    constexpr labelhelper() = default;

    static labelhelper instance;

    static labelhelper* helper() { return &instance; }
    static labelhelper* set(engine::Label* label);

    // --- For the next label ---
    static labelhelper* size(int fontSize);
    static labelhelper* text(const char* text);  // null is empty
    static labelhelper* text(const std::string& text);
    static labelhelper* font(const std::string& name);         // this label only
    static labelhelper* defaultfont(const std::string& name);  // all labels without a font of their own
    static labelhelper* color(const engine::ColorRgb& color);
    static labelhelper* alignLeft();  // centred otherwise
    static void alignRight();

    static labelhelper* newlabel(int fontSize, const char* text);
    static labelhelper* newlabel(int fontSize, const std::string& text);
    labelhelper* newlabel();

    // --- On the current label ---
    engine::Label* get() { return label_; }
    labelhelper* maxLineWidth(float width);  // wraps there
    labelhelper* wrapWords(float width);     // there, too, but shrinks the label rather than break a word
    labelhelper* settext(const std::string& text);
    template <Number Value>
    labelhelper* settext(Value value) {
        return settext(std::is_integral_v<Value> ? std::to_string(value) : numberText(static_cast<double>(value)));
    }
    labelhelper* enableShadow();

    std::string getfontname() const { return nextFont_; }
    std::string getdefaultfontname() const { return defaultFont_; }

    engine::Node* getNode() override;
    void clearNode() override { label_ = nullptr; }

private:
    static std::string numberText(double value);  // as streams write it: 0.5, 3

    int fontSize_ = 20;
    std::string text_;
    std::string defaultFont_;
    std::string nextFont_;
    engine::ColorRgb color_{255, 255, 255};
    int alignment_ = 1;  // 0 left, 1 centre, 2 right
    engine::Label* label_ = nullptr;
};

}  // namespace muvex
