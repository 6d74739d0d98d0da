/*
 * Starts the game before each test and reaches the racer step by step: session, level, field,
 * player. The accessors look things up at each call, so they follow a change of race. A race is
 * built from files, so write has to come before beginRace.
 */
#pragma once

#include "dreskel/DRKGameplaySession.h"
#include "dreskel/controller/DRKGameplayController.h"
#include "dreskel/model/level/DRKGameLevel.h"
#include "engine/app/Director.h"
#include "engine/files/Files.h"
#include "engine/scene/Label.h"
#include "muvex/utils/render/nodehelper.h"
#include "tests/Game.h"

namespace dreskel {

// The game at its menu.
class IslandRace : public GameTest {
protected:
    using Vec2 = engine::Vec2;
    using GameTest::tap;

    IslandRace() : GameTest("dreskel") {}
    void SetUp() override { ASSERT_TRUE(start()); }

    static DRKGameplaySession* session() { return DRKGameplaySession::getInstance(); }
    static DRKGameplayController* controller() { return session()->getController(); }
    static DRKGameLevel* level() { return session()->getLevel(); }
    static EntityManager* field() { return level()->getEntityManager(); }
    static dreskel::Player* racer() { return field()->getPlayer(); }

    // In place of the game's own file of that name.
    static void write(const std::string& file, const std::string& text) { engine::Files::get().writeText(file, text); }

    // Waits for the transition to appear before waiting for it to go; without the first wait the
    // second could succeed before the wipe has begun.
    void awaitWipe() {
        ASSERT_TRUE(untilShown("transition"));
        ASSERT_TRUE(untilUncovered());
    }
    void beginRace() {
        ASSERT_TRUE(tap("menu/fb"));
        awaitWipe();
        seconds(0.5f);
    }

    // The callback returns true to keep the walk going, so further nodes of the same name are
    // counted too.
    static int countOf(const std::string& name) {
        int count = 0;
        muvex::nodehelper::enumerateChildren(engine::Director::get().getRunningScene(), [&](engine::Node* node) {
            count += node->getName() == name;
            return true;
        });
        return count;
    }
};

}  // namespace dreskel
