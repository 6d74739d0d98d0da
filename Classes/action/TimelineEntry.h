#pragma once

#include "muvex/model/core/vars/AtomicRef.h"

#include <functional>
#include <string>

namespace engine {
class FiniteAction;
class Node;
class SkeletonNode;
class Sprite;
}  // namespace engine

namespace action {

// Something that happens at its time on a timeline when the playhead passes forward, and is undone when the playhead
// passes back. Times are seconds from the timeline's start.
class TimelineEntry : public engine::Ref {
public:
    // `from` and `to` are a move of the playhead.
    virtual bool isChangedInside(float from, float to) = 0;
    virtual bool isChangedBetween(float from, float to) = 0;
    virtual void change(float from, float to) = 0;
    virtual float getStartTime() const = 0;
    virtual float getEndTime() const = 0;
    virtual bool isBlocking(bool /*forward*/) { return false; }  // the playhead can't pass now

    virtual bool isInstant() const = 0;
    // Among instants of one moment the lower ones come first.
    virtual int getRank() const { return 0; }
    // It begins where the playhead stands and is being taken off the timeline.
    virtual void leave(float now) = 0;

    std::string name;  // for a script to know it by
};

// Something that lasts.
class IntervalTimelineEntry : public TimelineEntry {
public:
    IntervalTimelineEntry(float start, float end) : start_(start), end_(end) {}

    static bool isChangedBetween(float start, float end, float from, float to);

    bool isChangedInside(float from, float to) override;
    bool isChangedBetween(float from, float to) override { return isChangedBetween(start_, end_, from, to); }
    float getStartTime() const override { return start_; }
    float getEndTime() const override { return end_; }
    bool isInstant() const override { return false; }
    void leave(float) override { setInactive(); }

    virtual void setInactive() = 0;

private:
    float start_;
    float end_;
};

// Something that happens at one moment.
class InstantTimelineEntry : public TimelineEntry {
public:
    explicit InstantTimelineEntry(float time) : time_(time) {}

    bool isChangedInside(float, float) override { return false; }
    bool isChangedBetween(float from, float to) override { return from > to ? to < time_ : time_ <= to; }
    void change(float from, float to) override;
    float getStartTime() const override { return time_; }
    float getEndTime() const override { return time_; }
    bool isInstant() const override { return true; }
    void leave(float now) override;

    virtual void setActive(bool active, float from, float to) = 0;
    virtual bool isActive() const { return active_; }

private:
    float time_;
    bool active_ = false;  // it has happened
};

// Keeps the time of a sound free. The sound itself is played by others.
class SoundTimelineEntry : public IntervalTimelineEntry {
public:
    SoundTimelineEntry(const std::string& path, float start, float duration);
    void change(float from, float to) override;
    void setInactive() override {}
    virtual void playSound() {}
    virtual void stopSound() {}

    const std::string& getPath() const { return path_; }

private:
    std::string path_;
};

// Runs an action on a node, forwards and backwards.
class ActionTimelineEntry : public IntervalTimelineEntry {
public:
    ActionTimelineEntry(engine::Node* node, engine::FiniteAction* action, float start);
    ~ActionTimelineEntry() override;
    void change(float from, float to) override;
    void setInactive() override;

private:
    bool isRunning() const;
    bool hasJustPassed(bool forward) const;

    muvex::AtomicRef<engine::Node*> node_;
    muvex::AtomicRef<engine::FiniteAction*> template_;
    muvex::AtomicRef<engine::FiniteAction*> running_;  // null when none was started
};

// Calls a function: with true when passed forward, with false when undone.
class FunctionTimelineEntry : public InstantTimelineEntry {
public:
    FunctionTimelineEntry(std::function<void(bool)> callback, float time);
    void setActive(bool active, float from, float to) override;

private:
    std::function<void(bool)> callback_;
};

// Holds the playhead for as long as the condition is false. The condition is told whether the way goes forward.
class BlockingFunctionTimelineEntry : public InstantTimelineEntry {
public:
    BlockingFunctionTimelineEntry(std::function<bool(bool)> condition, float time);
    void setActive(bool, float, float) override {}
    bool isBlocking(bool forward) override;
    int getRank() const override { return -100000; }

private:
    std::function<bool(bool)> condition_;
};

// Changes what a skeleton plays.
class ChangeAnimationTimelineEntry : public InstantTimelineEntry {
public:
    ChangeAnimationTimelineEntry(engine::SkeletonNode* skeleton, const std::string& fromAnimation,
                                 const std::string& toAnimation, float time, bool loop, bool queue);
    ~ChangeAnimationTimelineEntry() override;
    void setActive(bool active, float from, float to) override;

private:
    muvex::AtomicRef<engine::SkeletonNode*> skeleton_;
    std::string fromAnimation_;
    std::string toAnimation_;
    bool loop_;
    bool queue_;  // after what plays now, not at once
    bool previousLoop_ = false;
};

class NodeVisibilityTimelineEntry : public InstantTimelineEntry {
public:
    NodeVisibilityTimelineEntry(engine::Node* node, bool visible, float time);
    ~NodeVisibilityTimelineEntry() override;
    void setActive(bool active, float from, float to) override;

private:
    muvex::AtomicRef<engine::Node*> node_;
    bool visible_;
};

// Puts a node into its parent, or takes it out. The node keeps its actions while it is out.
class NodeExistenceTimelineEntry : public InstantTimelineEntry {
public:
    NodeExistenceTimelineEntry(engine::Node* node, bool exists, float time, engine::Node* parent);
    ~NodeExistenceTimelineEntry() override;
    void setActive(bool active, float from, float to) override;
    // Nodes leave, the latest made first, before others come, the earliest made first.
    int getRank() const override { return 10000 + (exists_ ? zOrderIndex_ : -zOrderIndex_); }

    static int zOrderIndexGenerator;

private:
    muvex::AtomicRef<engine::Node*> node_;
    int zOrderIndex_;
    bool exists_;
    engine::Node* parent_;  // not retained
};

class SpriteImageSwapTimelineEntry : public InstantTimelineEntry {
public:
    SpriteImageSwapTimelineEntry(engine::Sprite* sprite, const std::string& fromImage, const std::string& toImage,
                                 float time);
    ~SpriteImageSwapTimelineEntry() override;
    void setActive(bool active, float from, float to) override;

private:
    muvex::AtomicRef<engine::Sprite*> sprite_;
    std::string fromImage_;
    std::string toImage_;
};

}  // namespace action
