/*
 * Gives a test a complete session of play on a stage. Before each test begin() builds the session
 * from its parts, starts it, puts its scene on the stage and runs one frame; afterwards end()
 * takes the scene off and lets the session go. The scheduler is there the whole time.
 */
#pragma once

#include "muvex/controller/GameplayController.h"
#include "muvex/model/actions/GameActionManager.h"
#include "muvex/model/collision/CollisionWorld.h"
#include "muvex/model/core/loop/MainGameLoop.h"
#include "muvex/model/events/EventScheduler.h"
#include "muvex/model/state/GameLevel.h"
#include "muvex/model/state/GameplayBootstrap.h"
#include "muvex/model/state/GameplayModel.h"
#include "muvex/model/state/GameplaySession.h"
#include "muvex/model/state/GameplayStateManager.h"
#include "muvex/view/GameplayCamera.h"
#include "muvex/view/GameplayScene.h"
#include "muvex/view/GameplayView.h"
#include "tests/Stage.h"

// A session of play on the stage, as a game's bootstrap makes it.
class Play : public Stage {
protected:
    void SetUp() override { begin(); }
    void TearDown() override {
        // The session leaves before the stage beneath it is taken down.
        end();
        Stage::TearDown();
    }

    struct Model : muvex::GameplayModel {
        // No level content: tests add what they need.
        void bootstrap() override {}
    };

    void begin() {
        using muvex::autoreleased;
        auto* stage = autoreleased(new muvex::GameplayScene);
        session = autoreleased(new muvex::GameplaySession(
            autoreleased(new muvex::GameLevel), autoreleased(new muvex::MainGameLoop), stage,
            autoreleased(new muvex::GameplayController), autoreleased(new Model), autoreleased(new muvex::GameplayView),
            autoreleased(new muvex::GameplayCamera), autoreleased(new muvex::CollisionWorld),
            autoreleased(new muvex::GameplayStateManager), autoreleased(new muvex::GameActionManager)));
        muvex::GameplayBootstrap::start(session);
        scene->addChild(stage);
        run.frame();
    }
    void end() {
        // The scene is reached through the session, so it goes first. The check lets end() be
        // called again without harm.
        if (session) session->getScene()->removeFromParent();
        session.reset();
    }

    // Declared before the session, so it is made first and destroyed last.
    muvex::EventScheduler scheduler;
    muvex::AtomicRef<muvex::GameplaySession*> session;
};
