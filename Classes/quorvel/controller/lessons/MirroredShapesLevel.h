#pragma once

#include "quorvel/controller/lessons/TutorialLevel.h"

namespace quorvel {

// A shape may also be built in the mirror.
class MirroredShapesLevel : public TutorialLevel {
public:
    void start() override;
};

}  // namespace quorvel
