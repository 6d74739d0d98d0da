#pragma once

#include "engine/scene/Layer.h"

#include <functional>

namespace wires {

// Data rains from a cloud for two seconds; then a run begins.
class ChallengeLayer : public engine::Layer {
public:
    static ChallengeLayer* create(std::function<void()> onPlay);

private:
    void addCloud();
    void addWaitingLine();
};

}  // namespace wires
