#pragma once

#include "dranbe/model/Basics.h"
#include "dranbe/model/LevelState.h"

#include <functional>
#include <optional>
#include <string>

namespace dranbe::view {

// The close look at the sausage that has won, with a word of praise. A touch leads on to the next level.
class LevelComplete {
public:
    static void show(const std::optional<model::LevelState>& state, const Rect& cameraRect,
                     std::function<void()> onContinue);
    static std::string getRandomAffirmation();
};

}  // namespace dranbe::view
