#pragma once

#include "engine/scene/Sprite.h"

namespace engine {

// A text. Its content size fits the text as soon as text, width or font have changed. Glyphs are white and take
// the node's colour.
class Label : public Node {
public:
    enum class Align { Left = 0, Center = 1, Right = 2 };
    enum class VerticalAlign { Top = 0, Center = 1, Bottom = 2 };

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
    float getFontSize() const { return fontSize_; }
    void setMaxLineWidth(float width);  // 0: lines are as long as they are written
    float getMaxLineWidth() const { return maxLineWidth_; }
    void setAlignment(Align align) { setAlignment(align, verticalAlign_); }
    void setAlignment(Align align, VerticalAlign vertical);
    Align getAlignment() const { return align_; }
    VerticalAlign getVerticalAlignment() const { return verticalAlign_; }
    void setDimensions(float width, float height);  // a fixed box; 0 leaves a side free
    void setLineSpacing(float units);
    int getLineCount() const;
    void enableShadow(const ColorRgba& color = ColorRgba(0, 0, 0, 255), const Vec2& offset = Vec2(2, -2));
    void disableShadow();

    // The i-th character as a node of its own, with own opacity, colour, place and actions; null for blanks and
    // past the end. From the first call on the label draws through its letters; a new text makes new ones.
    Sprite* getLetter(int index);
    int getStringLength() const;  // characters, not bytes

    void setContentSize(const Size& size) override;
    void draw(Renderer* renderer, const Mat4& transform, std::uint32_t flags) override;

private:
    std::string text_;
    std::string fontFile_;
    float fontSize_ = 12;
    float maxLineWidth_ = 0;
    Align align_ = Align::Center;
    VerticalAlign verticalAlign_ = VerticalAlign::Top;
};

}  // namespace engine
