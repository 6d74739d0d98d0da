/*
 * Puts a puzzle session on the test stage and takes it down again, so that derived tests can reach
 * its scene, controller and model directly. SetUp builds from the bottom up: sheets, stored
 * progress, texts and font, and last the session, whose scene hangs below the test stage's own.
 * TearDown hides the boxes and lets frames run before it removes the scene and destroys the
 * session. The store stays set until Stage has torn down, so what runs on the way out can still
 * reach it.
 */
#pragma once

#include "engine/files/Files.h"
#include "engine/render/SpriteFrame.h"
#include "muvex/model/events/EventScheduler.h"
#include "muvex/utils/TimerUtils.h"
#include "muvex/utils/persistencehelper.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/utils/stringhelper.h"
#include "quorvel/Main.h"
#include "quorvel/QRVGameplayBootstrap.h"
#include "quorvel/controller/QRVGameplayController.h"
#include "quorvel/model/QRVGameplayModel.h"
#include "quorvel/model/progress/AppSession.h"
#include "quorvel/view/QRVGameplayScene.h"
#include "quorvel/view/boxes/ModalMessageRegistry.h"
#include "tests/Stage.h"

namespace quorvel {

// The puzzle's session on stage, with its pictures, texts and stored progress, but no level yet.
class PuzzleStage : public Stage {
protected:
    // withAssets replaces any assets that the caller's settings name; the other settings pass
    // through unchanged.
    explicit PuzzleStage(engine::Run::Settings settings = {}) : Stage(withAssets(std::move(settings))) {}

    void SetUp() override {
        for (const char* sheet : {"spritesheets/illustrator0", "spritesheets/illustrator1", "spritesheets/block0",
                                  "spritesheets/secondary0", "spritesheets/secondary1", "effects/effects"}) {
            engine::SpriteFrameCache::get().addSheet(std::string(sheet) + ".plist");
        }
        AppSession::instance = engine::autoreleased(new AppSession);
        AppSession::instance->init();
        muvex::persistencehelper::setstore(AppSession::instance);
        muvex::stringhelper::load("en");
        QRVGameplayController::updateFont();

        auto* session = QRVGameplayBootstrap::createSession();
        stage = session->getScene();
        controller = session->getController();
        model = session->getModel();
        scene->addChild(stage);
    }
    void TearDown() override {
        modal::MessageRegistry::getInstance()->hideAll();
        run.frames(60);
        stage->reset();
        stage->removeFromParent();
        QRVGameplayBootstrap::destroySession();
        Stage::TearDown();
        muvex::persistencehelper::setstore(nullptr);
        AppSession::clearSession();
    }

    // Looks by name through the whole test scene, while the search by class below stays within the
    // puzzle's own scene.
    engine::Node* find(const std::string& name) { return muvex::nodehelper::set(scene)->findChild(name, true); }
    template <class Screen>
    Screen* find() {
        return muvex::nodehelper::set(stage)->findchildbyclass<Screen>();
    }
    static bool isShown(const char* message) {
        return modal::MessageRegistry::getInstance()->getDisplayedMessage(message) != nullptr;
    }
    // And waits until what it has set going has come to rest.
    void swipe(const engine::Vec2& from, const engine::Vec2& by, int frames = 10) {
        run.press(from);
        run.frame();
        run.move(from + by, frames);
        run.release();
        wait(1);
    }
    static muvex::persistencehelper* stored(int key) { return muvex::persistencehelper::key(key); }

    common::GameServices services{Main::getServiceSettings()};
    // Borrowed from the session and null until SetUp has run. A derived TearDown must be done with
    // them before it calls this class's.
    QRVGameplayScene* stage = nullptr;
    QRVGameplayController* controller = nullptr;
    QRVGameplayModel* model = nullptr;

private:
    static engine::Run::Settings withAssets(engine::Run::Settings settings) {
        settings.assets = {TEST_ASSETS "/quorvel", TEST_ASSETS "/shared"};
        return settings;
    }
};

}  // namespace quorvel
