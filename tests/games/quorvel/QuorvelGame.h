#pragma once

#include "engine/app/Run.h"
#include "games/GameList.h"
#include "muvex/utils/persistencehelper.h"
#include "quorvel/Main.h"
#include "quorvel/QRVGameplaySession.h"
#include "quorvel/controller/QRVGameplayController.h"
#include "quorvel/model/QRVGameplayModel.h"
#include "quorvel/model/progress/AppSession.h"
#include "quorvel/view/QRVGameplayScene.h"

#include <gtest/gtest.h>

#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <map>

// The whole puzzle, started off screen with the progress that a player has. A test fails when the log holds an error
// line that it didn't allow.
class QuorvelGame : public testing::Test {
protected:
    using Key = quorvel::AppSession::PersistentKey;

    // What a file of overrides may hold: -StartOption menu, ...
    void start(const std::string& progress = "") {
        std::filesystem::create_directories(folder);
        if (!progress.empty()) {
            std::ofstream(folder + "/bootstrap_vars.txt") << "bootstrap\n" << progress << "\n";
        }
        auto settings = games::find("quorvel")->runSettings();
        settings.offscreen = true;
        settings.store = folder;
        run = std::make_unique<engine::Run>(settings);
        ASSERT_TRUE(run->start([] { return std::make_unique<quorvel::Main>(); }));
        ASSERT_TRUE(run->runUntil([] { return quorvel::QRVGameplaySession::getInstance() != nullptr; }, 600));
        std::filesystem::remove(folder + "/bootstrap_vars.txt");
    }
    void quit() {
        if (!run) return;
        run->close();
        for (const auto& line : run->errors()) ADD_FAILURE() << "unexpected in the log: " << line;
        run.reset();
    }
    void SetUp() override { std::filesystem::remove_all(folder); }
    void TearDown() override {
        quit();
        std::filesystem::remove_all(folder);
    }

    void seconds(float time) { run->frames(static_cast<int>(time * 60)); }

    static quorvel::QRVGameplaySession* session() { return quorvel::QRVGameplaySession::getInstance(); }
    static quorvel::QRVGameplayController* controller() { return session()->getController(); }
    static quorvel::GameLevelId* level() { return session()->getModel()->getGameLevelId(); }
    static muvex::persistencehelper* stored(Key key) { return muvex::persistencehelper::key(key); }

    std::unique_ptr<engine::Run> run;
    const std::string folder = std::filesystem::temp_directory_path() / ("quorvel-" + std::to_string(getpid()));
};
