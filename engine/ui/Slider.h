#pragma once

#include "engine/input/InputListener.h"
#include "engine/scene/Sprite.h"

#include <functional>
#include <string>

namespace engine {

// A thumb on a track, from 0 to 100 %. It swallows its touches, so that a dialog behind it doesn't move.
class Slider : public Node {
public:
    // Names of sprite frames.
    static Slider* create(const std::string& track, const std::string& progress, const std::string& thumb);
    bool init(const std::string& track, const std::string& progress, const std::string& thumb);
    using Node::init;

    void setPercent(float percent);  // calls nobody
    float getPercent() const { return percent_; }
    // Called only while a finger drags.
    void setOnChanged(std::function<void(float percent)> callback) { onChanged_ = std::move(callback); }
    void setEnabled(bool enabled);
    Sprite* getThumb() const { return thumb_; }
    Sprite* getTrack() const { return track_; }
    Sprite* getProgress() const { return progress_; }

private:
    RefPtr<Sprite> track_;
    RefPtr<Sprite> progress_;
    RefPtr<Sprite> thumb_;
    RefPtr<TouchListener> listener_;
    std::function<void(float)> onChanged_;
    float percent_ = 0;
};

}  // namespace engine
