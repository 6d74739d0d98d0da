#pragma once

#include "common/view/PressingHand.h"
#include "common/view/WorldLayer.h"
#include "common/view/effects/EffectManager.h"
#include "engine/scene/Layer.h"
#include "sklenta/view/Bursts.h"
#include "sklenta/view/CarSprite.h"
#include "sklenta/view/screens/PauseScreen.h"

namespace sklenta::view {

// The picture of the race: plain ground, the flat road and the solid cars under two tilted cameras, and boxes above.
// The cameras never move; the two worlds slide under them together.
class MainLayer : public engine::Layer {
public:
    bool init() override;  // adds cameras, ground and the interface's node to the running scene

    void lookAt(const engine::Vec2& point);  // it shows in the middle of the screen
    void refreshBackground(bool animated);
    void showMenu() {}  // the race needs none
    void showPause(const PauseScreen::Levels& levels, std::function<void()> onTouch);

    engine::Node* getRoadNode() const { return flatWorld_; }
    engine::Node* getUiNode() const { return ui_; }
    common::EffectManager* getEffectManager() const { return effects_; }

    engine::Node* createPolygonNode(const std::vector<engine::Vec2>& points, bool excrusion,
                                    const engine::ColorRgb& color);
    void removePolygonNode(engine::Node* polygon) { polygon->removeFromParent(); }
    engine::Node* createCollectibleNode();
    void removeCollectibleNode(engine::Node* coin);
    CarSprite* createCharacterSprite(bool players);
    void removeCharacterSprite(engine::Node* car) { car->removeFromParent(); }

    // Requests add up, for each car.
    void startStreak(CarSprite* car, const engine::ColorRgb& color) { car->startStreak(color); }
    void stopStreak(CarSprite* car) { car->stopStreak(); }
    void removeStreak(CarSprite*) {}  // marks stay on the road as long as their car

    void burst(const Burst& burst, const engine::Vec2& at);  // on the road
    void showScore(int score, const engine::Vec2& at);       // and there, for a moment

    // The hand that shows when to hold a finger down.
    engine::Node* createHint();
    bool destroyHint();  // whether there was one
    void setHintActive(bool active);
    bool hasHint() const { return bool(finger_); }

private:
    engine::RefPtr<common::PressingHand> finger_;  // of the hint
    engine::RefPtr<engine::Node> background_;
    engine::RefPtr<engine::Node> flatWorld_;
    engine::RefPtr<engine::Node> solidWorld_;
    engine::RefPtr<engine::Node> ui_;
    engine::RefPtr<common::EffectManager> effects_;
};

}  // namespace sklenta::view
