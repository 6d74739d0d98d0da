/*
 * Cuts a text into words at blanks and turns them into values, and gathers output that is written
 * in one go. initIn() and initInText() set the input; after that each read moves position_ past
 * what it has taken. A value that can't be read goes through fail(), which empties the view, so
 * later reads find the end until new input is set. The output side keeps its own fields and
 * doesn't touch the reading.
 */
#include "muvexparser/model/parser/entity/ParsableEntityContext.h"

#include "engine/base/LogOnce.h"
#include "engine/files/Files.h"
#include "muvex/utils/Assertion.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <cstddef>
#include <limits>
#include <utility>

namespace muvex::parser {

namespace {

constexpr auto BLANKS = [] {
    std::array<bool, 256> table{};
    for (unsigned char c : {' ', '\t', '\n', '\r', '\v', '\f'}) table[c] = true;
    return table;
}();

// The cast matters where char is signed: a byte above 127 would give a negative index.
bool isBlank(char c) { return BLANKS[static_cast<unsigned char>(c)]; }
bool isLineEnd(char c) { return c == '\n' || c == '\r'; }
bool isDigit(char c) { return c >= '0' && c <= '9'; }

}  // namespace

bool ParsableEntityContext::initIn(const std::string& path) {
    auto& files = engine::Files::get();
    if (!files.exists(path)) return false;
    initInText(files.readText(path), path);
    return true;
}

// text_ is a view of input_, so the two change together, and tokens handed out earlier are void
// from here on.
void ParsableEntityContext::initInText(std::string text, std::string source) {
    text_ = input_ = std::move(text);
    source_ = std::move(source);
    position_ = 0;
    failed_ = false;
}

bool ParsableEntityContext::initOut(const std::string& path) {
    if (!Assertion::make(outputPath_.empty(), "an output is still open")) closeOut();
    outputPath_ = path;
    output_.clear();
    return Assertion::make(!path.empty());
}

// Both fields are emptied before the write, so a second call, such as the destructor's, finds no
// output and writes nothing.
bool ParsableEntityContext::closeOut() {
    if (outputPath_.empty()) return false;
    return engine::Files::get().writeText(std::exchange(outputPath_, {}), std::exchange(output_, {}));
}

void ParsableEntityContext::resetFields() {
    initInText({}, {});
    outputPath_.clear();
    output_.clear();
}

void ParsableEntityContext::skipBlanks() {
    while (position_ < text_.size() && isBlank(text_[position_])) ++position_;
}

std::string_view ParsableEntityContext::restOfToken() const {
    size_t end = position_;
    while (end < text_.size() && !isBlank(text_[end])) ++end;
    return text_.substr(position_, end - position_);
}

bool ParsableEntityContext::readToken(std::string_view& token) {
    skipBlanks();
    token = restOfToken();
    position_ += token.size();
    return !token.empty();
}

bool ParsableEntityContext::readValue(std::string& value) {
    std::string_view token;
    if (!readToken(token)) return fail("a word is missing");
    value = token;
    return true;
}

bool ParsableEntityContext::readValue(int& value) {
    skipBlanks();
    const char* begin = text_.data() + position_;
    const char* end = text_.data() + text_.size();
    // from_chars takes a minus but no plus, so a plus before a digit is skipped: "+5" gives 5,
    // while "+-5" fails.
    if (end - begin > 1 && *begin == '+' && isDigit(begin[1])) ++begin;

    // "12abc" is 12, and "abc" the next word.
    auto [stop, error] = std::from_chars(begin, end, value);
    if (error == std::errc()) {
        position_ = static_cast<size_t>(stop - text_.data());
        return true;
    }
    const bool tooLarge = error == std::errc::result_out_of_range;
    value = !tooLarge ? 0 : *begin == '-' ? std::numeric_limits<int>::min() : std::numeric_limits<int>::max();
    return fail(tooLarge ? "an integer beyond 32 bits" : "no integer");
}

// Unlike an integer, a number must fill its whole word: "12abc" fails. The sign is taken off first
// and put back at the end, so "-.5" is read as 0.5 and then negated.
bool ParsableEntityContext::readValue(float& value) {
    skipBlanks();
    value = 0;
    std::string_view token = restOfToken();
    std::string_view number = token;
    if (number.size() > 1 && (number[0] == '+' || number[0] == '-')) number.remove_prefix(1);
    // Keeps "nan", "inf" and a second sign out.
    if (number.empty() || !(isDigit(number[0]) || number[0] == '.')) return fail("no number");

    const char* end = number.data() + number.size();
    auto [stop, error] = std::from_chars(number.data(), end, value);
    // The range error doesn't tell too large from too small, so the word is read again as a
    // double: 1e-50 becomes 0, and 1e50 fails.
    if (error == std::errc::result_out_of_range) {
        double wide = 0;
        if (std::from_chars(number.data(), end, wide).ec != std::errc() || wide > 1)
            return fail("a number out of range");
        value = 0;  // too small to tell from 0
    } else if (error != std::errc() || stop != end) {
        value = 0;
        return fail("no number");
    }
    if (token[0] == '-') value = -value;
    position_ += token.size();
    return true;
}

bool ParsableEntityContext::endsLine() const { return position_ >= text_.size() || isLineEnd(text_[position_]); }

bool ParsableEntityContext::onlyBlanksOnLine() const {
    size_t next = position_;
    while (next < text_.size() && isBlank(text_[next]) && !isLineEnd(text_[next])) ++next;
    return next >= text_.size() || isLineEnd(text_[next]);
}

void ParsableEntityContext::report(const char* complaint, std::string_view token) const {
    const auto line = 1 + std::count(text_.begin(), text_.begin() + static_cast<std::ptrdiff_t>(position_), '\n');
    // A token isn't ended by a null character, so its length is passed along, at most 80.
    engine::logErrorOnce(source_, "%s, line %d: %s: \"%.*s\"", source_.c_str(), static_cast<int>(line), complaint,
                         static_cast<int>(std::min<size_t>(token.size(), 80)), token.data());
}

// Reports before the view is emptied, since the line number and the word come from it. input_
// stays, so tokens already handed out remain valid.
bool ParsableEntityContext::fail(const char* complaint) {
    if (!failed_) report(complaint, restOfToken());
    failed_ = true;
    text_ = {};
    position_ = 0;
    return false;
}

}  // namespace muvex::parser
