#pragma once

#include "action/TimelineEntry.h"
#include "action/TimelineTimeUnit.h"

namespace wistomere {

using action::InstantTimelineEntry;
using action::TimelineEntry;
using action::TimelineTimeUnit;

// A span of a story. Once the story has entered it, from either end, it is told of every step until the story has left.
class IntervalTimelineEntry : public action::IntervalTimelineEntry {
public:
    using action::IntervalTimelineEntry::IntervalTimelineEntry;

    bool contains(float time) const { return time > getStartTime() && time < getEndTime(); }
    virtual void follow(float /*time*/) {}
    void setInactive() override {}  // it is taken off the timeline
};

}  // namespace wistomere
