#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>

namespace engine {

// What the build has put into a folder of assets, from the file ".sizes" there: a size in bytes and a path a line.
// Many a file still makes sense when its end is lost, and another may stand in for one that is gone; only this tells.
class PackingList {
public:
    explicit PackingList(const std::string& folder);  // empty for a folder without that file

    std::optional<std::uintmax_t> sizeOf(const std::string& path) const;  // nothing when it isn't listed

private:
    std::map<std::string, std::uintmax_t> sizes_;
};

}  // namespace engine
