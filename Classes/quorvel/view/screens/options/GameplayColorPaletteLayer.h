#pragma once

#include "quorvel/view/screens/options/QRVGameplayLayer.h"

namespace quorvel {

// An empty screen that keeps all touches to itself.
class GameplayColorPaletteLayer : public QRVGameplayLayer {
public:
    bool init() override;
    virtual void setNextTheme() {}
};

}  // namespace quorvel
