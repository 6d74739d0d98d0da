#pragma once

#include "muvex/model/state/GameplayModel.h"

namespace dreskel {

// Teaches the physics to tell islands from racers. The race itself is the level's.
class DRKGameplayModel : public muvex::GameplayModel {
public:
    void bootstrap() override;
};

}  // namespace dreskel
