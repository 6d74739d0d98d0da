#pragma once

#include "engine/math/Color.h"
#include "engine/math/Vec2.h"
#include "wires/model/LevelType.h"

#include <string>

namespace common::modal {
class NotificationRequest;
}
namespace engine {
class Node;
}
namespace muvex {
class CollisionWorld;
class GameplayScene;
class MainGameLoop;
class MultiParallaxViewLayer;
class Path;
class WorldViewLayer;
}  // namespace muvex

namespace wires {

class GameplayModel;
struct Settings;

// Of the running session.
const Settings& settings();
GameplayModel& model();
muvex::CollisionWorld& physicsWorld();
muvex::MainGameLoop& mainLoop();

// All that the model asks of the view and the controller.
namespace upward {

void startGameSession(LevelType type);
void incrementScore(int points);
void showGameOver(bool timeout = false);

muvex::GameplayScene* scene();  // takes the touch listeners
muvex::WorldViewLayer* worldLayer();
engine::Node* overlayLayer();
muvex::MultiParallaxViewLayer* background();  // null before the first level type is shown
void showLevelType(LevelType type);
int theme();  // 0 or 1, by the sky

void followPath(muvex::Path* path);
void setCameraOffset(const engine::Vec2& offset);

// Without seconds a banner stays until it is tapped or cancelled.
common::modal::NotificationRequest* showBanner(const std::string& kind, float seconds, const std::string& message);
void showChallengeBanner(const std::string& message, int color);  // 0xRRGGBB

}  // namespace upward

}  // namespace wires
