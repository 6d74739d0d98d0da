/*
 * Lays out a text and draws its glyphs, with a shadow and an outline behind them if wanted.
 * Changes of text, font or measures end in one layout step, which renews the content size and
 * throws away what was built from the old layout. Glyphs are drawn straight from the layout until
 * a letter is asked for; from then on the letters are child nodes that draw themselves, and the
 * label draws just what lies behind them.
 */
#include "engine/scene/Label.h"

#include "engine/render/Screen.h"

#include <cmath>

namespace engine {

namespace {

void drawGlyphs(Renderer* renderer, const Mat4& transform, const TextStyle& style,
                const std::vector<PlacedGlyph>& glyphs, ProgramState* program, const ColorRgba& color) {
    if (!renderer->isWorthDrawing(color.a)) return;
    for (const PlacedGlyph& glyph : glyphs) {
        const GlyphPicture& picture = style.font->draw(glyph.id, style.size);
        if (!picture.texture) continue;
        const Rect place(picture.place.origin + glyph.pen, picture.place.size);
        Vertex* corners = renderer->addQuads({picture.texture, Blend::Normal, program}, 1);
        placeQuad(corners, transform, place, picture.area, color);
    }
}

ColorRgba faded(const ColorRgba& color, int opacity) { return premultiplied(color.rgb(), color.a * opacity / 255); }

}  // namespace

// One character of a label, with its accents. It may be kept after the label has gone.
class Label::Letter : public Sprite {
public:
    // The glyphs have their places in the letter.
    Letter(const TextStyle& style, std::vector<PlacedGlyph> glyphs) : style_(style), glyphs_(std::move(glyphs)) {}

    void draw(Renderer* renderer, const Mat4& transform, std::uint32_t) override {
        draw(renderer, transform, premultiplied(getDisplayedColor(), getDisplayedOpacity()));
    }
    void draw(Renderer* renderer, const Mat4& transform, const ColorRgba& color) const {
        drawGlyphs(renderer, transform, style_, glyphs_, getProgramState(), color);
    }

private:
    // Copies of its own, so a new layout of the label doesn't reach a letter that someone still
    // holds.
    const TextStyle style_;
    const std::vector<PlacedGlyph> glyphs_;
};

Label* Label::create(const std::string& text, const std::string& fontFile, float size, Align align) {
    auto* label = new Label;
    label->text_ = text;
    label->fontFile_ = fontFile;
    label->style_.align = align;
    if (!label->refuses(size, "font size")) label->style_.size = size;
    return created(label, label->init());
}

Label* Label::createWithBitmapFont(const std::string& fontFile, const std::string& text, Align align) {
    return create(text, fontFile, TextStyle().size, align);
}

Label::Label() = default;
Label::~Label() = default;

bool Label::init() {
    if (!Node::init()) return false;
    setAnchorPoint({0.5f, 0.5f});
    layOut();
    return true;
}

template <typename T>
void Label::change(T& setting, const T& value) {
    // An equal value must not lay out again, as that would throw away the letters and what was set
    // on them.
    if (setting == value) return;
    setting = value;
    layOut();
}

void Label::layOut() {
    picture_ = nullptr;
    if (!style_.font) style_.font = Font::get(fontFile_);
    layout_ = TextLayout::of(text_, style_);
    // The override in Label would turn the size into a fixed box and lay out again from within the
    // layout, so the base is called by name.
    Node::setContentSize(layout_.size);
    for (auto& [character, letter] : std::exchange(letters_, {})) letter->removeFromParent();
}

void Label::setString(const std::string& text) { change(text_, text); }

void Label::setFontFile(const std::string& file) {
    if (file == fontFile_) return;
    // layOut loads a font only when there is none. For an equal name, change would return early
    // and leave the label without one, hence the test above.
    style_.font = nullptr;
    change(fontFile_, file);
}

void Label::setFontSize(float size) {
    if (!refuses(size, "font size")) change(style_.size, size);
}

void Label::setMaxLineWidth(float width) {
    if (!refuses(width, "line width")) change(style_.maxLineWidth, width);
}

void Label::setAlignment(Align align, VerticalAlign vertical) {
    if (align == style_.align && vertical == style_.verticalAlign) return;
    style_.align = align;
    style_.verticalAlign = vertical;
    layOut();
}

void Label::setDimensions(float width, float height) {
    if (!refuses(width, "width") && !refuses(height, "height")) change(style_.box, Size(width, height));
}

void Label::enableShadow(const ColorRgba& color, const Vec2& offset) {
    shadow_ = {color, offset};
    picture_ = nullptr;
}

void Label::enableOutline(const ColorRgba& color, float width) {
    outline_ = {color, width};
    picture_ = nullptr;
}

Sprite* Label::getLetter(int index) {
    if (letters_.empty()) makeLetters();
    return letters_.at(index);
}

void Label::makeLetters() {
    const float scale = style_.font ? style_.font->scaleAt(style_.size) : 0;
    const auto& glyphs = layout_.glyphs;
    for (auto first = glyphs.begin(), end = first; first != glyphs.end(); first = end) {
        Size size(0, style_.font->getLineHeight() * scale);
        // Neighbouring glyphs of one character share a letter, which is as wide as the sum of
        // their advances.
        for (; end != glyphs.end() && end->character == first->character; ++end) size.width += end->advance;
        // The pen stands on the baseline, and the box reaches below it by what the ascent leaves
        // of the line height: with a height of 20, an ascent of 15 and a pen at y = 40, the lower
        // edge is at 35.
        const Vec2 corner = first->pen - Vec2(0, size.height - style_.font->getAscent() * scale);
        std::vector<PlacedGlyph> own(first, end);
        for (PlacedGlyph& glyph : own) glyph.pen -= corner;

        auto* letter = autoreleased(new Letter(style_, std::move(own)));
        letter->init();
        letter->setContentSize(size);
        letter->setPosition(corner + Vec2(size) / 2);
        // With cascading colour it takes the label's anyway.
        if (!isCascadeColorEnabled()) letter->setColor(getColor());
        addChild(letter);
        letters_.insert(first->character, letter);
    }
}

void Label::draw(Renderer* renderer, const Mat4& transform, std::uint32_t) {
    const int opacity = getDisplayedOpacity();
    // The picture is for opacities between clear and opaque, with something behind the glyphs.
    // Once there are letters it would lack them, since they draw themselves as children.
    const bool fades = opacity > 0 && opacity < 255 && letters_.empty() && (shadow_.color.a || outline_.color.a);
    if (!fades) picture_ = nullptr;
    if (!fades || !drawAsOnePicture(renderer, transform)) drawAll(renderer, transform, opacity);
}

// What lies behind the letters would shine through them and turn them to mud.
bool Label::drawAsOnePicture(Renderer* renderer, const Mat4& transform) {
    // Room for what reaches past the content: at size 24, outline 2 and offset (2, -2) it is 12 +
    // 2 + 2 = 16 units on each side.
    const float margin =
        style_.size / 2 + outline_.width + std::max(std::abs(shadow_.offset.x), std::abs(shadow_.offset.y));
    const Rect place(Vec2(-margin, -margin), Size(Vec2(getContentSize()) + Vec2(2 * margin, 2 * margin)));
    // Opacity isn't part of the test, so a fade draws the glyphs once and then reuses the picture.
    if (!picture_ || pictureColor_ != getDisplayedColor()) {
        const auto pixels = [](float units) {
            return static_cast<int>(std::ceil(units * Screen::get().pixelsPerUnit));
        };
        picture_ = RenderTarget::create(pixels(place.size.width), pixels(place.size.height));
        if (!picture_) return false;
        pictureColor_ = getDisplayedColor();
        picture_->begin(Mat4::orthographic(place.getMinX(), place.getMaxX(), place.getMinY(), place.getMaxY(), -1, 1));
        picture_->clear({0, 0, 0, 0});
        // Full opacity here, as the fade is applied once to the finished picture below. The
        // identity matrix fits because the projection already spans the place in the label's
        // units.
        drawAll(renderer, Mat4(), 255);
        picture_->end();
    }
    constexpr TextureArea UPRIGHT{0, 1, 1, 0};  // what the card has drawn lies upside down
    Vertex* corners = renderer->addQuads({picture_->getTexture(), Blend::Normal, getProgramState()}, 1);
    placeQuad(corners, transform, place, UPRIGHT, premultiplied(ColorRgb::WHITE, getDisplayedOpacity()));
    return true;
}

void Label::drawAll(Renderer* renderer, const Mat4& transform, int opacity) {
    if (shadow_.color.a) drawBehind(renderer, transform, shadow_.offset, shadow_.color, opacity);
    if (outline_.color.a) {
        constexpr int SIDES = 8;
        // Copies at steps of 45 degrees: a width of 2 puts them at (2, 0), about (1.41, 1.41), (0,
        // 2) and so on.
        for (int side = 0; side < SIDES; ++side)
            drawBehind(renderer, transform, Vec2::forAngle(float(side) * 2 * float(M_PI) / SIDES) * outline_.width,
                       outline_.color, opacity);
    }
    if (letters_.empty())
        drawGlyphs(renderer, transform, style_, layout_.glyphs, getProgramState(),
                   premultiplied(getDisplayedColor(), opacity));
}

// All letters in one colour, a little aside.
void Label::drawBehind(Renderer* renderer, const Mat4& transform, const Vec2& offset, const ColorRgba& color,
                       int opacity) {
    const Mat4 moved = transform * Affine{1, 0, 0, 1, offset.x, offset.y};
    if (letters_.empty()) drawGlyphs(renderer, moved, style_, layout_.glyphs, getProgramState(), faded(color, opacity));
    // Letters that are hidden or have moved to another parent cast no shadow. The others bring
    // their own opacity, so the one passed in counts just for glyphs of the layout.
    for (auto& [character, letter] : letters_)
        if (letter->getParent() == this && letter->isVisible())
            letter->draw(renderer, moved * letter->getNodeToParentTransform(),
                         faded(color, letter->getDisplayedOpacity()));
}

}  // namespace engine
