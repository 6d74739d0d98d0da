#pragma once

#include "muvex/view/Layer.h"

namespace quorvel {

// A panel below the board for the feel of the touches.
class SettingsLayer : public muvex::GameplayLayer {
public:
    bool init() override;
};

}  // namespace quorvel
