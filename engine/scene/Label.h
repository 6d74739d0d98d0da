#pragma once

#include "engine/render/RenderTarget.h"
#include "engine/scene/Sprite.h"
#include "engine/text/TextLayout.h"

namespace engine {

// A text. Its content size fits the text as soon as text, width or font have changed. Glyphs are white and take
// the node's colour.
class Label : public Node {
public:
    using Align = TextAlign;
    using VerticalAlign = TextVerticalAlign;

    // The font is a file, ".ttf" or ".otf"; a missing one is replaced by the shared default font. Size in units.
    static Label* create(const std::string& text, const std::string& fontFile, float size, Align align = Align::Center);
    // ".fnt" and its page picture: the size is the file's.
    static Label* createWithBitmapFont(const std::string& fontFile, const std::string& text,
                                       Align align = Align::Center);

    Label();
    ~Label() override;
    bool init() override;

    virtual void setString(const std::string& text);
    const std::string& getString() const { return text_; }
    void setFontFile(const std::string& file);
    const std::string& getFontFile() const { return fontFile_; }
    void setFontSize(float size);
    float getFontSize() const { return style_.size; }
    void setMaxLineWidth(float width);  // 0: lines are as long as they are written
    void setAlignment(Align align) { setAlignment(align, style_.verticalAlign); }
    void setAlignment(Align align, VerticalAlign vertical);
    Align getAlignment() const { return style_.align; }
    void setDimensions(float width, float height);  // a fixed box; 0 leaves a side free
    void setContentSize(const Size& size) override { setDimensions(size.width, size.height); }
    int getLineCount() const { return layout_.lines; }
    float getLongestWordWidth() const { return layout_.longestWord; }  // what a line must hold, or it breaks the word
    void enableShadow(const ColorRgba& color = ColorRgba(0, 0, 0, 255), const Vec2& offset = Vec2(2, -2));
    void enableOutline(const ColorRgba& color, float width);  // round all letters, in units

    // The i-th character as a node of its own, with own opacity, colour, place and actions; null for blanks and
    // past the end. From the first call on the label draws through its letters; a new text makes new ones.
    Sprite* getLetter(int index);
    int getStringLength() const { return layout_.characters; }  // characters, not bytes

    void draw(Renderer* renderer, const Mat4& transform, std::uint32_t flags) override;

private:
    class Letter;
    struct Shadow {
        ColorRgba color;  // clear: none
        Vec2 offset;
    };
    struct Outline {
        ColorRgba color;  // clear: none
        float width = 0;
    };

    template <typename T>
    void change(T& setting, const T& value);
    void layOut();
    void makeLetters();
    void drawAll(Renderer* renderer, const Mat4& transform, int opacity);
    void drawBehind(Renderer* renderer, const Mat4& transform, const Vec2& offset, const ColorRgba& color, int opacity);
    bool drawAsOnePicture(Renderer* renderer, const Mat4& transform);  // false when the card can't hold it

    std::string text_;
    std::string fontFile_;
    TextStyle style_;
    TextLayout layout_;
    Shadow shadow_;
    Outline outline_;
    RefMap<int, Letter> letters_;   // by character
    RefPtr<RenderTarget> picture_;  // while it fades: letters, shadow and outline
    ColorRgb pictureColor_;
};

}  // namespace engine
