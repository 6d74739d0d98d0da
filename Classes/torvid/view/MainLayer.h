#pragma once

#include "common/view/WorldLayer.h"
#include "common/view/effects/EffectManager.h"

namespace torvid::view {

// The layer on which the pub stands.
class MainLayer : public common::WorldLayer {
public:
    bool init() override;
    common::EffectManager* getEffectManager() const { return effectManager_; }

private:
    engine::RefPtr<common::EffectManager> effectManager_;
};

}  // namespace torvid::view
