#include "engine/app/Script.h"

#include "engine/app/DeveloperFunctions.h"
#include "engine/app/Run.h"
#include "engine/base/Log.h"
#include "engine/input/Event.h"

#include <charconv>
#include <fstream>
#include <sstream>

namespace engine {

namespace {

using Words = std::vector<std::string>;

std::optional<float> number(const std::string& word) {
    float value = 0;
    auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), value);
    if (error != std::errc() || end != word.data() + word.size() || !std::isfinite(value)) return std::nullopt;
    return value;
}

float at(const Words& words, std::size_t index) { return *number(words[index]); }

struct Command {
    const char* name;
    const char* needs;  // what follows the name: n a number, t a text
    bool (*carryOut)(Run& run, const Words& words);
};

constexpr Command COMMANDS[] = {
    {"wait", "n", [](Run& run, const Words& words) { return run.frames(int(at(words, 1))), true; }},
    {"press", "nn",
     [](Run& run, const Words& words) {
         return run.press({at(words, 1), at(words, 2)}), true;
     }},
    {"move", "nnn",
     [](Run& run, const Words& words) {
         return run.move({at(words, 1), at(words, 2)}, int(at(words, 3))), true;
     }},
    {"release", "", [](Run& run, const Words&) { return run.release(), true; }},
    {"tap", "nn",
     [](Run& run, const Words& words) {
         return run.tap({at(words, 1), at(words, 2)}), true;
     }},
    {"key", "t",
     [](Run& run, const Words& words) {
         auto code = words[1] == "back" ? float(KeyCode::Escape) : number(words[1]).value_or(0);
         return run.key(int(code)), code > 0;
     }},
    {"picture", "t", [](Run& run, const Words& words) { return run.savePicture(words[1]); }},
    {"background", "n", [](Run& run, const Words& words) { return run.background(at(words, 1)), true; }},
    {"call", "t", [](Run&, const Words& words) { return DeveloperFunctions::call(words[1]); }},
    {"quit", "", [](Run& run, const Words&) { return run.quit(), true; }},
};

const Command* find(const Words& words) {
    for (const Command& command : COMMANDS) {
        if (words[0] != command.name || words.size() != std::strlen(command.needs) + 1) continue;
        for (std::size_t i = 1; i < words.size(); ++i)
            if (command.needs[i - 1] == 'n' && !number(words[i])) return nullptr;
        return &command;
    }
    return nullptr;
}

}  // namespace

bool Script::read(const std::string& file) {
    std::ifstream stream(file);
    if (!stream) return logError("%s: can't be read", file.c_str()), false;
    std::string text;
    for (int count = 1; std::getline(stream, text); ++count) {
        std::istringstream line(text.substr(0, text.find('#')));
        Line parsed{file + ":" + std::to_string(count), {}};
        for (std::string word; line >> word;) parsed.words.push_back(word);
        if (parsed.words.empty()) continue;
        if (!find(parsed.words)) return logError("%s: not a command: %s", parsed.place.c_str(), text.c_str()), false;
        lines_.push_back(std::move(parsed));
    }
    return true;
}

bool Script::carryOut(Run& run) const {
    for (const Line& line : lines_) {
        if (run.hasEnded()) break;
        if (find(line.words)->carryOut(run, line.words)) continue;
        logError("%s: %s failed", line.place.c_str(), line.words[0].c_str());
        return false;
    }
    return true;
}

}  // namespace engine
