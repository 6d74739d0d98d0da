#pragma once

#include "engine/app/DeveloperFunctions.h"
#include "pilots/cockpit/Pilot.h"
#include "pilots/cockpit/Player.h"
#include "tests/Folder.h"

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

    // A file that the game finds in place of its own, from its next start on.
    void provide(const std::string& name, const std::string& content) {
        if (settings.assets.front() != provided_.path) settings.assets.insert(settings.assets.begin(), provided_.path);
        provided_.write(name, content);
    }
    void writeBesideStore(const std::string& name, const std::string& content) const {
        writeFile(settings.store + "/" + name, content);
    }
    // What a script's "call" does. False when the game offers no such thing.
    static bool call(const std::string& name, const std::string& words = "") {
        return engine::DeveloperFunctions::call(name, words);
    }

private:
    Folder provided_;
    std::string forgiven_;
};
