#pragma once

#include "engine/math/Vec2.h"

#include <string>
#include <string_view>

namespace muvex::parser {

// Reads the words and numbers of an entity file from front to back. After the first value that can't
// be read there is nothing more to read: the rest would be taken for something that it isn't.
class ParsableEntityContext {
public:
    // `source` names the text in error lines.
    ParsableEntityContext(std::string_view text, const std::string& source) : text_(text), source_(source) {}

    bool readToken(std::string_view& token);  // false at the end
    // These log what can't be read, or is missing, and then give false and 0. An integer beyond 32 bits
    // gives the nearest one.
    bool readValue(std::string& value);
    bool readValue(int& value);
    bool readValue(float& value);
    bool readValue(engine::Vec2& value) { return readValue(value.x) && readValue(value.y); }

    bool endsLine() const;          // the last token is directly followed by a line end or the end
    bool onlyBlanksOnLine() const;  // nothing but blanks follows on its line

    void report(const char* complaint, std::string_view token) const;  // the text's one error line, with the place
    bool hasFailed() const { return failed_; }

private:
    void skipBlanks();
    std::string_view restOfToken() const;
    bool fail(const char* complaint);

    std::string_view text_;
    const std::string& source_;
    size_t position_ = 0;
    bool failed_ = false;
};

}  // namespace muvex::parser
