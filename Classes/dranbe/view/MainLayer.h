#pragma once

#include "common/view/WorldLayer.h"
#include "common/view/effects/EffectManager.h"
#include "dranbe/Mvc.h"
#include "dranbe/model/Basics.h"

namespace dranbe::view {

// Holds the world and everything that lies over it. The world's middle is raised, to leave room for a banner.
class MainLayer : public common::WorldLayer {
public:
    bool init() override;
    common::EffectManager* getEffectManager() const { return effects_; }
    void visit(engine::Renderer* renderer, const engine::Mat4& parentTransform, std::uint32_t parentFlags) override;

private:
    bool isFilledByBackdrop() const;

    RefPtr<common::EffectManager> effects_;
};

}  // namespace dranbe::view
