/*
 * Brings the game up for a test and gives it short ways to the model, the store and the throws.
 * begin() has to come first, because the accessors read the model that exists only once the game
 * has started. Wins are written straight to the store and count from the next begin().
 */
#pragma once

#include "dranbe/controller/Controller.h"
#include "engine/files/KeyValueStore.h"
#include "pelkin/LoadingScene.h"
#include "pilots/dranbe/Flings.h"
#include "tests/Game.h"

namespace dranbe {

struct SausageGame : GameTest {
    SausageGame() : GameTest("dranbe") {}

    static model::Model* game() { return Mvc::model(); }
    static model::Level* level() { return game()->getLevel(); }
    static std::string levelName() { return level() ? level()->getMetaData().name : "none"; }
    static engine::KeyValueStore& store() { return engine::KeyValueStore::get(); }

    bool settle() {
        run().frames(2);
        return until([] { return Mvc::model() && !pelkin::LoadingScene::isTransitioning(); }, 20);
    }

    // In a level, with its intro gone.
    void begin() {
        ASSERT_TRUE(start() && settle());
        if (level()) flings.dismissIntro();
    }

    // The first begin() is needed for the list of levels, the second to start with the wins in the
    // store. A count of 2 marks the rows with index 0 and 1.
    void beginWithWins(std::size_t count) {
        begin();
        for (const auto& row : game()->getLevels()) {
            if (std::size_t(row.index) < count) store().setBool(row.name, true);
        }
        begin();
    }

    void open(const std::string& name) {
        ASSERT_TRUE(call("level", name));
        if (level()) flings.dismissIntro();
    }

    // The level that is loaded, with its recorded try and, where chance plays a part, others like it.
    bool win() {
        const auto recorded = model::LevelRecorder::loadFromFiles(levelName()).at(0).steps;
        for (int tries = 0; tries < 60 && game()->isPlaying(); ++tries) {
            auto steps = recorded;
            // Worked out from the left this gives 0, -2, 2, -4, 4 and so on, so the recording is
            // tried unchanged first. Steps 0 and 1 are never moved, and each later one stays at
            // least 2 behind the one before it.
            const int later = (tries % 2 == 0 ? 1 : -1) * (tries + 1) / 2 * 2;
            for (std::size_t i = 2; i < steps.size(); ++i) steps[i] = std::max(steps[i - 1] + 2, steps[i] + later);
            flings.play(steps, int(level()->getPin()->getShowStep()));
            run().frames(2);
        }
        return untilShown("levelComplete");
    }

    bool untilFlyingBadge() {
        // The badge can exist while its centre is still outside the view, so finding it is not
        // enough for a tap.
        const auto isThere = [this] {
            const engine::Node* badge = find("flyingBadge");
            return badge && engine::Rect({}, muvex::nodehelper::vs).containsPoint(centreOf(badge));
        };
        return until(isThere, 18);
    }
    // As soon as it is on the screen.
    bool tapFlyingBadge() {
        if (!untilFlyingBadge()) return false;
        tap(centreOf(find("flyingBadge")));
        return true;
    }

    Flings flings{*this};
};

}  // namespace dranbe
