#pragma once

#include "action/TimelineEntry.h"
#include "action/TimelineTimeUnit.h"
#include "engine/base/Containers.h"

namespace engine {
class Action;
class ActionManager;
class Scheduler;
}  // namespace engine

namespace action {

// A scripted sequence that can be played, scrubbed and rewound. The nodes that it animates live on its clock: their
// actions and updates stand still, run on and run back with the playhead.
//
// Create entries and add them in the order in which they end, add the nodes, call setup() once, then move the playhead.
// It has been played when getCurrentTime() is getEndTime().
class Timeline : public engine::Ref {
public:
    Timeline();
    ~Timeline() override;

    // --- Entries, which start where the cursor stands ---
    using Cursor = TimelineTimeUnit;
    static TimelineEntry* createSoundEntry(const std::string& path, float duration, const Cursor& at);
    static TimelineEntry* createActionEntry(engine::Node* node, engine::Action* action, const Cursor& at);
    // With `advanceCursor` the cursor moves on to the action's end.
    static TimelineEntry* createActionEntry(engine::Node* node, engine::Action* action, Cursor& at, bool advanceCursor);
    static TimelineEntry* createFunctionEntry(std::function<void(bool)> callback, const Cursor& at);
    static TimelineEntry* createBlockingFunctionEntry(std::function<bool(bool)> condition, const Cursor& at);
    static TimelineEntry* createChangeAnimationEntry(engine::Node* skeleton, const std::string& fromAnimation,
                                                     const std::string& toAnimation, const Cursor& at, bool loop,
                                                     bool queue);
    static TimelineEntry* createNodeVisibilityEntry(engine::Node* node, bool visible, const Cursor& at);
    static TimelineEntry* createSpriteImageSwapEntry(engine::Node* node, const std::string& fromImage,
                                                     const std::string& toImage, const Cursor& at);
    static TimelineEntry* createNodeExistenceEntry(engine::Node* node, bool exists, const Cursor& at,
                                                   engine::Node* parent);

    // The end of the entry added last is the end of the timeline.
    virtual void addEntry(TimelineEntry* entry);
    virtual void removeEntry(TimelineEntry* entry);
    virtual void addNode(engine::Node* root);  // and everything below it at setup
    void setup();
    virtual void resortEntries();  // after adding entries to a timeline that was set up
    virtual bool isReady() { return isSetUp_ && isSorted_; }

    // --- The playhead, in seconds from 0 to the end ---
    virtual void advance(float dt);  // back with a dt below 0
    virtual void setCurrentTime(float t);
    virtual float getProgress();  // 0 to 1
    virtual float getCurrentTime() { return currentTime_; }
    virtual float getEndTime() { return endTime_; }
    virtual TimelineEntry* getLastEntry();  // null before the end

    using Change = std::function<void(TimelineEntry*, float, float)>;
    virtual void changeTimelineEntry(TimelineEntry* entry, float from, float to);
    // Calls back for every entry on the way, in order. Returns the time that was reached.
    virtual float advanceTimelineEntries(float from, float to, const Change& callback);

private:
    using Entries = engine::RefVector<TimelineEntry>;

    void bind(engine::Node* node);
    void bringToPlayhead();

    Entries byStart_;
    Entries byEnd_;
    Entries pending_;  // added after setup, not brought up to the playhead yet
    float endTime_ = 0;
    float currentTime_ = 0;
    int startIndex_ = 0;  // the next one to happen, in byStart_
    int endIndex_ = 0;    // the next one to undo, in byEnd_
    bool isSetUp_ = false;
    bool isSorted_ = false;
    muvex::AtomicRef<engine::ActionManager*> actionManager_;
    muvex::AtomicRef<engine::Scheduler*> scheduler_;
    engine::RefVector<engine::Node> nodes_;
};

}  // namespace action
