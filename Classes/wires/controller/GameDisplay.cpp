/*
 * Gives the model's side a way to reach the controller, the scene, the view and the camera without
 * knowing them. GameDisplay implements the abstract Display by forwarding each call to the current
 * session, and the functions of `running` give out that session's settings, model, physics world
 * and loop. The controller puts a GameDisplay into the model when it is equipped.
 */
#include "wires/controller/GameDisplay.h"

#include "wires/Session.h"
#include "wires/model/Running.h"

namespace wires {

namespace {

// Looked up anew at each call, so nothing here outlives a session. There must be one, as the
// pointer is followed unchecked.
Session& session() { return *Session::getInstance(); }

// Holds no state of its own.
struct GameDisplay : Display {
    // These three go through the controller, which ignores points and a game over that come when
    // no run is being played.
    void startGameSession(LevelType type) override { session().getController()->startGameSession(type); }
    void incrementScore(int points) override { session().getController()->incrementScore(points); }
    void showGameOver(bool timeout) override { session().getController()->showGameOver(timeout); }

    muvex::GameplayScene* scene() override { return session().getScene(); }
    muvex::WorldViewLayer* worldLayer() override { return session().getView()->getWorldLayer(); }
    engine::Node* overlayLayer() override { return session().getView()->getLayer(muvex::viewlayer::PLAIN); }
    muvex::MultiParallaxViewLayer* background() override { return session().getView()->getBackground(); }
    void showLevelType(LevelType type) override { session().getView()->setLevelType(type); }
    int theme() override { return session().getView()->getTheme(); }

    void followPath(muvex::Path* path) override { session().getCamera()->setPath(path); }
    void setCameraOffset(const engine::Vec2& offset) override { session().getCamera()->setPositionOffset(offset); }

    common::modal::NotificationRequest* showBanner(const std::string& kind, float seconds,
                                                   const std::string& message) override {
        return session().getScene()->getBanners().show(kind, seconds, message);
    }

    void showChallengeBanner(const std::string& message, int color) override {
        session().getScene()->getBanners().showChallenge(message, color);
    }
};

}  // namespace

const Settings& running::settings() { return session().getSettings(); }
GameplayModel& running::model() { return *session().getModel(); }
muvex::CollisionWorld& running::physicsWorld() { return *session().getCollisionWorld(); }
muvex::MainGameLoop& running::mainLoop() { return *session().getLoop(); }
// Goes by way of the model, so it works only once the controller has been equipped.
Display& display() { return running::model().getDisplay(); }

std::unique_ptr<Display> createDisplay() { return std::make_unique<GameDisplay>(); }

}  // namespace wires
