#pragma once

#include "dreskel/view/BackgroundLayer.h"
#include "muvex/view/GameplayView.h"

namespace dreskel {

// The layers of a race: the sky, the world in front of it, and hints on top.
class DRKGameplayView : public muvex::GameplayView {
public:
    BackgroundLayer* getBackground() const;

protected:
    muvex::ViewLayer* createLayer(muvex::ViewLayerType type) override;
};

}  // namespace dreskel
