#pragma once

#include "engine/app/Application.h"

namespace games {

// A small scene that shows what the stage can do: stars that fly in circles, a text, and a button that answers a
// touch with a sound and one more star.
class StageShow : public engine::Application {
public:
    bool didFinishLaunching() override;
    void didEnterBackground() override {}
    void willEnterForeground() override {}
};

}  // namespace games
