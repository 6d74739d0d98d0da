/*
 * Reads a text file into a checked list of commands and then plays them on a Run. read() splits
 * each line into words and keeps it only if a row of COMMANDS matches by name and by the shape of
 * its words. carryOut() looks the same row up again and calls its function. Numbers are converted
 * there without a further check, which relies on the match made while reading. Both stop at the
 * first failure.
 */
#include "engine/app/Script.h"

#include "engine/app/DeveloperFunctions.h"
#include "engine/app/Run.h"
#include "engine/base/Log.h"
#include "engine/input/Event.h"

#include <charconv>
#include <filesystem>
#include <fstream>
#include <sstream>

namespace engine {

namespace {

using Words = std::vector<std::string>;

// The whole word has to be a finite number: "12px", "inf" and "+5" give nothing.
std::optional<float> number(const std::string& word) {
    float value = 0;
    auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), value);
    if (error != std::errc() || end != word.data() + word.size() || !std::isfinite(value)) return std::nullopt;
    return value;
}

// A word left out counts as 0, so "press 10 20" uses finger 0. One that is there is converted
// unchecked: fits() must have accepted it as a number.
float at(const Words& words, std::size_t index) { return index < words.size() ? *number(words[index]) : 0; }
Vec2 place(const Words& words) { return {at(words, 1), at(words, 2)}; }

// All that follows a word, with single blanks.
std::string after(const Words& words, std::size_t index) {
    std::string text;
    for (std::size_t i = index + 1; i < words.size(); ++i) text += (text.empty() ? "" : " ") + words[i];
    return text;
}

// The name is looked up first, so that a wrong one is answered with a list of those that exist.
// The rest of the line is handed over as a single text.
bool callFunction(const Words& words) {
    const std::vector<std::string> names = DeveloperFunctions::names();
    if (std::ranges::find(names, words[1]) != names.end()) return DeveloperFunctions::call(words[1], after(words, 1));
    std::string offered;
    for (const auto& name : names) offered += " " + name;
    return logError("Nothing is called %s; there are:%s", words[1].c_str(), offered.c_str()), false;
}

struct Command {
    const char* name;
    // What follows the name: c a coordinate, d a duration, f a finger, t a text. What stands behind "|" may be left
    // out; "*" stands for any further words.
    std::string_view needs;
    bool (*carryOut)(Run& run, const Words& words);
};

// Commands whose function ends in ", true" can't fail; only key, picture and call can stop a
// script.
constexpr Command COMMANDS[] = {
    {"wait", "d", [](Run& run, const Words& words) { return run.frames(int(at(words, 1))), true; }},
    {"press", "cc|f", [](Run& run, const Words& words) { return run.press(place(words), int(at(words, 3))), true; }},
    {"move", "ccd|f",
     [](Run& run, const Words& words) { return run.move(place(words), int(at(words, 3)), int(at(words, 4))), true; }},
    {"release", "|f", [](Run& run, const Words& words) { return run.release(int(at(words, 1))), true; }},
    {"tap", "cc", [](Run& run, const Words& words) { return run.tap(place(words)), true; }},
    {"key", "t",
     [](Run& run, const Words& words) {
         float code = number(words[1]).value_or(0);
         if (words[1] == "back") code = float(KeyCode::Escape);
         if (words[1] == "enter") code = float(KeyCode::Enter);
         // fits() lets any word through as a text, so "key foo" passes read() and fails only here,
         // as code 0.
         return code > 0 && code < 1000 && (run.key(int(code)), true);
     }},
    {"type", "t*", [](Run& run, const Words& words) { return run.type(after(words, 0)), true; }},
    {"picture", "t", [](Run& run, const Words& words) { return run.savePicture(words[1]); }},
    {"background", "d", [](Run& run, const Words& words) { return run.background(at(words, 1)), true; }},
    {"call", "t*", [](Run&, const Words& words) { return callFunction(words); }},
    {"quit", "", [](Run& run, const Words&) { return run.quit(), true; }},
};

bool fits(char need, const std::string& word) {
    constexpr float FARTHEST = 1e6f;  // units
    constexpr float LONGEST = 1e8f;   // frames or seconds; as seconds, three years
    constexpr float LAST_FINGER = 9;
    if (need == 't') return true;
    const auto value = number(word);
    if (!value) return false;
    if (need == 'c') return std::abs(*value) <= FARTHEST;
    // The limits keep the later conversion to int in range: 1e8 is below 2147483647. Fractions
    // pass and are cut, so "wait 2.5" runs 2 frames.
    return *value >= 0 && *value <= (need == 'f' ? LAST_FINGER : LONGEST);
}

// With "cc|f", "press 10" fails since the second c finds no word, "press 10 20" passes at the f,
// which is optional by then, and "press 10 20 1 5" fails at the end with a word left over.
bool fits(std::string_view needs, const Words& words) {
    std::size_t next = 1;
    bool required = true;
    for (char need : needs) {
        if (need == '*') return true;
        if (need == '|')
            required = false;
        else if (next == words.size())
            return !required;
        else if (!fits(need, words[next++]))
            return false;
    }
    return next == words.size();
}

const Command* find(const Words& words) {
    for (const Command& command : COMMANDS)
        if (words[0] == command.name && fits(command.needs, words)) return &command;
    return nullptr;
}

}  // namespace

bool Script::read(const std::string& file) {
    std::ifstream stream(file);
    std::error_code unknown;
    // A directory can be opened as a stream on Linux and would then pass for an empty script.
    if (!stream || std::filesystem::is_directory(file, unknown))
        return logError("%s: can't be read", file.c_str()), false;
    std::string text;
    for (int count = 1; std::getline(stream, text); ++count) {
        // The "#" cuts everywhere, even inside a text: "type a#b" types "a".
        std::istringstream line(text.substr(0, text.find('#')));
        Line parsed{file + ":" + std::to_string(count), {}};
        for (std::string word; line >> word;) parsed.words.push_back(word);
        if (parsed.words.empty()) continue;
        if (!find(parsed.words)) return logError("%s: not a command: %s", parsed.place.c_str(), text.c_str()), false;
        // Lines accepted before a bad one stay in the list, and another read() adds to it.
        lines_.push_back(std::move(parsed));
    }
    return true;
}

bool Script::carryOut(Run& run) const {
    for (const Line& line : lines_) {
        // A run that has ended skips the remaining lines, and that counts as success.
        if (run.hasEnded()) break;
        // find() can't return null here, because read() kept only lines that it had found.
        if (find(line.words)->carryOut(run, line.words)) continue;
        logError("%s: %s failed", line.place.c_str(), line.words[0].c_str());
        return false;
    }
    return true;
}

}  // namespace engine
