#include "engine/app/DeveloperFunctions.h"

#include <map>

namespace engine {

namespace {
std::map<std::string, std::function<void()>>& functions() {
    static std::map<std::string, std::function<void()>> all;
    return all;
}
}  // namespace

void DeveloperFunctions::add(const std::string& name, std::function<void()> function) {
    functions()[name] = std::move(function);
}

bool DeveloperFunctions::call(const std::string& name) {
    auto found = functions().find(name);
    if (found == functions().end()) return false;
    auto function = found->second;  // it may register others
    function();
    return true;
}

std::vector<std::string> DeveloperFunctions::names() {
    std::vector<std::string> names;
    for (auto& [name, function] : functions()) names.push_back(name);
    return names;
}

}  // namespace engine
