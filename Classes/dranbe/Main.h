#pragma once

#include "common/app/GameMain.h"

namespace dranbe {

// Starts the sausage game: a wallpaper of food while it loads, then the latest level.
class Main : public common::GameMain {
public:
    void init() override;
};

}  // namespace dranbe
