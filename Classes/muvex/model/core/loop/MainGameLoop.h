#pragma once

#include "engine/frame/Scheduler.h"
#include "muvex/model/core/loop/LoopableManager.h"
#include "muvex/model/state/GameplayBootstrapObject.h"
#include "muvex/model/state/ReloadableStateObject.h"

#include <cstdint>
#include <memory>

namespace muvex {

class UpdatableManager : public LoopableManager<float> {
public:
    Loopable<float>* addUpdatable(engine::Ref* owner, std::function<void(float)> callback,
                                  std::function<bool()> existenceTest = nullptr);

    uint64_t passes = 0;

protected:
    Loopable<float>* createLoopable(Context* context) override;
};

// The heartbeat of a game session: physics, followers, cameras and whatever else moves is called from here
// once a frame. Stop it and play stands still.
class MainGameLoop : public engine::Ref, public ReloadableStateObject, public GameplayBootstrapObject {
public:
    static MainGameLoop* createRunning();  // for what plays outside a session
    MainGameLoop();
    ~MainGameLoop() override;

    void start();
    void stop();
    void setRunning(bool running);
    bool isRunning() const { return scheduler_ != nullptr; }

    // Calls back every frame from the next one on, for as long as the existence test holds. The owner stays alive
    // meanwhile; its earlier callback ends.
    Loopable<float>* addUpdatable(engine::Ref* owner, std::function<void(float)> callback,
                                  std::function<bool()> existenceTest = nullptr);
    // The same with all choices: an interval, a place at the front, several callbacks for one owner.
    Loopable<float>* addUpdatable(LoopableAdditionContext<float>* context);
    // Ends one callback of the owner.
    void removeUpdatable(engine::Ref* owner);
    bool containsUpdatable(engine::Ref* owner) const;

    virtual void init();
    void bootstrap() override;
    void reloadState() override {}

    // One pass over everything that was added; dt in seconds.
    virtual void update(float dt);
    uint64_t frameCount() const { return manager_->passes; }

private:
    std::shared_ptr<UpdatableManager> manager_;  // a pass holds on to it: callbacks may end the whole session
    AtomicRef<engine::Scheduler*> scheduler_;    // the one that calls `update`; null while stopped
};

}  // namespace muvex
