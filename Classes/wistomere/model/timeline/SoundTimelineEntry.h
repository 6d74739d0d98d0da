#pragma once

#include "engine/base/RefPtr.h"
#include "engine/frame/Action.h"
#include "wistomere/model/timeline/TimelineEntry.h"

#include <memory>

namespace wistomere {

class Timeline;

// A recording of the narrator. It keeps within a quarter of a second of the story, also while that is dragged.
class SoundTimelineEntry : public IntervalTimelineEntry {
public:
    SoundTimelineEntry(Timeline* timeline, float start, float duration, std::string path)
        : IntervalTimelineEntry(start, start + duration), timeline_(timeline), path_(std::move(path)) {}
    ~SoundTimelineEntry() override { stopSound(); }

    void change(float from, float to) override;
    void playSound();
    void stopSound();

private:
    void onStarted(int id);
    void keepInStep();
    void fade(engine::Action* action);

    Timeline* timeline_;
    std::string path_;
    std::shared_ptr<bool> request_;  // there while the sound is asked for and hasn't started
    int id_ = -1;
    double playbackStart_ = 0;  // seconds of active time at which the sound's beginning was, or would have been, heard
    engine::RefPtr<engine::Ref> syncOwner_;
};

}  // namespace wistomere
