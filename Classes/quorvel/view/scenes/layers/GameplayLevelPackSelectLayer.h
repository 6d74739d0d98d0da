#pragma once

#include "muvex/view/Layer.h"

namespace quorvel {

// The chapters as a row of boxes to leaf through.
class GameplayLevelPackSelectLayer : public muvex::GameplayLayer {
public:
    bool init() override;
};

}  // namespace quorvel
