#pragma once

#include "dranbe/model/LevelMetaData.h"
#include "dranbe/model/level/Level.h"

#include <functional>
#include <string>
#include <vector>

namespace dranbe::model {

// The order of the levels. A row counts once a class has been entered under its name.
class LevelTable {
public:
    static void enter(const std::string& name, std::function<Level*()> factory);

    // What is won comes first, so that a level which is added later never lies behind the player.
    static std::vector<LevelMetaData> mainList();
    static std::vector<LevelMetaData> bossList();
    static LevelMetaData unlisted(const std::string& name);  // without a factory when there is no such class
};

// Says which class plays a level:  const LevelEntry<TreeLevel> TREE("levelTree");
template <class ItsClass>
struct LevelEntry {
    explicit LevelEntry(const std::string& name) {
        LevelTable::enter(name, [] { return new ItsClass; });
    }
};

}  // namespace dranbe::model
