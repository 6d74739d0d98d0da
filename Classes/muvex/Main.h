#pragma once

#include "engine/app/Application.h"

namespace muvex {

// The application of a game. It sets up the screen and the paths to the game's files; then `init` starts the game.
class Main : public engine::Application {
public:
    bool didFinishLaunching() override;
    // A game that overrides these calls them first.
    void didEnterBackground() override;
    void willEnterForeground() override;

    virtual void init() = 0;
    virtual void createOrientation();  // portrait, unless a game says otherwise

    static void createPortraitOrientation();
    static void createLandscapeOrientation();
};

}  // namespace muvex
