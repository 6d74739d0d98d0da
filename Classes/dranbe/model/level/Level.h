#pragma once

#include "common/app/PendingCalls.h"
#include "dranbe/model/Boost.h"
#include "dranbe/model/LevelMetaData.h"
#include "dranbe/model/LevelState.h"
#include "dranbe/model/level/Hint.h"
#include "dranbe/model/level/LevelHelper.h"
#include "dranbe/model/level/LevelParser.h"
#include "dranbe/model/obstacles/Obstacle.h"
#include "dranbe/model/obstacles/SausageSpike.h"
#include "dranbe/model/sausage/Sausage.h"
#include "dranbe/model/sausage/SausagePin.h"
#include "dranbe/model/sausage/SausageSurface.h"
#include "engine/input/InputListener.h"
#include "muvex/model/core/vars/Cancellable.h"

#include <functional>
#include <map>
#include <optional>
#include <string>

namespace dranbe::model {

enum class LevelStatus { Made, Playing, Unloaded, Completed, Cancelled };

// One level: it builds what its file describes, brings sausage after sausage, and is won when one sticks on a spike.
// A level that has a story of its own overrides the hooks.
class Level : public engine::Ref {
public:
    static int EVENT_LEVEL_STATUS_CHANGED;

    static constexpr int defaultBgColor = 0xFFFFFF;
    static constexpr int defaultHintColor = 0x535353;
    static constexpr int defaultDarkHintColor = 0xEFEFEF;
    static constexpr int defaultButtonsColor = 0xDDDDDD;
    static constexpr int defaultDarkButtonsColor = 0xDDDDDD;

    // False, with one error line and nothing built, when its file or one of its pictures is broken.
    bool load(const LevelMetaData& meta, const std::optional<LevelState>& state);
    void destroy();

    const LevelMetaData& getMetaData() const { return metaData; }
    const std::optional<LevelState>& getLevelState() const { return levelState; }
    LevelStatus getStatus() const { return status_; }
    bool setStatus(LevelStatus status);  // a cancelled level can only be unloaded
    void cancel() { setStatus(LevelStatus::Cancelled); }
    bool isCancelled() const { return status_ == LevelStatus::Cancelled; }
    bool isIntroVisible() const { return introVisible_; }
    void completeLevel(bool advance);  // once

    SausagePin* getPin() const { return pin; }
    const RefVector<SausageSpike>& getSpikes() const { return spikes; }
    void spawnSausage();
    void releaseSausage() { pin->releaseSausage(); }
    bool isReleasedSausageStuck() const;
    void setAllowDoubleLinked(bool allow) { pin->setAllowDoubleLinked(allow); }

    virtual bool canActivateBoost(BoostType type) const;
    bool activateBoost(BoostType type);
    bool isBoostActive() const { return boostActive_; }
    bool didBoostHelpSolveLevel() const { return boostHelped_; }
    BoostType getBoostType() const { return boostType_; }
    void showSnowEffect();

    // Both end with the level, so they may capture its things.
    void runLater(float seconds, std::function<void()> function) {
        later_.schedule(this, std::move(function), seconds);
    }
    void addLevelCancallable(muvex::Cancellable* cancellable) { cancellables_.pushBack(cancellable); }

    Obstacle* createObstacle(const parser::Obstacle& parsed);
    static constexpr int getZOrderOffset() { return 50; }  // added to the z-orders of the file

    LevelHelper levelHelper;

protected:
    // --- Hooks ---
    virtual void handleLevelLoaded() {}  // obstacles and spikes are there; settings are read afterwards
    virtual void handleLevelUiCreated() {}
    virtual void handleIntroHidden() {}
    virtual void handleSausageSpawn() {}
    virtual void handleFirstSausageDrop() {}
    virtual void handleSausageAttachedToSpike() {}
    virtual void handleLevelComplete() {}
    virtual void handleSausagePinched() {}
    virtual void handleLevelUnloaded() {}

    virtual void doActivateMagnetBoost();
    virtual void doActivateFreezeBoost();
    virtual void doActivateBubbleBoost();

    // --- Settings ---
    void setBgColor(int color) { bgColor = color; }
    void setHintColor(int color) { hintColor = color; }
    void setButtonsColor(int color) { buttonsColor = color; }
    void setKeepHintShown(bool keep) { keepHintShown_ = keep; }
    void setShowHint(bool show) { showHint_ = show; }
    void setForceSpikeFeedback(bool force) { forceSpikeFeedback_ = force; }
    void setAutoSpawnFirstSausage(bool spawn) { autoSpawnFirstSausage_ = spawn; }
    void setForceUseLongHand(bool force) { forceUseLongHand_ = force; }
    void setRequireAllSpikesToCompleteLevel(bool require) { requireAllSpikes_ = require; }
    void setAllowShowIntro(bool allow) { allowShowIntro_ = allow; }
    void setAllowCompleteLevel(bool allow) { allowCompleteLevel_ = allow; }
    void setAllowBoost(bool allow) { allowBoost_ = allow; }
    void setAllowFreezeBoost(bool allow) { allowFreezeBoost_ = allow; }
    void setClearSpikeJointsBeforeTakingSausage(bool clear) { clearSpikeJoints_ = clear; }
    void setShowSausageSurface(bool show) { showSausageSurface_ = show; }
    void setCreateTouchInputListener(bool create) { createTouchInputListener_ = create; }
    void setBoostButtonOffset(const Vec2& offset) { boostButtonOffset_ = offset; }

    // The first of that name; `solid` has a body too. Where the file lacks it there is one error line, and the hook
    // goes on with a stand-in that nobody sees.
    Obstacle* obstacle(const std::string& name) { return findObstacle(name, false); }
    Obstacle* solid(const std::string& name) { return findObstacle(name, true); }
    Obstacle* firstSolid() { return orStandIn(levelHelper.getFirstObstacleWithBody(), "solid obstacle"); }
    Obstacle* orStandIn(Obstacle* found, const std::string& wanted);
    void setReleasedSausageOnFire();  // if there is one
    void createSpeechBubbleImageOverSkeleton(const std::string& imageObstacle, const std::string& skeletonObstacle);
    static Vec2 fromCentre(const Vec2& screenPoint);  // a point of the parser as a point of the world

    LevelMetaData metaData;
    std::optional<LevelState> levelState;
    parser::LevelParser parser;
    RefPtr<SausagePin> pin;
    RefPtr<SausageSurface> surface;
    RefVector<SausageSpike> spikes;
    RefPtr<Sausage> currentSausage;  // held or flying
    int sausageCounter = 0;          // of the one in play, from 1
    bool touchDown = false;
    bool surfaceLifted = false;
    int bgColor = defaultBgColor;
    int hintColor = defaultHintColor;
    int buttonsColor = defaultButtonsColor;
    std::string hintText;

private:
    bool readFiles();
    void createSpikes();
    void createHint();
    void createPin();
    void createSurface();
    void showIntro();
    void listenToTouches();
    Obstacle* findObstacle(const std::string& name, bool withBody);

    void step();
    void keepStuckSausage();
    void replaceLostSausage();
    BoostType chooseBoost() const;
    Rect findPicture() const;
    void fetchSausage();
    void pinchSausage(Sausage* sausage);

    SausageSpike* findFreeSpike() const;
    SausageSpike* findTarget(SausageSpike* first) const;
    void pullFrozenSausage(engine::Ref* owner, SausageSpike* first);
    Obstacle* createBubble();
    void catchInBubble(Obstacle* bubble, Sausage* sausage);

    LevelStatus status_ = LevelStatus::Made;
    std::optional<Hint> hint_;
    RefPtr<engine::TouchListener> touchListener_;
    common::PendingCalls later_;
    RefVector<muvex::Cancellable> cancellables_;
    std::map<std::string, Obstacle*> standIns_;
    bool introVisible_ = false;

    bool boostActive_ = false;
    bool boostHelped_ = false;
    BoostType boostType_ = BoostType::Magnet;

    bool keepHintShown_ = false;
    bool showHint_ = true;
    bool forceSpikeFeedback_ = false;
    bool autoSpawnFirstSausage_ = true;
    bool forceUseLongHand_ = false;
    bool requireAllSpikes_ = false;
    bool allowShowIntro_ = true;
    bool allowCompleteLevel_ = true;
    bool allowBoost_ = true;
    bool allowFreezeBoost_ = true;
    bool clearSpikeJoints_ = true;
    bool showSausageSurface_ = true;
    bool createTouchInputListener_ = true;
    Vec2 boostButtonOffset_;
};

}  // namespace dranbe::model
