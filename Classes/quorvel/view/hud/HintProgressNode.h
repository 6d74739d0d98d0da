#pragma once

#include "engine/scene/ProgressTimer.h"

namespace quorvel {

// A small disc that fills up until the next hint is there.
class HintProgressNode : public engine::Node {
public:
    bool init() override;
    void setShowBurstEffectWhenReady(bool show) { burstWhenReady_ = show; }
    void setHintAvailableIn(float seconds);  // 0: there is one

private:
    void burst();

    engine::RefPtr<engine::ProgressTimer> fill_;
    bool burstWhenReady_ = false;
};

}  // namespace quorvel
