#pragma once

#include "engine/scene/Node.h"

namespace vashtel {

// The ship's energy, which becomes extra speed. The player feels it but never sees the gauge.
class EasyAdvanceBar : public engine::Node {
public:
    static int EVENT_EASYADVANCE_USEDUP;

    bool init() override;
    virtual void reset() { setProgress(1); }
    virtual void setProgress(float progress);                       // 0 to 1, clamped
    virtual float getProgress() const { return progress_ + 0.5f; }  // 0.5 to 1.5: an empty ship still flies
    virtual void incrementProgress(float amount);
    virtual void decrementProgress(float amount);

private:
    Node* fill_ = nullptr;  // below the bar
    float progress_ = 0;
};

}  // namespace vashtel
