#pragma once

#include "engine/text/Font.h"

namespace engine {

enum class TextAlign { Left = 0, Center = 1, Right = 2 };
enum class TextVerticalAlign { Top = 0, Center = 1, Bottom = 2 };

// How a text is set. Lengths in units of the screen.
struct TextStyle {
    RefPtr<Font> font;
    float size = 12;
    float maxLineWidth = 0;  // 0: lines are as long as they are written
    Size box;                // what the text is aligned in; a side of 0 fits the text
    TextAlign align = TextAlign::Center;
    TextVerticalAlign verticalAlign = TextVerticalAlign::Top;
};

// A glyph in its place. Blanks have none.
struct PlacedGlyph {
    unsigned id = 0;
    int character = 0;  // of the text; a letter and its accents share one
    Vec2 pen;           // on the base line, from the lower left of the text
    float advance = 0;
};

// A text broken into lines. Lines end where they are told to, else at a blank, in Chinese and Japanese at a pause or
// between two characters; where a line has no such place, between any two letters.
struct TextLayout {
    std::vector<PlacedGlyph> glyphs;  // in reading order
    Size size;                        // nothing for an empty text
    int lines = 0;
    int characters = 0;
    float longestWord = 0;  // its width; with a sign that mustn't begin a line, as in "On y va !"

    static TextLayout of(const std::string& text, const TextStyle& style);
};

}  // namespace engine
