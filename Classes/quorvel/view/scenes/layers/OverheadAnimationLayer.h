#pragma once

#include "quorvel/view/scenes/layers/QRVGameplayLayer.h"

namespace quorvel {

// The little figures to choose from that move over the board.
class OverheadAnimationLayer : public QRVGameplayLayer {
public:
    bool init() override;
};

}  // namespace quorvel
