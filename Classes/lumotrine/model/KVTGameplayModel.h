#pragma once

#include "common/view/notifications/NotificationRequest.h"
#include "lumotrine/model/Display.h"
#include "lumotrine/model/ball/PlayerBird.h"
#include "lumotrine/model/ball/Roll.h"
#include "lumotrine/model/hoop/NetPattern.h"
#include "lumotrine/model/levels/Lesson.h"
#include "lumotrine/model/levels/LevelStateTracker.h"
#include "wires/model/GameplayModel.h"

namespace lumotrine {

class Wire;
class WireNet;

// Runs with a goal. It scores the dunks, drains the energy between them, and keeps the ball's skins.
class KVTGameplayModel : public wires::GameplayModel {
public:
    void setDisplay(std::unique_ptr<Display> display) { display_ = std::move(display); }  // before the first run
    Display& getDisplay() const { return *display_; }
    void bootstrap() override;
    void shutDown() override;

    PlayerBird* getPlayer() const { return static_cast<PlayerBird*>(GameplayModel::getPlayer()); }
    const NetPattern& getNetPattern() const { return netPattern_; }
    wires::BirdSkeleton* createGhostFigure() override;

    // --- A run ---
    void resetStream() override;
    void setLevelType(wires::LevelType type) { levelType_ = type; }  // of the runs to come
    const LevelStateTracker& getLevelStateTracker() const { return tracker_; }
    const Wire* getNextWire() const;           // with a hoop still to be dunked; null when there is none
    Roll foreseeRoll(const Wire& wire) const;  // on which the ball has yet to come down
    void onDunk(WireNet* hoop);
    void onGameOver(int score) override;
    void setSlowMo(bool on) { setPace(on ? SLOW : 1); }
    float getPace() const { return pace_; }  // of the ball's time; 1 in plain play
    void startGently();                      // who comes back from a pause needs a moment

    // --- Skins ---
    PlayerSkin* createPlayerSkin(int index) const;  // below 0: the current one
    int getCurrentSkinIndex() const { return currentSkin_; }
    int getMaxUnlockedSkinIndex() const { return maxUnlockedSkin_; }
    void setCurrentSkin(int index);  // from the next run on; it opens those before it, too
    void tryUnlockSkin(int index);   // the first time it is put on and announced
    void showNewSkinNotification(const PlayerSkin* skin);

protected:
    wires::PlayerBird* makePlayer() override;
    wires::Wire* makeWire() override;
    wires::WireBird* makeWireBird() override;
    void registerOwnCollisionTypes(muvex::CollisionWorld& world) override;
    void steerPlayer(const engine::Vec2& normal) override;
    void onSteered(float stepSeconds) override;
    void onRunStarted() override;
    void update(float dt) override;

private:
    static constexpr float SLOW = 0.25f;

    const Wire* getWireAbove(const Wire& wire) const;  // null above the first
    void resetLevel();
    void announceLevel();
    void cancelGoalBanner();
    int drawBombs(const Wire& wire) const;
    void seatBombs();
    void heatBall(int streak);
    void teach(const RopeAhead& rope);
    float choosePace(const RopeAhead& rope, float dt);
    void setPace(float pace);

    std::unique_ptr<Display> display_;
    NetPattern netPattern_;
    wires::LevelType levelType_ = wires::LevelType::SunnySky;
    LevelStateTracker tracker_;
    std::optional<Lesson> lesson_;  // during a run
    bool isCoached_ = false;        // now is the time for a tap
    float pace_ = 1;
    float gentleSeconds_ = 0;  // that are left of a gentle start
    int hopsBefore_ = 0;       // when the ball last stood still
    engine::RefPtr<common::modal::NotificationRequest> goalBanner_;
    int currentSkin_ = 0;
    int maxUnlockedSkin_ = 0;
};

}  // namespace lumotrine
