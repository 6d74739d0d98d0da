#pragma once

#include <string>
#include <vector>

namespace engine {

class Run;

// A list of things to do in a run, one a line: "wait 120", "tap 160 240", "picture menu.png". Points are in design
// units, "#" begins a comment.
class Script {
public:
    // False, with an error line, when the file is missing or a line can't be understood.
    bool read(const std::string& file);
    // False, with an error line, when something can't be carried out.
    bool carryOut(Run& run) const;

private:
    struct Line {
        std::string place;               // file:number, for errors
        std::vector<std::string> words;  // the command and what it needs
    };
    std::vector<Line> lines_;
};

}  // namespace engine
