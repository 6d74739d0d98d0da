/*
 * Runs per-frame updates and interval callbacks, both kept as the same kind of entry. Scheduling
 * puts an entry into a map by target, which serves lookup, pausing and unscheduling, and into one
 * of two ordered lists, which update() walks: updates first, then timers. An ended entry leaves
 * the map at once but stays in its list, marked, until a sweep; update() passes over marked
 * entries. So callbacks may schedule and unschedule while a list is being walked.
 */
#include "engine/frame/Scheduler.h"

#include "engine/base/CallList.h"

#include <algorithm>
#include <unordered_map>
#include <vector>

namespace engine {

// One function of one target. When it ends it leaves the map at once and its list with the next sweep.
struct Scheduler::Entry : Ref {
    const void* target = nullptr;
    bool everyFrame = false;  // a per-frame update; otherwise an interval callback with a key
    std::string key;
    int priority = 0;
    Callback callback;

    float interval = 0;
    // Calls still to come after the next one; FOREVER is not counted down.
    int callsLeft = 0;
    double untilDue = 0;   // seconds
    double sinceCall = 0;  // seconds

    bool paused = false;
    // Set while the function runs, so that a nested update() doesn't enter it again and end()
    // doesn't destroy it under its own feet.
    bool calling = false;
    bool ended = false;
};

// The map has plain pointers; it is the lists that keep entries alive. An entry is in the map
// exactly until it ends, so lookups by target never meet an ended one.
struct Scheduler::Lists {
    CallList<Entry> updates;
    CallList<Entry> timers;
    std::unordered_map<const void*, std::vector<Entry*>> ofTarget;
    std::size_t ended = 0;

    template <typename Fits>
    Entry* find(const void* target, Fits fits) const {
        auto found = ofTarget.find(target);
        if (found == ofTarget.end()) return nullptr;
        auto entry = std::find_if(found->second.begin(), found->second.end(), [&](Entry* one) { return fits(*one); });
        return entry == found->second.end() ? nullptr : *entry;
    }
    Entry* findUpdate(const void* target) const {
        return find(target, [](Entry& entry) { return entry.everyFrame; });
    }
    Entry* findTimer(const void* target, const std::string& key) const {
        return find(target, [&](Entry& entry) { return !entry.everyFrame && entry.key == key; });
    }

    void add(RefPtr<Entry> entry) {
        ofTarget[entry->target].push_back(entry);
        // Only a strictly greater priority lets the new entry go in front, so equal ones stay in
        // order of registration.
        if (entry->everyFrame)
            updates.insert(entry,
                           [priority = entry->priority](const Entry& other) { return other.priority > priority; });
        else
            timers.add(entry);
    }

    // Takes null and entries that have ended already, so callers can pass on the result of a
    // lookup as it is.
    void end(Entry* one) {
        if (!one || one->ended) return;
        // Keeps the entry through the sweep below, which may drop it from its list.
        RefPtr<Entry> entry = one;
        entry->ended = true;
        // Needs no check: what hasn't ended is in the map.
        auto found = ofTarget.find(entry->target);
        std::erase(found->second, one);
        if (found->second.empty()) ofTarget.erase(found);
        // Sweeps once more than half of what the lists hold is over: of ten entries, the sixth to
        // end sets it off. This bounds the waste when much is unscheduled between two updates.
        if (++ended * 2 > updates.size() + timers.size()) sweep();
        // What the function holds goes now, unless the function is running. That may end anything, so it comes last.
        if (!entry->calling) auto last = std::exchange(entry->callback, nullptr);
    }

    void call(Entry& entry, float dt) {
        entry.calling = true;
        entry.callback(dt);
        entry.calling = false;
        // end() left the function alone because it was running; now what it holds can go.
        if (entry.ended) auto last = std::exchange(entry.callback, nullptr);
    }

    // Counts a timer down and calls it when due. With interval 1 and frames of 0.75, untilDue goes
    // 1, 0.25, -0.5: a call with 1.5, and 0.5 remains. The next two frames reach -0.25 and 0 and
    // call with 0.75 each. That makes three calls in three seconds.
    void tick(Entry& entry, float dt) {
        // With neither interval nor delay left, the function runs each frame with the frame's own
        // time.
        if (entry.interval > 0 || entry.untilDue > 0) {
            entry.sinceCall += dt;
            entry.untilDue -= dt;
            if (entry.untilDue > 0) return;
            dt = static_cast<float>(std::exchange(entry.sinceCall, 0));
            // Carries the overshoot into the next interval. The floor of 0 drops calls that a long
            // frame missed, instead of making them up one by one in the frames after it.
            entry.untilDue = std::max(0.0, entry.untilDue + entry.interval);
        }
        // Before the last call, so that the function may schedule itself again under the same key.
        RefPtr<Entry> kept = &entry;
        // Tested before counting down: a repeat of 2 calls at 2, 1 and 0, three times in all, and
        // ends with the third.
        if (entry.callsLeft != FOREVER && entry.callsLeft-- == 0) {
            // Set ahead of call(), or end() would empty the function that is about to run.
            entry.calling = true;
            end(&entry);
        }
        call(entry, dt);
    }

    void sweep() {
        if (ended == 0) return;
        ended = 0;
        const auto isOver = [](const Entry& entry) { return entry.ended; };
        updates.removeIf(isOver);
        timers.removeIf(isOver);
    }
};

Scheduler* Scheduler::create() {
    auto* scheduler = new Scheduler;
    scheduler->autorelease();
    return scheduler;
}

Scheduler::Scheduler() : lists_(std::make_unique<Lists>()) {}
Scheduler::~Scheduler() { unscheduleEverybody(); }

void Scheduler::update(float dt) {
    RefPtr<Scheduler> self = this;  // a callback may let go of the last holder
    dt *= timeScale_;
    lists_->updates.forEach([&](Entry& entry) {
        // Checked entry by entry, as an earlier callback in the same walk may have ended or paused
        // this one.
        if (!entry.ended && !entry.paused && !entry.calling) lists_->call(entry, dt);
    });
    lists_->timers.forEach([&](Entry& entry) {
        if (!entry.ended && !entry.paused && !entry.calling) lists_->tick(entry, dt);
    });
    lists_->sweep();
}

void Scheduler::scheduleUpdate(const void* target, int priority, bool paused, Callback callback) {
    // The new callback, priority and paused state are all dropped if the target has an update
    // already.
    if (lists_->findUpdate(target)) return;
    auto entry = RefPtr<Entry>::adopt(new Entry);
    entry->target = target;
    entry->everyFrame = true;
    entry->priority = priority;
    entry->paused = paused;
    entry->callback = std::move(callback);
    lists_->add(entry);
}

void Scheduler::unscheduleUpdate(const void* target) { lists_->end(lists_->findUpdate(target)); }

bool Scheduler::isUpdateScheduled(const void* target) const { return lists_->findUpdate(target) != nullptr; }

void Scheduler::schedule(const void* target, const std::string& key, const Timing& timing, bool paused,
                         Callback callback) {
    // Filled before the old entry ends: that releases the old callback, which may own what key and
    // timing refer to.
    auto entry = RefPtr<Entry>::adopt(new Entry);
    entry->target = target;
    entry->key = key;
    entry->interval = timing.interval;
    entry->callsLeft = timing.repeat;
    entry->untilDue = timing.delay > 0 ? timing.delay : timing.interval;
    entry->paused = paused;
    entry->callback = std::move(callback);
    unschedule(target, key);
    lists_->add(entry);
}

void Scheduler::unschedule(const void* target, const std::string& key) { lists_->end(lists_->findTimer(target, key)); }

bool Scheduler::isScheduled(const void* target, const std::string& key) const {
    return lists_->findTimer(target, key) != nullptr;
}

void Scheduler::unscheduleAll(const void* target) {
    auto found = lists_->ofTarget.find(target);
    if (found == lists_->ofTarget.end()) return;
    // A copy with references, since end() erases from the target's list and finally removes the
    // list itself.
    std::vector<RefPtr<Entry>> entries(found->second.begin(), found->second.end());
    for (auto& entry : entries) lists_->end(entry);
}

// Starts over from the map's beginning each time, because releasing a callback may change the map.
void Scheduler::unscheduleEverybody() {
    while (!lists_->ofTarget.empty()) unscheduleAll(lists_->ofTarget.begin()->first);
}

void Scheduler::pauseTarget(const void* target) {
    auto found = lists_->ofTarget.find(target);
    if (found == lists_->ofTarget.end()) return;
    for (Entry* entry : found->second) entry->paused = true;
}

void Scheduler::resumeTarget(const void* target) {
    auto found = lists_->ofTarget.find(target);
    if (found == lists_->ofTarget.end()) return;
    for (Entry* entry : found->second) entry->paused = false;
}

// True as soon as one entry of the target is paused; false for a target that has none.
bool Scheduler::isTargetPaused(const void* target) const {
    return lists_->find(target, [](Entry& entry) { return entry.paused; }) != nullptr;
}

// Returns only targets of which something was still running, so resumeTargets() leaves alone those
// that were wholly paused before.
Scheduler::Targets Scheduler::pauseAllTargets() {
    Targets paused;
    for (auto& [target, entries] : lists_->ofTarget)
        for (Entry* entry : entries)
            if (!std::exchange(entry->paused, true)) paused.insert(target);
    return paused;
}

void Scheduler::resumeTargets(const Targets& targets) {
    for (const void* target : targets) resumeTarget(target);
}

}  // namespace engine
