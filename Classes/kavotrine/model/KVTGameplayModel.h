#pragma once

#include "common/view/notifications/NotificationRequest.h"
#include "kavotrine/model/birds/PlayerBird.h"
#include "wires/model/GameplayModel.h"

namespace kavotrine {

// Runs in one of the open worlds, drawn by chance. A beginner gets a lesson on a banner, and is caught in a bubble
// when they fall too fast.
class KVTGameplayModel : public wires::GameplayModel {
public:
    void setDisplay(std::unique_ptr<Display> display) { display_ = std::move(display); }  // before the bootstrap
    Display& getDisplay() const { return *display_; }

    PlayerBird* getPlayer() const { return static_cast<PlayerBird*>(GameplayModel::getPlayer()); }
    wires::BirdSkeleton* createGhostFigure() override;

    void resetStream() override;
    void onIncrementScore(int score) override;
    void onGameOver(int score) override;
    void shutDown() override;

protected:
    wires::PlayerBird* makePlayer() override;
    wires::Wire* makeWire() override;
    wires::WireBird* makeWireBird() override;

    void onRunStarted() override { getPlayer()->hop(); }
    void onSteered(float stepSeconds) override;
    void update(float dt) override;

private:
    void beginLesson();
    void endLesson();

    std::unique_ptr<Display> display_;
    engine::RefPtr<common::modal::NotificationRequest> lesson_;  // also after its banner has been tapped away
};

}  // namespace kavotrine
