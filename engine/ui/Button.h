#pragma once

#include "engine/input/InputListener.h"
#include "engine/scene/Sprite.h"

#include <functional>
#include <string>

namespace engine {

// A picture to press. It takes its touches for itself, but in a scroll view it leaves them to the view as well, so
// that a drag may begin on a button.
class Button : public Sprite {
public:
    enum class TouchEventType { Began = 0, Moved = 1, Ended = 2, Cancelled = 3 };
    // Ended: lifted above the button; cancelled: beside it, or after it has dragged the view.
    using Callback = std::function<void(Ref* sender, TouchEventType type)>;

    // Picture files; without one for a state the normal one stays.
    static Button* create(const std::string& normal, const std::string& pressed = "", const std::string& disabled = "");
    Button();
    bool init(const std::string& normal, const std::string& pressed, const std::string& disabled);
    using Sprite::init;

    void setTouchListener(Callback callback) { onTouch_ = std::move(callback); }
    Vec2 getTouchBeganPosition() const { return began_; }
    Vec2 getTouchEndPosition() const { return ended_; }
    void setEnabled(bool enabled);
    bool isEnabled() const { return listener_->isEnabled(); }

protected:
    virtual void onPressed() {}  // lifted above the button, before the callback

private:
    void show(const std::string& picture);
    void report(TouchEventType type);

    RefPtr<TouchListener> listener_;
    std::string normal_;
    std::string pressed_;
    std::string disabled_;
    std::string shown_;
    Callback onTouch_;
    Vec2 began_;
    Vec2 ended_;
};

}  // namespace engine
