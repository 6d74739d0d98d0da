#pragma once

#include "quorvel/controller/lessons/TutorialLevel.h"

namespace quorvel {

// The last level of the first chapter, which plays without going round corners whatever its stages say.
class LastInitialTutorialLevel : public TutorialLevel {
public:
    void start() override;
};

}  // namespace quorvel
