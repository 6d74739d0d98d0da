#pragma once

#include "common/app/PendingCalls.h"
#include "common/services/ADListener.h"
#include "dranbe/model/Boost.h"
#include "dranbe/model/LevelMetaData.h"
#include "dranbe/model/LevelState.h"
#include "dranbe/model/physics/Physics.h"
#include "muvex/model/collision/CollisionWorld.h"
#include "muvex/model/core/loop/MainGameLoop.h"

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

namespace dranbe::model {

class Display;
class Level;
enum class LevelStatus;

// The game: which levels there are and which of them are won, the one that is played with its physics world, and the
// player's boosts.
class Model : public engine::Ref {
public:
    static Model* current();  // the running game's

    static constexpr float OUTLINE_TOLERANCE = 0.05f;  // units of a picture

    Model();
    ~Model() override;
    void init(Display* display);
    Display* getDisplay() const { return display_; }
    void createPluginListeners();  // once: from then on advertisements are kept ready

    // --- Levels ---
    const std::vector<LevelMetaData>& getLevels() const { return levels_; }
    const std::vector<LevelMetaData>& getBossLevels() const { return bossLevels_; }
    const LevelMetaData& getLevelMetaData(int index) const;                // the nearest
    const LevelMetaData* getLevelMetaData(const std::string& name) const;  // null when neither list has it
    const std::string& getLevelName(int index) const;                      // the first when there is no such
    static LevelState getLevelState(const std::string& name, const std::vector<LevelMetaData>& table);
    LevelState getLevelState() const { return getLevelState(loadedLevelName_, levels_); }
    LevelState getBossLevelState() const;

    // Where no level is left, or its files are broken, these show the level cards.
    void createWorld();  // at the start
    void loadLatestLevel(const LevelState& state);
    void loadNextLevel(std::optional<LevelState> state);
    void loadLevel(const LevelMetaData& meta, std::optional<LevelState> state = {});

    Level* getLevel() const { return level_; }
    bool isLevelLoaded() const { return level_; }
    LevelStatus getLevelStatus() const;  // unloaded without one
    bool isPlaying() const;
    bool canUnloadLevel() const;
    void cancelLevel();  // it can't be won any more
    void unloadLevel();
    void keepWin();         // stores it, with the hit
    void advanceLevel();    // what follows from it, with the completion screen
    void destroyWorld() {}  // nothing outlasts a level

    // --- Physics ---
    void createCollisionWorld(float pointsPerMetre);
    void destryCollisionWorld();
    void setGamePaused(bool paused);
    muvex::CollisionWorld* getCollisionWorld() const { return world_; }
    const common::ContactFilter& getContactFilter() const { return b2::FILTER; }
    common::ContactListener* getContactListener() const { return contactListener_; }
    muvex::MainGameLoop* getLoop() const { return loop_; }
    const std::vector<Vec2>& getOutline(const std::string& image);  // traced once for all tries at a level
    void schedule(engine::Ref* owner, std::function<void()> function, float seconds);

    // --- The player ---
    Boost* getBoost(BoostType type) const { return boosts_[static_cast<int>(type)]; }
    const RefVector<Boost>& getBoosts() const { return boosts_; }
    bool isDoubleSausageEnabled() const { return doubleEnabled_; }
    bool isDoubleSausageActive() const { return doubleActive_; }
    bool setDoubleSausageEnabled(bool enabled);  // whether that is news
    bool setDoubleSausageActive(bool active);
    void setUserLikesGame(bool likes);  // a no stays a no
    bool doesUserLikeGame() const;
    bool doesUserNotLikeGame() const;
    int getFirstLoadedLevelIndex() const { return firstLoadedLevelIndex_; }  // of this run; -1 before

private:
    void restoreLoadedLevelName();
    void recordLoadLevelAnalytics(const LevelMetaData& meta);
    void forgetPicturesOfOtherLevels(const std::string& name);
    void refreshNextBadgeLevelIndex();
    void tryShowFlyingBossBadge();

    Display* display_ = nullptr;
    std::vector<LevelMetaData> levels_;
    std::vector<LevelMetaData> bossLevels_;
    std::string loadedLevelName_;  // the latest of the main list
    int firstLoadedLevelIndex_ = -1;
    int nextBadgeLevelIndex_ = 0;
    std::int64_t nextBadgeTimeMillis_ = 0;

    RefVector<Boost> boosts_;
    bool doubleEnabled_ = false;
    bool doubleActive_ = false;

    RefPtr<muvex::MainGameLoop> loop_;
    RefPtr<muvex::CollisionWorld> world_;
    RefPtr<common::ContactListener> contactListener_;
    RefPtr<Level> level_;
    std::string picturedLevel_;  // whose pictures and outlines are loaded
    std::map<std::string, std::vector<Vec2>> outlines_;

    std::optional<common::ADListener> adListener_;
    common::PendingCalls scheduled_;
};

}  // namespace dranbe::model
