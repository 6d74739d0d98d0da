/*
 * Plain functions that lead from the model's side up to the parts of the current session. Some
 * give out the session's own objects, while those in `upward` pass a request on to the controller,
 * scene, view or camera. Nothing is stored here, so each call finds the session of that moment.
 */
#include "wires/model/Upward.h"

#include "wires/Session.h"

namespace wires {

namespace {

// Follows the pointer unchecked: none of these functions may be called before a session exists or
// after it has ended.
Session& running() { return *Session::getInstance(); }

}  // namespace

// The references from these four are good only as long as the session, so they shouldn't be kept
// beyond it.
const Settings& settings() { return running().getSettings(); }
GameplayModel& model() { return *running().getModel(); }
muvex::CollisionWorld& physicsWorld() { return *running().getCollisionWorld(); }
muvex::MainGameLoop& mainLoop() { return *running().getLoop(); }

namespace upward {

void startGameSession(LevelType type) { running().getController()->startGameSession(type); }
// The controller decides whether it counts: points are added only during play, and so is a game
// over accepted.
void incrementScore(int points) { running().getController()->incrementScore(points); }
void showGameOver(bool timeout) { running().getController()->showGameOver(timeout); }

muvex::GameplayScene* scene() { return running().getScene(); }
muvex::WorldViewLayer* worldLayer() { return running().getView()->getWorldLayer(); }
engine::Node* overlayLayer() { return running().getView()->getLayer(muvex::viewlayer::plain); }
muvex::MultiParallaxViewLayer* background() { return running().getView()->getBackground(); }
void showLevelType(LevelType type) { running().getView()->setLevelType(type); }
int theme() { return running().getView()->getTheme(); }

void followPath(muvex::Path* path) { running().getCamera()->setPath(path); }
void setCameraOffset(const engine::Vec2& offset) { running().getCamera()->setPositionOffset(offset); }

common::modal::NotificationRequest* showBanner(const std::string& kind, float seconds, const std::string& message) {
    // The caller gets the banner's request back, unlike with the challenge banner below.
    return running().getScene()->getBanners().show(kind, seconds, message);
}

void showChallengeBanner(const std::string& message, int color) {
    running().getScene()->getBanners().showChallenge(message, color);
}

}  // namespace upward

}  // namespace wires
