#pragma once

#include "common/app/GameServices.h"
#include "engine/app/Application.h"

#include <optional>

// Starts the sandbox. Unlike the games' applications it stands on the engine alone, and sets the screen up itself.
class SandboxApplication : public engine::Application {
public:
    ~SandboxApplication() override;

    bool didFinishLaunching() override;
    void didEnterBackground() override;
    void willEnterForeground() override;

    static float contentScaleFor(float frameHeight);  // pixels

private:
    std::optional<common::GameServices> services_;
};
