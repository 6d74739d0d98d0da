#pragma once

#include "quorvel/view/scenes/layers/QRVGameplayLayer.h"

namespace quorvel {

// Other games of the same makers.
class MoreGamesLayer : public QRVGameplayLayer {
public:
    bool init() override;
};

}  // namespace quorvel
