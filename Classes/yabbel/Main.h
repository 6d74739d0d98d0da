#pragma once

#include "common/app/GameMain.h"

namespace yabbel {

// The card game. It has no menu: loading leads straight into the highest level that is open.
class Main : public common::GameMain {
public:
    void init() override;
};

}  // namespace yabbel
