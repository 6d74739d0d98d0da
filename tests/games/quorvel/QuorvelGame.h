#pragma once

#include "muvex/utils/persistencehelper.h"
#include "quorvel/Main.h"
#include "quorvel/QRVGameplaySession.h"
#include "quorvel/controller/QRVGameplayController.h"
#include "quorvel/model/QRVGameplayModel.h"
#include "quorvel/model/progress/AppSession.h"
#include "quorvel/view/QRVGameplayScene.h"
#include "tests/Game.h"

#include <filesystem>

// The whole puzzle, started off screen with the progress that a player has.
class QuorvelGame : public GameTest {
protected:
    using Key = quorvel::AppSession::PersistentKey;

    QuorvelGame() : GameTest("quorvel") {}

    // What a file of overrides may hold: -StartOption menu, ... A later launch finds only what the game has stored.
    void launch(const std::string& progress = "") {
        if (!progress.empty()) writeBesideStore("bootstrap_vars.txt", "bootstrap\n" + progress + "\n");
        ASSERT_TRUE(start());
        ASSERT_TRUE(until([] { return session() != nullptr; }));
        std::filesystem::remove(settings.store + "/bootstrap_vars.txt");
    }

    static quorvel::QRVGameplaySession* session() { return quorvel::QRVGameplaySession::getInstance(); }
    static quorvel::QRVGameplayController* controller() { return session()->getController(); }
    static quorvel::GameLevelId* level() { return session()->getModel()->getGameLevelId(); }
    static muvex::persistencehelper* stored(Key key) { return muvex::persistencehelper::key(key); }
};
