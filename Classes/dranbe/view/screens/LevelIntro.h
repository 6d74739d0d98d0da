#pragma once

#include "dranbe/model/LevelMetaData.h"

#include <functional>

namespace dranbe::view {

// The coloured band with a level's title. It stays until the first touch or the back key, which do nothing else.
class LevelIntro {
public:
    static void show(const model::LevelMetaData& meta, bool animated, std::function<void()> onHidden);
};

}  // namespace dranbe::view
