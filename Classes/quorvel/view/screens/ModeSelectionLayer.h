#pragma once

#include "muvex/view/Layer.h"

namespace quorvel {

// Three ways to play.
class ModeSelectionLayer : public muvex::GameplayLayer {
public:
    bool init() override;
};

}  // namespace quorvel
