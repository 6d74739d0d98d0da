#pragma once

#include "quorvel/controller/lessons/TutorialLevel.h"

namespace quorvel {

// Spikes hurt: a picture before the first level that has some.
class SpikesTutorialLevel : public TutorialLevel {
public:
    void start() override;
};

}  // namespace quorvel
