/*
 * Keeps one table for the whole process, from names to functions that take a word and say whether
 * it made sense. The other two ways to register wrap their function in a check of that word and
 * end in the same table, so a call needs one lookup and no knowledge of the kind.
 */
#include "engine/app/DeveloperFunctions.h"

#include <charconv>
#include <map>

namespace engine {

namespace {
using Function = std::function<bool(const std::string&)>;

std::map<std::string, Function>& functions() {
    static std::map<std::string, Function> all;
    return all;
}
}  // namespace

void DeveloperFunctions::add(const std::string& name, std::function<void()> function) {
    addWithArgument(name, [function = std::move(function)](const std::string& argument) {
        if (argument.empty()) function();
        return argument.empty();
    });
}

void DeveloperFunctions::addWithArgument(const std::string& name, Function function) {
    // A name that is given twice keeps the later function.
    functions()[name] = std::move(function);
}

void DeveloperFunctions::addWithNumber(const std::string& name, int least, int most,
                                       std::function<void(int)> function) {
    addWithArgument(name, [=](const std::string& word) {
        int number = 0;
        const auto [stop, fault] = std::from_chars(word.data(), word.data() + word.size(), number);
        // The parse must use up the whole word: "17x" yields 17 but stops at the x and is refused.
        // An empty word leaves 0, which still has to lie in the range.
        const bool isNumber = word.empty() || (fault == std::errc() && stop == word.data() + word.size());
        if (!isNumber || number < least || number > most) return false;
        function(number);
        return true;
    });
}

void DeveloperFunctions::clear() { functions().clear(); }

bool DeveloperFunctions::call(const std::string& name, const std::string& argument) {
    auto found = functions().find(name);
    if (found == functions().end()) return false;
    auto function = found->second;  // it may register others
    return function(argument);
}

std::vector<std::string> DeveloperFunctions::names() {
    std::vector<std::string> names;
    for (auto& [name, function] : functions()) names.push_back(name);
    return names;
}

}  // namespace engine
