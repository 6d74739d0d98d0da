#pragma once

#include "common/app/GameMain.h"

namespace vashtel {

// Starts the game: its services, the stored progress, the music, and "Tap to play".
class Main : public common::GameMain {
public:
    void init() override;
};

}  // namespace vashtel
