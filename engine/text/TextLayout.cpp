/*
 * Turns a text into glyphs with positions, broken into lines and aligned in a box. Each paragraph
 * between line feeds is shaped word by word into glyphs_, while clusters note which glyphs belong
 * together and how wide they are. Line ends are chosen among the clusters, and each line is then
 * kept as a range of glyphs_. place() has to come last, since the number of lines decides where
 * the first one stands. Until then, a glyph's pen holds nothing but its own offset.
 */
#include "engine/text/TextLayout.h"

#include "engine/text/Characters.h"

#include <algorithm>
#include <utility>

namespace engine {

namespace {

// Glyphs that stay together: a letter with its accents.
struct Cluster {
    std::size_t first = 0;  // glyph
    std::size_t end = 0;
    char32_t character = 0;
    float width = 0;
};

struct Line {
    std::size_t first = 0;  // glyph
    std::size_t end = 0;
    float width = 0;  // without blanks at its end
};

// Sets the text word by word, then breaks it.
class Setter {
public:
    Setter(const std::string& text, const TextStyle& style)
        : style_(style), text_(charactersOf(text)), scale_(style.font->scaleAt(style.size)) {}

    TextLayout set() {
        if (text_.empty()) return {};
        // With <=, a line feed at the very end still opens an empty line: an "a" and a line feed
        // give the ranges 0 to 1 and 2 to 2.
        for (std::size_t start = 0; start <= text_.size();) {
            const std::size_t end = std::min(text_.find(U'\n', start), text_.size());
            addParagraph(start, end);
            start = end + 1;
        }
        return place();
    }

private:
    void addParagraph(std::size_t start, std::size_t end) {
        std::vector<Cluster> clusters;
        while (start < end) {
            std::size_t next = start + 1;
            if (!isBlank(text_[start]))
                while (next < end && !isBlank(text_[next])) ++next;
            addWord(start, next, clusters);
            start = next;
        }
        measureWords(clusters);
        breakLines(clusters);
    }

    // A short phrase in Chinese or Japanese counts as a word, though a line may end within it.
    void measureWords(const std::vector<Cluster>& clusters) {
        constexpr std::size_t SHORT = 6;
        for (std::size_t start = 0, end = 0; start < clusters.size(); start = end) {
            do ++end;
            while (end < clusters.size() && !pausesBetween(clusters[end - 1].character, clusters[end].character));
            // Six ideographs of 20 units without a pause count as one word of 120. With seven, the
            // width starts afresh at each place to break, so the longest is 20.
            const bool isLong = end - start > SHORT;
            float width = 0;
            for (std::size_t i = start; i < end; ++i) {
                if (isLong && i > start && mayBreakBetween(clusters[i - 1].character, clusters[i].character)) width = 0;
                width += clusters[i].width;
                if (!isBlank(clusters[i].character)) longestWord_ = std::max(longestWord_, width);
            }
        }
    }

    void addWord(std::size_t start, std::size_t end, std::vector<Cluster>& clusters) {
        // A control character such as a tab is shaped as a blank. Fonts may fill the same vector
        // again at the next shape(), so the result is used up before that.
        const auto& shaped = style_.font->shape(text_[start] < U' ' ? U" " : text_.substr(start, end - start));
        for (std::size_t i = 0; i < shaped.size(); ++i) {
            const ShapedGlyph& glyph = shaped[i];
            const int character = int(start) + glyph.character;
            // Glyphs with the same place in the word join the cluster of the glyph before them, so
            // no line can end between them.
            if (i == 0 || glyph.character != shaped[i - 1].character)
                clusters.push_back({glyphs_.size(), 0, text_[std::size_t(character)], 0});
            glyphs_.push_back({glyph.id, character, glyph.offset * scale_, glyph.advance * scale_});
            clusters.back().end = glyphs_.size();
            clusters.back().width += glyphs_.back().advance;
        }
    }

    // At a pause where that makes no further line, since Chinese and Japanese may part anywhere, also within a word.
    void breakLines(const std::vector<Cluster>& clusters) {
        // The first try shows how few lines will do; the second prefers pauses and is dropped if
        // it needs more.
        const std::vector<std::size_t> ends = findLineEnds(clusters, mayBreakBetween);
        std::vector<std::size_t> pauses = ends.size() > 1 ? findLineEnds(clusters, pausesBetween) : ends;
        if (pauses.size() > ends.size()) pauses = ends;
        if (pauses.size() > 1) giveLastLineAWord(clusters, pauses);
        std::size_t start = 0;
        for (const std::size_t end : pauses) addLine(clusters, std::exchange(start, end), end);
    }

    // The last syllable of a Japanese sentence doesn't stand alone: it takes the beginning of its word along.
    static void giveLastLineAWord(const std::vector<Cluster>& clusters, std::vector<std::size_t>& ends) {
        constexpr std::size_t SHORT = 4;
        // A reference, so that assigning to it moves the break between the last two lines. The
        // caller makes sure that there are two.
        std::size_t& last = ends[ends.size() - 2];
        const std::size_t before = ends.size() > 2 ? ends[ends.size() - 3] : 0;
        if (clusters.size() - last >= SHORT || pausesBetween(clusters[last - 1].character, clusters[last].character))
            return;
        for (std::size_t word = last - 1; word > before; --word) {
            // With lines of 10 and 2 clusters, word 9 would leave 3 on the last line, still too
            // few. Word 8 leaves 4 and is taken if a word begins there.
            if (clusters.size() - word < SHORT) continue;
            if (clusters.size() - word > last - before) return;  // it would only move the trouble up
            if (beginsWord(clusters[word - 1].character, clusters[word].character)) return void(last = word);
        }
    }

    // Of clusters. A line without a place that is preferred ends at any good one.
    std::vector<std::size_t> findLineEnds(const std::vector<Cluster>& clusters,
                                          bool (*prefersBetween)(char32_t before, char32_t after)) const {
        constexpr float ROUNDING = 0.01f;  // a box as wide as its text holds it
        // The box goes before maxLineWidth. If the result is 0, lines end at line feeds only.
        const float most = style_.box.width > 0 ? style_.box.width : style_.maxLineWidth;
        std::vector<std::size_t> ends;
        std::size_t start = 0, chance = 0, preferred = 0;
        float width = 0;
        for (std::size_t i = 0; i < clusters.size(); ++i) {
            const Cluster& next = clusters[i];
            if (i > start && mayBreakBetween(clusters[i - 1].character, next.character)) chance = i;
            if (i > start && prefersBetween(clusters[i - 1].character, next.character)) preferred = i;
            // A blank never starts a new line but may stick out, as addLine() cuts it off. It
            // takes a loop because the clusters moved down may again be too wide together with the
            // next one.
            while (most > 0 && width + next.width > most + ROUNDING && i > start && !isBlank(next.character)) {
                // Places found for earlier lines aren't beyond start and so don't count. Stepping
                // back stops at start + 1: each line takes at least one cluster, even one wider
                // than the box, or the loop wouldn't end.
                std::size_t end = preferred > start ? preferred : chance > start ? chance : i;
                // Without a good place, the last one that isn't quite wrong.
                while (end > start + 1 && !mayPart(clusters[end - 1].character, clusters[end].character)) --end;
                ends.push_back(end);
                start = end;
                width = 0;
                for (std::size_t moved = start; moved < i; ++moved) width += clusters[moved].width;
            }
            width += next.width;
        }
        // An empty paragraph gets one end at 0 and thereby its empty line.
        if (start < clusters.size() || ends.empty()) ends.push_back(clusters.size());
        return ends;
    }

    void addLine(const std::vector<Cluster>& clusters, std::size_t start, std::size_t end) {
        // A line of nothing but blanks keeps this empty range, yet still takes up its height.
        Line line{glyphs_.size(), glyphs_.size(), 0};
        while (end > start && isBlank(clusters[end - 1].character)) --end;
        if (end > start) {
            line.first = clusters[start].first;
            line.end = clusters[end - 1].end;
        }
        for (std::size_t i = start; i < end; ++i) line.width += clusters[i].width;
        lines_.push_back(line);
    }

    TextLayout place() {
        const float lineHeight = style_.font->getLineHeight() * scale_;
        TextLayout layout;
        layout.characters = int(text_.size());
        layout.lines = int(lines_.size());
        layout.longestWord = longestWord_;
        const float height = lineHeight * float(layout.lines);
        layout.size = {0, height};
        for (const Line& line : lines_) layout.size.width = std::max(layout.size.width, line.width);
        if (style_.box.width > 0) layout.size.width = style_.box.width;
        if (style_.box.height > 0) layout.size.height = style_.box.height;

        Vec2 pen;
        // y grows upwards, so the text starts at the top. In a box 100 high with 40 of text, an
        // align value of 1 puts the top at 100 - 60 / 2 = 70, and 2 puts it at 40.
        pen.y = layout.size.height - (layout.size.height - height) * float(style_.verticalAlign) / 2;
        pen.y -= style_.font->getAscent() * scale_;
        for (const Line& line : lines_) {
            pen.x = (layout.size.width - line.width) * float(style_.align) / 2;
            for (std::size_t i = line.first; i < line.end; ++i) {
                PlacedGlyph glyph = glyphs_[i];
                glyph.pen += pen;
                pen.x += glyph.advance;
                // Blanks have moved the pen by now, but there is nothing of them to draw.
                if (!isBlank(text_[std::size_t(glyph.character)])) layout.glyphs.push_back(glyph);
            }
            pen.y -= lineHeight;
        }
        return layout;
    }

    // Not a copy: the style has to outlive the Setter, which of() uses up within one expression.
    const TextStyle& style_;
    const std::u32string text_;
    const float scale_;
    std::vector<PlacedGlyph> glyphs_;
    std::vector<Line> lines_;
    float longestWord_ = 0;
};

}  // namespace

TextLayout TextLayout::of(const std::string& text, const TextStyle& style) { return Setter(text, style).set(); }

}  // namespace engine
