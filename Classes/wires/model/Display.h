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
class GameplayScene;
class MultiParallaxViewLayer;
class Path;
class WorldViewLayer;
}  // namespace muvex

namespace wires {

// All that the model asks of the view and the controller.
class Display {
public:
    virtual ~Display() = default;

    virtual void startGameSession(LevelType type) = 0;
    virtual void incrementScore(int points) = 0;
    virtual void showGameOver(bool timeout = false) = 0;

    virtual muvex::GameplayScene* scene() = 0;  // takes the touch listeners
    virtual muvex::WorldViewLayer* worldLayer() = 0;
    virtual engine::Node* overlayLayer() = 0;
    virtual muvex::MultiParallaxViewLayer* background() = 0;  // null before the first level type is shown
    virtual void showLevelType(LevelType type) = 0;
    virtual int theme() = 0;  // 0 or 1, by the sky

    virtual void followPath(muvex::Path* path) = 0;
    virtual void setCameraOffset(const engine::Vec2& offset) = 0;

    // Without seconds a banner stays until it is tapped or cancelled.
    virtual common::modal::NotificationRequest* showBanner(const std::string& kind, float seconds,
                                                           const std::string& message) = 0;
    virtual void showChallengeBanner(const std::string& message, int color) = 0;  // 0xRRGGBB
};

Display& display();  // which the running model was handed

}  // namespace wires
