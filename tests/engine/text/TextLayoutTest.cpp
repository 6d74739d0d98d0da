/*
 * Lays out short texts in a font of equally wide characters and checks where lines break, how
 * large the text gets and where the pen stands for a glyph. The fixture builds style and layout,
 * and linesOf turns placed glyphs back into strings, so that expected lines can be written as they
 * read. The last two tests feed in malformed UTF-8 and malformed font descriptions instead.
 */
#include "engine/text/BitmapFont.h"
#include "engine/text/Characters.h"
#include "engine/text/TextLayout.h"
#include "tests/Stage.h"

#include <gmock/gmock.h>

using namespace engine;

namespace {

using Lines = std::vector<std::u32string>;

class Texts : public Stage {
protected:
    // Every character is 5 units wide; lines are 20 high, 15 of it above the base line.
    const RefPtr<Font> even = BitmapFont::create("none.png 40 30", "even.fnt");

    TextLayout layOut(const std::string& text, float maxLineWidth = 0, Size box = {}) const {
        TextStyle style;
        style.font = even;
        style.maxLineWidth = maxLineWidth;
        style.box = box;
        return TextLayout::of(text, style);
    }

    // As a reader sees them.
    static Lines linesOf(const std::string& text, const TextLayout& layout) {
        const std::u32string characters = charactersOf(text);
        Lines lines;
        const PlacedGlyph* former = nullptr;
        std::size_t start = 0;
        for (const PlacedGlyph& glyph : layout.glyphs) {
            if (!former || former->pen.y != glyph.pen.y) {
                start = std::size_t(glyph.character);
                lines.emplace_back();
            }
            // Taken anew at each glyph, from the line's first character up to this one: characters
            // between them count even without a glyph, and those after the last glyph drop out.
            lines.back() = characters.substr(start, std::size_t(glyph.character) - start + 1);
            former = &glyph;
        }
        return lines;
    }
};

TEST_F(Texts, LinesEndWhereAReaderExpectsIt) {
    struct Case {
        const char* text;
        int columns;
        Lines lines;
    };
    // Widths are in columns of 5 units, and 0 sets no limit. At 10 columns "drop the" takes 8, and
    // "blocks" would make it 15.
    const Case cases[] = {
        {"drop the blocks here", 0, {U"drop the blocks here"}},
        {"drop the blocks here", 10, {U"drop the", U"blocks", U"here"}},
        {"drop  the   ", 4, {U"drop", U"the"}},
        {"one\ntwo three", 9, {U"one", U"two three"}},
        {"extraordinary day", 6, {U"extrao", U"rdinar", U"y day"}},
        {"把方块拖到木板上，填满每一个", 8, {U"把方块拖到木板", U"上，填满每一个"}},
        {"玩 puzzle（一）", 8, {U"玩 puzzle", U"（一）"}},
        {"落として もう一度", 8, {U"落として", U"もう一度"}},
        {"放下，再弹飞它", 6, {U"放下，", U"再弹飞它"}},
        {"一 二三四五六七八", 5, {U"一 二三四", U"五六七八"}},                     // a pause isn't worth a third line
        {"星と設定はすべて消えます。", 11, {U"星と設定はすべて", U"消えます。"}},  // no "す。" alone
        {"แล้วเติม", 4, {U"แล้ว", U"เติม"}},
        {"On y va !", 7, {U"On y", U"va !"}},
    };
    for (const Case& one : cases)
        EXPECT_EQ(linesOf(one.text, layOut(one.text, float(one.columns) * 5)), one.lines) << one.text;
}

TEST_F(Texts, ALineThatHoldsTheLongestWordBreaksNone) {
    // The number is the longest unbreakable run in characters: "Abracadabra !" counts 11 + 1 + 1,
    // as the mark may not leave its word, while Chinese may break after a single character.
    const std::pair<const char*, float> cases[] = {
        {"an extraordinary  day", 13}, {"Abracadabra !", 13},   {"one\ntwo", 3},
        {"いろいろな色", 6},           {"把方块拖到木板上", 1}, {"", 0}};
    for (const auto& [text, characters] : cases) EXPECT_EQ(layOut(text, 10).longestWord, characters * 5) << text;
}

TEST_F(Texts, SizesAndPlacesFollowFromTheLines) {
    // Three lines of 20 make 60, and the first base line lies 15 below the top, at 45. The single
    // "a" is centred in a width of 15: (15 - 5) / 2 = 5.
    const TextLayout free = layOut("abc\na\n");
    EXPECT_EQ(free.size, Size(15, 60)) << "a line break at the end begins a line";
    EXPECT_EQ(free.lines, 3);
    EXPECT_EQ(free.characters, 6);
    EXPECT_EQ(free.glyphs[0].pen, Vec2(0, 45));
    EXPECT_EQ(free.glyphs[3].pen, Vec2(5, 25)) << "centred below the longer line";
    EXPECT_EQ(layOut("").size, Size());

    TextStyle style;
    style.font = even;
    style.box = {30, 100};
    style.align = TextAlign::Right;
    // At 45 units the text is too wide for the box and becomes two lines, 40 high. Centred, 30
    // stay free above it, so the base line is at 100 - 30 - 15 = 55.
    const std::pair<TextVerticalAlign, float> baseLines[] = {
        {TextVerticalAlign::Top, 85}, {TextVerticalAlign::Center, 55}, {TextVerticalAlign::Bottom, 25}};
    for (auto [align, baseLine] : baseLines) {
        style.verticalAlign = align;
        const TextLayout boxed = TextLayout::of("word word", style);
        EXPECT_EQ(boxed.size, Size(30, 100));
        EXPECT_EQ(boxed.lines, 2);
        EXPECT_EQ(boxed.glyphs[0].pen, Vec2(10, baseLine));
    }
}

// Names and challenges come from other players.
TEST_F(Texts, BrokenCharactersDoNoHarm) {
    // The cut-off sequence at the end gives one replacement character for each of its two bytes.
    EXPECT_EQ(charactersOf("a\xff\xe4\xbd"), U"a\ufffd\ufffd\ufffd");
    EXPECT_EQ(layOut("a\xff z\x01").characters, 5);
}

TEST_F(Texts, DrawnFontsAreReadAsFarAsTheyMakeSense) {
    run.allowError("bad.fnt");
    for (const char* text : {"", "page.png", "page.png 0 0", "page.png 40 99999", "page.png forty 30"})
        EXPECT_FALSE(BitmapFont::create(text, "bad.fnt")) << text;

    // The entry for 66 is too short and the one for 67 has an absurd advance; both fall back to 40
    // / 4 = 10, and the good entry for 65 still counts.
    Font* font =
        BitmapFont::create("page.png 40 30\n\n65 0 0 20 30 1 2 22\r\n66 0 0\n67 0 0 1 1 0 0 -2147483648\n", "bad.fnt");
    ASSERT_TRUE(font);
    EXPECT_EQ(font->shape(U"A")[0].advance, 22);
    EXPECT_EQ(font->shape(U"BC")[1].advance, 10) << "unknown characters are a quarter of the line wide";
}

}  // namespace
