#pragma once

#include "quorvel/controller/lessons/TutorialLevel.h"

namespace quorvel {

// Before the first level with blocks of several colours.
class MultiColorTutorialLevel : public TutorialLevel {
public:
    void start() override;
};

}  // namespace quorvel
