#pragma once

#include "quorvel/view/scenes/layers/QRVGameplayLayer.h"

namespace quorvel {

// The themes to choose from.
class ThemeLayer : public QRVGameplayLayer {
public:
    bool init() override;
};

}  // namespace quorvel
