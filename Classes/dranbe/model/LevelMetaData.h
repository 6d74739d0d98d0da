#pragma once

#include <functional>
#include <string>

namespace dranbe::model {

class Level;

// A row of the level table.
struct LevelMetaData {
    enum class Kind { Main, Boss, Other };

    std::string name{};         // of its folder, its title, and the stored flag that says that it is won
    std::string description{};  // without one it has no intro
    std::function<Level*()> factory{};
    int tag = 0;
    Kind kind = Kind::Other;
    int index = 0;  // in its list

    std::string doubleName() const { return "double" + name; }
};

}  // namespace dranbe::model
