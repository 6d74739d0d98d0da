#pragma once

#include "common/app/GameMain.h"

namespace wistomere {

// The brain-teaser. It opens straight on its list of puzzles.
class Main : public common::GameMain {
public:
    void createOrientation() override { createLandscapeOrientation(); }
    void init() override;
};

}  // namespace wistomere
