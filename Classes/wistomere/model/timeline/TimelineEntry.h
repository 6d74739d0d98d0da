#pragma once

#include "action/TimelineTimeUnit.h"
#include "engine/base/Ref.h"

#include <string>

namespace wistomere {

using action::TimelineTimeUnit;

// Something that happens in a story. It does its work when the story passes it, and takes it back when the story is
// wound back over it. Times are seconds of the story; a step goes `from` one `to` another.
class TimelineEntry : public engine::Ref {
public:
    TimelineEntry(float start, float end) : start_(start), end_(end) {}

    float getStartTime() const { return start_; }
    float getEndTime() const { return end_; }
    virtual bool isChangedBetween(float from, float to) const = 0;  // whether the step crosses it
    virtual void change(float from, float to) = 0;

    std::string name;  // for a script to know it by

private:
    float start_;
    float end_;
};

// A single moment.
class InstantTimelineEntry : public TimelineEntry {
public:
    explicit InstantTimelineEntry(float time) : TimelineEntry(time, time) {}

    bool isChangedBetween(float from, float to) const override;
    void change(float from, float to) override;
    void takeBack(float time);  // wherever the story stands
    bool isActive() const { return active_; }
    virtual int getRank() const { return 0; }  // of those at one moment the lower comes first

protected:
    virtual void setActive(bool active, float from, float to) = 0;

private:
    bool active_ = false;
};

// A span of time. Once the story has entered it, from either end, it is told of every step until the story has left.
class IntervalTimelineEntry : public TimelineEntry {
public:
    using TimelineEntry::TimelineEntry;

    static bool isChangedBetween(float start, float end, float from, float to);
    bool isChangedBetween(float from, float to) const override;
    bool isChangedInside(float from, float to) const;  // whether the whole step lies in it
    bool contains(float time) const { return time > getStartTime() && time < getEndTime(); }

    virtual void follow(float /*time*/) {}
    virtual void setInactive() {}  // it is taken off the timeline
};

}  // namespace wistomere
