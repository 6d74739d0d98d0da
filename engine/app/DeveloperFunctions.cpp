#include "engine/app/DeveloperFunctions.h"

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
    functions()[name] = std::move(function);
}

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
