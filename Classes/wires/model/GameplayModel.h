#pragma once

#include "common/view/effects/EffectManager.h"
#include "engine/input/InputListener.h"
#include "muvex/model/core/vars/ExpandingObjectCache.h"
#include "muvex/model/state/GameplayModel.h"
#include "wires/model/Bubbles.h"
#include "wires/model/Display.h"
#include "wires/model/Records.h"
#include "wires/model/challenge/Manager.h"
#include "wires/model/ghost/GhostSession.h"
#include "wires/model/path/Egg.h"
#include "wires/model/path/LevelSession.h"
#include "wires/model/path/PathBlock.h"
#include "wires/model/path/PathScreenObject.h"
#include "wires/model/path/PathSession.h"
#include "wires/model/player/PlayerBird.h"
#include "wires/model/wire/Wire.h"
#include "wires/model/wire/WireBird.h"
#include "wires/model/wire/WireLink.h"

namespace wires {

// A player who falls down an endless path of wires and hops with every tap. It keeps the records, the pools that the
// path is furnished from, and the present run with its challenger. Between runs the stream is off, and the player stays
// in the air by itself. A game says who the player is, what hangs on the wires, and how a run begins.
class GameplayModel : public muvex::GameplayModel {
public:
    GameplayModel();
    ~GameplayModel() override;

    void setDisplay(std::unique_ptr<Display> display) { display_ = std::move(display); }  // before the bootstrap
    Display& getDisplay() const { return *display_; }
    void bootstrap() override;
    virtual void shutDown();  // while the session is still whole

    PlayerBird* getPlayer() const { return player_; }
    Records& getRecords() { return records_; }
    int getRecord(LevelType type) const { return records_.getRecord(type); }
    void setRecord(LevelType type, int score);
    challenge::Manager* getChallengeManager() const { return challenges_; }  // null in a game without challenges
    common::EffectManager* getEffectManager() const { return effects_; }

    // --- A run ---
    virtual void resetStream() = 0;  // prepares the next one; see prepareRun() and awaitStart()
    bool isWaitingInBubble() const { return startListener_ != nullptr; }
    void setSteered(bool steered);  // whether taps make the player hop
    virtual void onIncrementScore(int score);
    virtual void onGameOver(int score);           // tells how the challenge went
    ghost::StateTimeline* popTimeline();          // ends the recording; null when there is none
    void stopStream() { wiresEnabled_ = false; }  // the path goes on stringing wires
    void hideRecord();                            // the word, for what is left of the run
    virtual void abandonRun();  // paused, it won't go on: bubbles, signs and storm leave the standing world
    void setConstantStream(int) {}
    void removeWires();

    void placeBirdInBubble(const engine::Vec2& signsAt, const Bubbles::Sign& sign, const Bubbles::Sign& second = {});
    void popBubbles() { bubbles_.pop(*effects_); }

    // --- The path. There is one from the bootstrap on. ---
    void createPathSession(LevelType type, int64_t seed);  // seed 0: any
    void destroyPathSession();
    LevelSession* getLevelSession() const { return level_; }
    PathSession* getPathSession() const { return pathSession_; }
    engine::Vec2 getCurrentPoint() const;
    engine::Vec2 getCurrentNormal() const;  // the direction of the fall
    void advancePoint();
    void advanceBy(float distance);
    // Without moving on. Gives the progress, which may still be below 0; while the stream is off, the distance.
    float advanceProgress(float distance);
    float getProgressRatio() const { return progressRatio_; }  // 0 to 1: the wires sag more and more
    float getDifficultyLevelRatio() const { return 0; }
    bool getWiresEnabled() const { return wiresEnabled_; }
    void setWiresEnabled(bool enabled);
    bool getEggsEnabled() const { return eggsEnabled_; }
    void setEggsEnabled(bool enabled);

    // --- The challenger ---
    void createChallengeManager(const std::string& path);  // once; the path is that on "ChallengeHost"
    void createGhostSession(ghost::StateTimeline* timeline);
    void destroyGhostSession();
    ghost::GhostSession* getGhostSession() const { return ghost_; }
    virtual BirdSkeleton* createGhostFigure();
    void spectatePlayer();
    void spectateGhost();

    // --- Pools ---
    Wire* createWire() { return wires_->get(); }
    WireLink* nextWireLink() { return links_->get(); }
    WireBird* nextWireBird();
    PathBlock* createPathBlock() { return blocks_->get(); }
    PathScreenObject* createPathDecoration() { return decorations_->get(); }
    Egg* createEgg() { return eggs_->get(); }
    const std::vector<engine::RefPtr<Wire>>& getAllWires() const { return wires_->objects(); }
    float getPlayerDistanceToClosestWireBird() const;  // of all in the pool

protected:
    // All autoreleased and initialised.
    virtual PlayerBird* makePlayer() = 0;
    virtual Wire* makeWire() = 0;
    virtual WireBird* makeWireBird() = 0;
    virtual void registerOwnCollisionTypes(muvex::CollisionWorld&) {}

    // The two halves of resetStream(). A challenger brings a world and a path of their own, and a sign, too.
    void prepareRun(LevelType type, bool mayBeChallenged);
    void awaitStart(const Bubbles::Sign& sign);
    virtual void onRunStarted() {}

    void holdUntilTap(const Bubbles::Sign& sign);  // in the middle of a run; its recording ends
    bool isShowingSigns() const { return bubbles_.hasSigns(); }
    static Bubbles::Sign wideSign(const std::string& text, float textHeight = 0.84f);

    // Before each physics step in which the player falls: first one, then the path follows, then the other.
    virtual void steerPlayer(const engine::Vec2& normal) { player_->steer(normal); }
    virtual void onSteered(float /* stepSeconds */) {}
    virtual void update(float dt);  // every frame

private:
    template <class Thing>
    using Pool = engine::RefPtr<muvex::ExpandingObjectCache<Thing*>>;

    static constexpr int RETURN_TAG = 11;

    void registerCollisionTypes();
    void listenToTaps();
    void beforeStep(float stepSeconds);
    void placePlayerAtStart();
    void addRain();
    void placeGhostBeside(const engine::Vec2& aside);
    void onNextTap(std::function<void()> then);
    void cancelPendingStart();
    void leaveBubbles(const engine::Vec2& start);
    void startRun();

    std::unique_ptr<Display> display_;
    Records records_;
    engine::RefPtr<challenge::Manager> challenges_;
    engine::RefPtr<common::EffectManager> effects_;
    engine::RefPtr<PlayerBird> player_;

    Pool<Wire> wires_;
    Pool<WireLink> links_;
    Pool<WireBird> birds_;
    Pool<PathBlock> blocks_;
    Pool<PathScreenObject> decorations_;
    Pool<Egg> eggs_;

    engine::RefPtr<LevelSession> level_;
    engine::RefPtr<PathSession> pathSession_;
    engine::RefPtr<ghost::GhostSession> ghost_;
    engine::RefPtr<muvex::ScreenObject> rain_;
    Bubbles bubbles_;

    engine::RefPtr<engine::TouchListener> tapListener_;
    engine::RefPtr<engine::TouchListener> startListener_;  // while the player waits in a bubble
    bool hopPending_ = false;                              // until the next physics step
    bool wiresEnabled_ = false;
    bool eggsEnabled_ = true;
    float progressRatio_ = 0;
};

}  // namespace wires
