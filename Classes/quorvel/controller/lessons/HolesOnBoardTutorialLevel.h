#pragma once

#include "quorvel/controller/lessons/TutorialLevel.h"

namespace quorvel {

// Before the first level whose board has holes: their edges are walls, too.
class HolesOnBoardTutorialLevel : public TutorialLevel {
public:
    void start() override;
};

}  // namespace quorvel
