#pragma once

#include "engine/files/KeyValueStore.h"
#include "engine/scene/Label.h"
#include "muvex/utils/render/nodehelper.h"
#include "tests/Game.h"
#include "vashtel/VSHGameplaySession.h"
#include "vashtel/controller/Running.h"
#include "vashtel/controller/VSHGameplayController.h"
#include "vashtel/model/VSHGameplayModel.h"
#include "vashtel/model/progress/CoinManager.h"
#include "vashtel/model/ship/GravityShip.h"
#include "vashtel/view/VSHGameplayScene.h"
#include "vashtel/view/hud/JuiceBar.h"

#include <filesystem>

namespace vashtel {

// A player who is past the lesson, with whatever progress a test gives.
struct OrbitScreens : GameTest {
    OrbitScreens() : GameTest("vashtel") {}

    // Stored values as "-coins_count 50"; a list begins with its length. A later launch finds only what the game itself
    // has stored.
    void launchWith(const std::string& values) {
        quit();
        writeBesideStore("bootstrap_vars.txt", "bootstrap\n-tutorial_intro 1 " + values + "\n");
        launch();
        std::filesystem::remove(settings.store + "/bootstrap_vars.txt");
    }
    void launch() {
        ASSERT_TRUE(start());
        ASSERT_TRUE(untilShown("tapToPlay"));
        tap(engine::Vec2(160, 240));
        seconds(1);
        if (find("closeButton") && tap("closeButton")) seconds(0.5f);  // some levels begin with a new obstacle
    }
    void openPause() {
        back();
        seconds(1);  // its buttons grow out of nothing
    }
    void openMenu() {
        openPause();
        ASSERT_TRUE(tap("homeButton"));
        ASSERT_TRUE(untilShown("menu"));
        seconds(1);
    }
    void turnPage() {
        drag({300, 200}, {60, 200});
        seconds(1);
    }
    void loseRun() {
        running::model()->getShip()->destroyDueToOutOfTime();
        ASSERT_TRUE(untilShown("gameOver"));
    }

    static JuiceBar* bar() { return running::scene()->getJuiceBar(); }
    static int coins() { return running::model()->getCoinManager()->getCoinCount(); }
    static int stored(const std::string& key) { return engine::KeyValueStore::get().getInt(key); }
    static bool isInRun() { return !running::controller()->isGamePaused() && !running::controller()->isGameHasEnded(); }
};

}  // namespace vashtel
