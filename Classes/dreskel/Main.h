#pragma once

#include "common/app/GameMain.h"

namespace dreskel {

// The island race. It opens on its menu, without a loading scene.
class Main : public common::GameMain {
public:
    void createOrientation() override { createLandscapeOrientation(); }
    void init() override;
};

}  // namespace dreskel
