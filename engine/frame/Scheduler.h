#pragma once

#include "engine/base/Ref.h"

#include <functional>
#include <memory>
#include <set>
#include <string>

namespace engine {

// Calls functions frame by frame or at intervals. First the per-frame updates by priority, equal ones in
// order of registration; then the interval callbacks in order of registration. Any object may be a target;
// it isn't retained: it unschedules itself at the latest in its destructor. All lists may change at any time,
// also from inside a callback. Games may make schedulers of their own and step them by hand, also backwards.
class Scheduler : public Ref {
public:
    using Callback = std::function<void(float dt)>;
    using Targets = std::set<const void*>;

    static constexpr int FOREVER = 0x7fffffff;

    static Scheduler* create();
    Scheduler();
    ~Scheduler() override;

    void update(float dt);
    void setTimeScale(float scale) { timeScale_ = scale; }
    float getTimeScale() const { return timeScale_; }

    // One per-frame update a target: scheduling again replaces nothing and changes nothing.
    void scheduleUpdate(const void* target, int priority, bool paused, Callback callback);
    void unscheduleUpdate(const void* target);
    bool isUpdateScheduled(const void* target) const;

    struct Timing {
        float interval = 0;    // seconds; 0: every frame
        int repeat = FOREVER;  // further calls after the first
        float delay = 0;       // seconds before the first call, in place of the first interval
    };
    // A key that is in use begins anew, with the new callback. At most one call an update, with the time since the
    // last one; an interval that isn't a whole number of frames is kept on average.
    void schedule(const void* target, const std::string& key, const Timing& timing, bool paused, Callback callback);
    void unschedule(const void* target, const std::string& key);
    bool isScheduled(const void* target, const std::string& key) const;
    void unscheduleAll(const void* target);  // the per-frame update included
    void unscheduleEverybody();

    // Stops what the target has at this moment; what it schedules later runs.
    void pauseTarget(const void* target);
    void resumeTarget(const void* target);
    bool isTargetPaused(const void* target) const;
    // Pauses everything and says whom; resumeTargets() takes that set.
    Targets pauseAllTargets();
    void resumeTargets(const Targets& targets);

private:
    struct Entry;
    struct Lists;
    std::unique_ptr<Lists> lists_;
    float timeScale_ = 1;
};

}  // namespace engine
