#pragma once

#include "sklenta/model/Model.h"
#include "sklenta/view/MainLayer.h"

#include <map>
#include <optional>

namespace sklenta::controller {

// Gives each car, stretch of road and coin its picture, keeps the pictures in step, and follows the player's car.
// Road and coins get theirs only when a car first comes near.
class Controller : public engine::Ref, public model::Display {
public:
    void init(model::Model* model, view::MainLayer* layer);

    void setGamePaused(bool paused);      // pausing shows the pause screen, which resumes
    engine::Node* createGameOverLayer();  // it leads to the same race again
    void advanceLevel();                  // both choose another race in a pause
    void undoLevel();
    void addB2DebugDrawToView();

    void setCameraCenter(const engine::Vec2& target) override;  // most of the way; call it in every frame
    const engine::Vec2& getCameraCenter() const { return cameraCenter_; }

    void addCharacterToView(model::Character* car) override;
    void fadeOutCharacter(model::Character* car) override;
    void removeCharacterFromView(model::Character* car) override;
    void setBreaking(model::Character* car, bool braking) override;  // the skid mark
    muvex::Cancellable* startStreak(const model::Character* car);    // hold the handle, and cancel it to end the mark
    void driveOff(model::Character* car) override;
    void bump(const engine::Vec2& at) override;
    void cutBend(const engine::Vec2& mark) override;
    void setCharacterTilted(const model::Character* car, int direction, float angle, float seconds, bool force);

    void addPolygonToView(model::Polygon* polygon) override;
    void setPolygonActive(model::Polygon* polygon, bool active) override;
    void removePolygonFromView(model::Polygon* polygon) override;

    void addCollectibleToView(model::Collectible* coin) override;
    void setCollectibleActive(model::Collectible* coin, bool active) override;
    void takeCollectible(model::Collectible* coin) override;
    void removeCollectibleFromView(model::Collectible* coin) override;

    void startCountdown() override { result_.reset(); }
    void finishRace(model::Character* car, bool first) override;

    void addPathText(model::Level* level, const std::string& text) override;
    void addBouncePathText(model::Level* level, const std::string& text) override;
    void addFinishLine(model::Level* level) override;

    // What shows each of them; null when nothing does yet, or any more.
    view::CarSprite* getControllerCharacter(const model::Character* car) const;
    engine::Node* getControllerPolygon(const model::Polygon* polygon) const;
    engine::Node* getControllerCollectible(const model::Collectible* coin) const;

private:
    struct Result {
        bool won;
        float age = 0;  // seconds
    };

    void followPlayer(float dt);
    static engine::ColorRgb markColor(const model::Character* car);  // on the road below it
    void showHint(model::Hint hint);
    void goOn();  // asked by a tap
    void endRun();

    model::Model* model_ = nullptr;
    view::MainLayer* layer_ = nullptr;
    engine::Vec2 cameraCenter_;
    std::map<const model::Character*, engine::RefPtr<view::CarSprite>> cars_;
    std::map<const model::Character*, engine::RefPtr<muvex::Cancellable>> braking_;
    std::map<const model::Polygon*, engine::RefPtr<engine::Node>> polygons_;
    std::map<const model::Collectible*, engine::RefPtr<engine::Node>> coins_;
    std::optional<Result> result_;  // from the finish line to the next countdown
    model::Hint hint_ = model::Hint::None;
    common::PendingCalls resuming_;  // between the pause screen and play
};

}  // namespace sklenta::controller
