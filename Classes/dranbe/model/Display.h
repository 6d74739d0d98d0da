#pragma once

#include "dranbe/model/Boost.h"
#include "dranbe/model/LevelMetaData.h"
#include "dranbe/model/LevelState.h"

#include <functional>
#include <optional>
#include <string>

namespace dranbe::model {

class Obstacle;
class Sausage;
class SausagePin;
class SausageSurface;

// All that the model and its levels ask of the screen. Nothing else in model/ reaches upward.
class Display : public engine::Ref {
public:
    virtual Node* getMainLayer() = 0;
    virtual Node* getWorldNode() = 0;
    virtual Node* getBackground() = 0;
    virtual bool isDarkMode() const = 0;

    // --- What shows the things of a level ---
    virtual void addSausagePinToView(SausagePin* pin, bool forceLongHand) = 0;
    virtual void removeSausagePinFromView() = 0;
    virtual Node* getSausagePinNode() = 0;
    virtual void addSausageSurfaceToView(SausageSurface* surface) = 0;
    virtual void removeSausageSurfaceFromView() = 0;
    virtual Node* getSausageSurfaceNode() = 0;
    virtual void addSausageToView(Sausage* sausage) = 0;
    virtual void removeSausageFromView(Sausage* sausage, bool animated) = 0;
    virtual Node* getSausageContainerNode(Sausage* sausage) = 0;
    virtual void setSausageNodeZOrder(Sausage* sausage, int z) = 0;
    virtual void addObstacleToView(Obstacle* obstacle, Node* node = nullptr) = 0;  // null: its picture
    virtual void removeObstacleFromView(Obstacle* obstacle) = 0;
    virtual Node* getObstacleNode(Obstacle* obstacle) = 0;

    // --- Effects ---
    virtual void createSausageSurfacePuffEffect() = 0;
    virtual void showPinchEffect(Sausage* sausage) = 0;
    virtual void setSausageOnFire(Sausage* sausage) = 0;
    virtual void freezeSausage(Sausage* sausage) = 0;  // for two seconds
    // They pop up and are gone after three seconds. The caller places them.
    virtual Node* createSpeechBubbleWithImage(const std::string& path) = 0;
    virtual Node* createSpeechBubbleWithText(const std::string& text) = 0;
    virtual void setCameraCenter(const Vec2& target) = 0;  // a step towards it

    // --- Buttons, screens and messages ---
    virtual void createPauseButton(int color) = 0;
    virtual void destroyPauseButton() = 0;
    virtual void createBoostButton(BoostType type, const Vec2& offset) = 0;
    virtual void destroyBoostButton() = 0;
    virtual void resetSausage() = 0;  // gives up the one that was let go
    virtual void showLevelIntro(const LevelMetaData& meta, bool animated, std::function<void()> onHidden) = 0;
    virtual void showImprovedLevelComplete(const std::optional<LevelState>& state, const Rect& cameraRect,
                                           std::function<void()> onContinue) = 0;
    virtual void showPause(const LevelState& state, const LevelState& bossState) = 0;
    virtual void createFlyngBossBadge(int bossIndex) = 0;
    virtual void createBoostAwardScene(BoostType type) = 0;
    virtual void createDoYouLikeScene() = 0;
    virtual void createReviewScene() = 0;
    virtual void showAchievement(const std::string& textKey, float seconds) = 0;
    virtual void cancelNotification() = 0;
    virtual void delayAds() = 0;
};

Display* display();  // which the running model was handed

}  // namespace dranbe::model
