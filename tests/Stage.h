#pragma once

#include "engine/app/Run.h"
#include "engine/scene/Scene.h"

#include <gtest/gtest.h>

inline engine::Vec2 middleOf(const engine::Node* node) {  // on the screen
    return node->convertToWorldSpace(engine::Vec2(node->getContentSize()) * 0.5f);
}

// An empty scene of 320 x 480 units off screen, on the scripted clock. A test fails when the log holds an error line
// that it didn't allow with run.allowError().
class Stage : public testing::Test {
protected:
    explicit Stage(engine::Run::Settings settings = {}) : run(offscreen(std::move(settings))), scene(run.startEmpty()) {
        EXPECT_TRUE(scene) << "no display";
    }
    // Before the test's members go: what is on the stage may still speak to them.
    void TearDown() override {
        run.close();
        for (auto& line : run.errors()) ADD_FAILURE() << "unexpected in the log: " << line;
    }

    static engine::Run::Settings offscreen(engine::Run::Settings settings) {
        settings.offscreen = true;
        if (settings.assets.empty()) settings.assets = {TEST_DATA, TEST_ASSETS "/shared", TEST_ASSETS};
        return settings;
    }

    void wait(float seconds) { run.frames(static_cast<int>(seconds * 60 + 0.5f)); }
    // Down, along, and up again.
    void slide(const engine::Vec2& from, const engine::Vec2& to, int frames) {
        run.press(from);
        run.move(to, frames);
        run.release();
        run.frame();
    }

    engine::Run run;
    engine::Scene* scene;
};
