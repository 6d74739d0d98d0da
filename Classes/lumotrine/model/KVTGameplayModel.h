#pragma once

#include "common/view/notifications/NotificationRequest.h"
#include "lumotrine/model/Display.h"
#include "lumotrine/model/ball/PlayerBird.h"
#include "lumotrine/model/hoop/NetPattern.h"
#include "lumotrine/model/levels/LevelStateTracker.h"
#include "wires/model/GameplayModel.h"

namespace lumotrine {

class WireNet;

// Runs with a goal. It scores the dunks, drains the energy between them, and keeps the ball's skins.
class KVTGameplayModel : public wires::GameplayModel {
public:
    void setDisplay(std::unique_ptr<Display> display) { display_ = std::move(display); }  // before the bootstrap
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
    void onDunk(WireNet* hoop);
    void onGameOver(int score) override;
    void abandonRun() override;
    void setSlowMo(bool on);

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

private:
    void resetLevel();
    void announceLevel();
    void cancelBanners();
    void heatBall(int streak);

    std::unique_ptr<Display> display_;
    NetPattern netPattern_;
    wires::LevelType levelType_ = wires::LevelType::SunnySky;
    LevelStateTracker tracker_;
    // What the present run began with; they may still wait for their turn.
    engine::RefPtr<common::modal::NotificationRequest> levelBanner_;
    engine::RefPtr<common::modal::NotificationRequest> goalBanner_;
    int currentSkin_ = 0;
    int maxUnlockedSkin_ = 0;
};

}  // namespace lumotrine
