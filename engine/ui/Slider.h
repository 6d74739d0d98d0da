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

    void setPercent(int percent);  // calls nobody
    int getPercent() const { return percent_; }
    // Called only while a finger drags.
    void setOnChanged(std::function<void(int percent)> callback) { onChanged_ = std::move(callback); }
    void setOnDragBegan(std::function<void()> callback) { onDragBegan_ = std::move(callback); }
    void setOnDragEnded(std::function<void()> callback) { onDragEnded_ = std::move(callback); }
    void setEnabled(bool enabled);
    Sprite* getThumb() const { return thumb_; }
    Sprite* getProgress() const { return progress_; }

private:
    void listenToTouches();
    bool isTouchedAt(const Vec2& location) const;
    void dragTo(const Vec2& location);

    RefPtr<Sprite> track_;
    RefPtr<Sprite> progress_;
    RefPtr<Sprite> thumb_;
    RefPtr<TouchListener> listener_;
    Rect progressRect_;  // of the whole picture
    std::function<void(int)> onChanged_;
    std::function<void()> onDragBegan_;
    std::function<void()> onDragEnded_;
    int percent_ = 0;
};

}  // namespace engine
