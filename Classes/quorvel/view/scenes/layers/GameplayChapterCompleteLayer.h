#pragma once

#include "engine/scene/Layer.h"

namespace quorvel {

// Shown when the last level of a chapter is done.
class GameplayChapterCompleteLayer : public engine::Layer {
public:
    bool init() override;
    virtual bool onBackButton();
};

}  // namespace quorvel
