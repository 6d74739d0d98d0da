#pragma once

#include "pilots/cockpit/Pilot.h"
#include "pilots/cockpit/Player.h"

#include <gtest/gtest.h>

// A test of a whole game, which is the player too: start(), tap("playButton"), quit(), start() again. It fails when
// the log holds an error line that it didn't allow.
//
//     struct DropGame : GameTest { DropGame() : GameTest("fennoway") {} };
class GameTest : public testing::Test, public pilots::Player {
protected:
    explicit GameTest(const std::string& game) : Player(game) {}

    void TearDown() override {
        quit();
        for (const auto& line : errors())
            if (forgiven_.empty() || line.find(forgiven_) == line.npos)
                ADD_FAILURE() << "unexpected in the log: " << line;
    }
    // For a test that counts its error lines: those with this text stay in errors(), but don't fail it.
    void forgive(const std::string& text) { forgiven_ = text; }

private:
    std::string forgiven_;
};
