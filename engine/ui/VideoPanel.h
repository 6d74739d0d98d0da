#pragma once

#include "engine/scene/Sprite.h"

#include <functional>
#include <string>

namespace engine {

// The place of a short film, without controls. This engine decodes none: for "help.mp4" it shows the picture
// "help.png", and reports the end after a few seconds as a film would. Its anchor is its middle.
class VideoPanel : public Node {
public:
    enum class Event { Playing, Stopped, Completed };
    static constexpr float DURATION = 5;  // seconds

    static VideoPanel* create(const std::string& file);  // no name: an empty panel
    bool init() override;

    void setFileName(const std::string& file);
    void setKeepAspectRatio(bool keep);  // whole and centred in the panel, instead of stretched over it
    void setContentSize(const Size& size) override;
    void setEventCallback(std::function<void(Event)> callback) { callback_ = std::move(callback); }

    void play();  // from where it stands
    void stop();  // and back to the start
    void seekTo(float seconds);
    bool isPlaying() const { return playing_; }

    void update(float dt) override;

private:
    void fitPicture();
    void report(Event event);

    std::string file_;
    RefPtr<Sprite> picture_;
    std::function<void(Event)> callback_;
    bool keepsAspectRatio_ = false;
    bool playing_ = false;
    float time_ = 0;
};

}  // namespace engine
