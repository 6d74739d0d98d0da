#pragma once

#include "quorvel/controller/lessons/TutorialLevel.h"

namespace quorvel {

// Lets the player choose which shape to build first. No level has it at present.
class MultiBlockSelectTutorialLevel : public TutorialLevel {
public:
    void start() override;
};

}  // namespace quorvel
