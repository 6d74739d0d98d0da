/*
 * Decides whether a step of the story crosses an entry, and switches instant entries on and off.
 */
#include "wistomere/model/timeline/TimelineEntry.h"

#include <algorithm>
#include <utility>

namespace wistomere {

bool InstantTimelineEntry::isChangedBetween(float from, float to) const {
    return from <= to ? to >= getStartTime() : to < getStartTime();
}

void InstantTimelineEntry::change(float from, float to) {
    const bool forward = from <= to;
    // A step that starts at an entry's moment meets it again; active_ keeps it from acting twice.
    if (std::exchange(active_, forward) != forward) setActive(forward, from, to);
}

void InstantTimelineEntry::takeBack(float time) {
    if (std::exchange(active_, false)) setActive(false, time, time);
}

bool IntervalTimelineEntry::isChangedBetween(float start, float end, float from, float to) {
    // The bound counts when the step sets out from it: an interval from 2 to 5 is entered by 2 to
    // 3, not by 1 to 2.
    return from < to ? from <= start && start < to : to < end && end <= from;
}

bool IntervalTimelineEntry::isChangedBetween(float from, float to) const {
    return isChangedBetween(getStartTime(), getEndTime(), from, to);
}

bool IntervalTimelineEntry::isChangedInside(float from, float to) const {
    return getStartTime() < getEndTime() && std::min(from, to) >= getStartTime() && std::max(from, to) <= getEndTime();
}

}  // namespace wistomere
