/*
 * Moves a playhead along two orderings of the same entries, by start for the way forward and by
 * end for the way back, each with its own index. advance() first steps the private scheduler and
 * action manager that setup() gave the nodes, then walks the entries that the move crosses and
 * lets them change. A blocking entry can cut the move short. Entries added after setup() also wait
 * in a pending list until resortEntries() brings them up to the playhead, and advance() asserts
 * that this has been done.
 */
#include "action/Timeline.h"

#include "engine/frame/ActionManager.h"
#include "engine/frame/Scheduler.h"
#include "engine/scene/Sprite.h"
#include "engine/skeleton/SkeletonNode.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/render/nodehelper.h"

#include <algorithm>
#include <tuple>

namespace action {

using namespace engine;
using namespace muvex;

namespace {

constexpr float LONGEST_STEP = 1.2f;  // seconds, when scrubbing

// Signed on purpose: an empty list gives -1, so index 0 already fails the bounds test of the walk.
template <class Entries>
int lastIndex(const Entries& entries) {
    return static_cast<int>(entries.size()) - 1;
}

}  // namespace

Timeline::Timeline() = default;

Timeline::~Timeline() {
    if (scheduler_) scheduler_->unscheduleEverybody();
    if (actionManager_) actionManager_->stopAll();
}

// --- Entries ---

TimelineEntry* Timeline::createSoundEntry(const std::string& path, float duration, const Cursor& at) {
    return autoreleased(new SoundTimelineEntry(path, at.getCurrentValue(), duration));
}

TimelineEntry* Timeline::createActionEntry(Node* node, Action* action, const Cursor& at) {
    auto* finite = dynamic_cast<FiniteAction*>(action);
    Assertion::make(node != nullptr);
    Assertion::make(finite != nullptr);
    return autoreleased(new ActionTimelineEntry(node, finite, at.getCurrentValue()));
}

TimelineEntry* Timeline::createActionEntry(Node* node, Action* action, Cursor& at, bool advanceCursor) {
    TimelineEntry* entry = createActionEntry(node, action, at);
    // The entry took its start before this line. With the cursor at 2 and an action of 1.5
    // seconds, the entry begins at 2 and the cursor goes on to 3.5.
    if (advanceCursor) at += entry->getEndTime() - entry->getStartTime();
    return entry;
}

TimelineEntry* Timeline::createFunctionEntry(std::function<void(bool)> callback, const Cursor& at) {
    return autoreleased(new FunctionTimelineEntry(std::move(callback), at.getCurrentValue()));
}

TimelineEntry* Timeline::createBlockingFunctionEntry(std::function<bool(bool)> condition, const Cursor& at) {
    return autoreleased(new BlockingFunctionTimelineEntry(std::move(condition), at.getCurrentValue()));
}

TimelineEntry* Timeline::createChangeAnimationEntry(Node* skeleton, const std::string& fromAnimation,
                                                    const std::string& toAnimation, const Cursor& at, bool loop,
                                                    bool queue) {
    return autoreleased(new ChangeAnimationTimelineEntry(dynamic_cast<SkeletonNode*>(skeleton), fromAnimation,
                                                         toAnimation, at.getCurrentValue(), loop, queue));
}

TimelineEntry* Timeline::createNodeVisibilityEntry(Node* node, bool visible, const Cursor& at) {
    return autoreleased(new NodeVisibilityTimelineEntry(node, visible, at.getCurrentValue()));
}

TimelineEntry* Timeline::createSpriteImageSwapEntry(Node* node, const std::string& fromImage,
                                                    const std::string& toImage, const Cursor& at) {
    auto* sprite = dynamic_cast<Sprite*>(node);
    Assertion::make(sprite != nullptr);
    return autoreleased(new SpriteImageSwapTimelineEntry(sprite, fromImage, toImage, at.getCurrentValue()));
}

TimelineEntry* Timeline::createNodeExistenceEntry(Node* node, bool exists, const Cursor& at, Node* parent) {
    return autoreleased(new NodeExistenceTimelineEntry(node, exists, at.getCurrentValue(), parent));
}

void Timeline::addEntry(TimelineEntry* entry) {
    byStart_.pushBack(entry);
    byEnd_.pushBack(entry);
    // Clearing isSorted_ makes isReady() false, so resortEntries() has to run before the playhead
    // moves again.
    if (isSetUp_) {
        isSorted_ = false;
        Assertion::make(entry->getEndTime() >= endTime_);
        Assertion::make(currentTime_ > 0);
        pending_.pushBack(entry);
    }
    endTime_ = entry->getEndTime();
}

void Timeline::removeEntry(TimelineEntry* entry) {
    // Keeps the entry alive after both lists have let go of it.
    const AtomicRef<TimelineEntry*> removed = entry;
    Assertion::make(entry->getStartTime() >= currentTime_);
    if (entry->getStartTime() == currentTime_) {
        entry->leave(currentTime_);
        if (!entry->isInstant()) endTime_ = currentTime_;
    }

    const int position = static_cast<int>(std::find(byEnd_.begin(), byEnd_.end(), entry) - byEnd_.begin());
    // Keeps the index on the same entry when an earlier one goes: index 4 becomes 3 when position
    // 2 is erased. It stays at 0 even for an empty list.
    if (endIndex_ >= position) endIndex_ = std::max(endIndex_ - 1, 0);
    byStart_.eraseObject(entry);
    byEnd_.eraseObject(entry);
    if (startIndex_ > 0 && startIndex_ > lastIndex(byStart_)) --startIndex_;
}

void Timeline::addNode(Node* root) { nodes_.pushBack(root); }

void Timeline::setup() {
    Assertion::make(!isSetUp_ && !isSorted_);
    actionManager_ = ActionManager::create();
    scheduler_ = Scheduler::create();
    for (const auto& root : nodes_) {
        nodehelper::doEnumerateChildren(root, [this](Node* node) {
            // Both managers go in before scheduleUpdate(), so that the update is registered with
            // the timeline's scheduler. From then on advance() sets the pace of these nodes.
            node->setActionManager(actionManager_);
            node->setScheduler(scheduler_);
            node->scheduleUpdate();
            return true;
        });
    }

    Assertion::make(pending_.empty());
    resortEntries();
    startIndex_ = endIndex_ = 0;
    isSetUp_ = true;
}

void Timeline::resortEntries() {
    Assertion::make(!isSorted_);
    isSorted_ = true;

    // At one moment intervals end, then instants happen, then intervals begin.
    std::stable_sort(byStart_.begin(), byStart_.end(), [](const auto& a, const auto& b) {
        // At time 2 an instant has the key (2, false, rank) and an interval (2, true, 0), so the
        // instant comes first. Equal keys keep the order in which they were added.
        const auto key = [](const TimelineEntry& e) {
            return std::tuple(e.getStartTime(), !e.isInstant(), e.isInstant() ? e.getRank() : 0);
        };
        return key(*a) < key(*b);
    });
    std::stable_sort(byEnd_.begin(), byEnd_.end(), [](const auto& a, const auto& b) {
        // Here the flag is turned round: an interval that ends at 2 sorts before an instant at 2.
        // Walked from the back, this undoes the instant first.
        const auto key = [](const TimelineEntry& e) {
            return std::tuple(e.getEndTime(), e.isInstant(), e.isInstant() ? e.getRank() : 0);
        };
        return key(*a) < key(*b);
    });
    if (!pending_.empty()) bringToPlayhead();
}

// What was added behind the playhead's back has to happen up to where it stands.
void Timeline::bringToPlayhead() {
    // Sorting may have put new entries before the index, so the walk begins at the first entry
    // that shares this start time.
    const float from = byStart_[startIndex_]->getStartTime();
    Assertion::make(currentTime_ >= from);
    while (startIndex_ > 0 && byStart_[startIndex_ - 1]->getStartTime() == from) --startIndex_;

    advanceTimelineEntries(from, currentTime_, [this](TimelineEntry* entry, float from, float to) {
        // Older entries on this stretch have had their change already and must not get it twice.
        // With the playhead at 5, a new instant at 5 happens now, while an interval that starts at
        // 5 waits for the next move forward.
        if (pending_.contains(entry) && entry->isChangedBetween(from, to)) {
            entry->change(from, to);
            pending_.eraseObject(entry);
        }
    });
    pending_.clear();
}

// --- The playhead ---

void Timeline::advance(float dt) {
    Assertion::make(isReady());
    const float before = currentTime_;
    const float after = std::clamp(before + dt, 0.0f, endTime_);
    if (!scheduler_ || after == before) return;

    // A callback may drop the last outside reference to the timeline.
    const AtomicRef<Timeline*> alive = this;
    // Set before the updates, so that code called during the move reads the new time. The walk
    // below corrects it if an entry blocks.
    currentTime_ = after;
    // Uses dt itself unless the move was clamped, which avoids rounding. At 9.5 of 10 seconds, a
    // dt of 1 gives a step of 0.5.
    const float step = after == before + dt ? dt : after - before;
    // Running actions step before the walk. An action that the walk starts catches up by itself in
    // change(), and would move twice if the order were swapped.
    scheduler_->update(step);
    actionManager_->update(step);
    currentTime_ = advanceTimelineEntries(
        before, after, [this](TimelineEntry* entry, float from, float to) { changeTimelineEntry(entry, from, to); });
}

void Timeline::setCurrentTime(float t) {
    if (t < 0 || t > endTime_) return;
    while (currentTime_ != t) {
        const float before = currentTime_;
        // Going from 0 to 3 takes steps of about 1.2, 1.2 and 0.6.
        advance(std::clamp(t - before, -LONGEST_STEP, LONGEST_STEP));
        if (currentTime_ == before) return;  // held by a condition
    }
}

float Timeline::getProgress() { return endTime_ > 0 ? currentTime_ / endTime_ : 0; }

TimelineEntry* Timeline::getLastEntry() {
    return currentTime_ == endTime_ && !byStart_.empty() ? byStart_.back() : nullptr;
}

void Timeline::changeTimelineEntry(TimelineEntry* entry, float from, float to) {
    // bringToPlayhead() calls change() directly instead, because its move can have no length.
    Assertion::make(from != to);
    entry->change(from, to);
}

float Timeline::advanceTimelineEntries(float from, float to, const Change& callback) {
    const bool forward = from <= to;
    const Entries& entries = forward ? byStart_ : byEnd_;
    int& index = forward ? startIndex_ : endIndex_;

    // Callbacks may add and remove entries.
    while (index >= 0 && index <= lastIndex(entries)) {
        // Holds the entry in case its callback removes it from the timeline.
        const AtomicRef<TimelineEntry*> entry = entries[index];
        if (!entry->isChangedBetween(from, to)) break;
        if (entry->isBlocking(to > from)) {
            // The index stays on the blocking entry, so the next move asks it again. A move from 3
            // to 6 with a block at 4 returns 4.
            to = entry->getStartTime();
            break;
        }
        callback(entry, from, to);
        // The index rests on the outermost entry instead of leaving the list, so that entry can be
        // met again. A repeated instant is ignored by its own change().
        if (index == (forward ? lastIndex(entries) : 0)) break;
        index += forward ? 1 : -1;
    }

    // The other index follows.
    if (forward) {
        while (endIndex_ < lastIndex(byEnd_) && byEnd_[endIndex_ + 1]->getEndTime() <= to) ++endIndex_;
    } else {
        while (startIndex_ > 0 && byStart_[startIndex_ - 1]->getStartTime() >= to) --startIndex_;
    }
    return to;
}

}  // namespace action
