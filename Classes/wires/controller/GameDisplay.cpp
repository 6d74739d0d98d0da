#include "wires/controller/GameDisplay.h"

#include "wires/Session.h"
#include "wires/model/Running.h"

namespace wires {

namespace {

Session& running() { return *Session::getInstance(); }

struct GameDisplay : Display {
    void startGameSession(LevelType type) override { running().getController()->startGameSession(type); }
    void incrementScore(int points) override { running().getController()->incrementScore(points); }
    void showGameOver(bool timeout) override { running().getController()->showGameOver(timeout); }

    muvex::GameplayScene* scene() override { return running().getScene(); }
    muvex::WorldViewLayer* worldLayer() override { return running().getView()->getWorldLayer(); }
    engine::Node* overlayLayer() override { return running().getView()->getLayer(muvex::viewlayer::plain); }
    muvex::MultiParallaxViewLayer* background() override { return running().getView()->getBackground(); }
    void showLevelType(LevelType type) override { running().getView()->setLevelType(type); }
    int theme() override { return running().getView()->getTheme(); }

    void followPath(muvex::Path* path) override { running().getCamera()->setPath(path); }
    void setCameraOffset(const engine::Vec2& offset) override { running().getCamera()->setPositionOffset(offset); }

    common::modal::NotificationRequest* showBanner(const std::string& kind, float seconds,
                                                   const std::string& message) override {
        return running().getScene()->getBanners().show(kind, seconds, message);
    }

    void showChallengeBanner(const std::string& message, int color) override {
        running().getScene()->getBanners().showChallenge(message, color);
    }
};

}  // namespace

const Settings& settings() { return running().getSettings(); }
GameplayModel& model() { return *running().getModel(); }
muvex::CollisionWorld& physicsWorld() { return *running().getCollisionWorld(); }
muvex::MainGameLoop& mainLoop() { return *running().getLoop(); }
Display& display() { return model().getDisplay(); }

std::unique_ptr<Display> createDisplay() { return std::make_unique<GameDisplay>(); }

}  // namespace wires
