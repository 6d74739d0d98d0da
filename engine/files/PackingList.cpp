#include "engine/files/PackingList.h"

#include <fstream>

namespace engine {

PackingList::PackingList(const std::string& folder) {
    std::ifstream lines(folder + "/.sizes");
    std::uintmax_t size = 0;
    // A last line without its end may have lost a part of its path.
    for (std::string path; lines >> size >> std::ws && std::getline(lines, path) && !lines.eof();) sizes_[path] = size;
}

std::optional<std::uintmax_t> PackingList::sizeOf(const std::string& path) const {
    const auto found = sizes_.find(path);
    return found == sizes_.end() ? std::nullopt : std::optional(found->second);
}

}  // namespace engine
