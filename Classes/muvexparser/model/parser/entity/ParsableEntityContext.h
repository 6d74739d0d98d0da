#pragma once

#include "engine/base/Ref.h"
#include "engine/math/Vec2.h"

#include <string>
#include <string_view>

namespace muvex::parser {

// An entity file that is being read, word by word, or written. After the first value that can't
// be read there is nothing more to read: the rest would be taken for something that it isn't.
class ParsableEntityContext : public engine::Ref {
public:
    ~ParsableEntityContext() override { closeOut(); }

    virtual bool initIn(const std::string& path);           // false when there is no such file
    void initInText(std::string text, std::string source);  // `source` names it in error lines
    const std::string& getSource() const { return source_; }

    // What is written goes to the disk as a whole when the output is closed, which the context's end does too.
    virtual bool initOut(const std::string& path);  // false without a name
    void write(std::string_view text) { output_ += text; }
    bool closeOut();  // false without an output, and with an error line when it can't be written

    virtual void resetFields();  // forgets the input, and an output that hasn't been closed

    bool readToken(std::string_view& token);  // false at the end
    // These log what can't be read, or is missing, and then give false and 0. An integer beyond 32 bits
    // gives the nearest one.
    bool readValue(std::string& value);
    bool readValue(int& value);
    bool readValue(float& value);
    bool readValue(engine::Vec2& value) { return readValue(value.x) && readValue(value.y); }

    bool endsLine() const;          // the last token is directly followed by a line end or the end
    bool onlyBlanksOnLine() const;  // nothing but blanks follows on its line

    void report(const char* complaint, std::string_view token) const;  // logs the place, once for each text
    bool hasFailed() const { return failed_; }

private:
    void skipBlanks();
    std::string_view restOfToken() const;
    bool fail(const char* complaint);

    std::string input_;
    std::string_view text_;  // all of the input; nothing once it has failed
    std::string source_;
    size_t position_ = 0;
    bool failed_ = false;
    std::string outputPath_;  // empty while none is open
    std::string output_;
};

}  // namespace muvex::parser
