#pragma once

#include "engine/input/InputListener.h"
#include "engine/scene/Node.h"
#include "muvex/model/core/vars/AtomicRef.h"

namespace vashtel {

// The ship's controls. The first finger is its power, a second one forces it onwards, and dragging widens or narrows
// its orbit. In the first levels a button shows where the finger belongs.
class TouchFeedbackWidget : public engine::Ref {
public:
    ~TouchFeedbackWidget() override;
    virtual bool init();
    virtual void reset();  // for a new run
    virtual void setEnabled(bool enabled);
    bool isEnabled() const { return enabled_; }
    virtual void setDoubleTouchEnabled(bool enabled);
    virtual void setPowerButtonShown(bool shown);  // its node is named "powerButton"

private:
    struct Finger {
        muvex::AtomicRef<engine::Touch*> touch;  // null while it is up
        muvex::AtomicRef<engine::Node*> circle;

        void press(engine::Touch* touch);
        void lift();
    };

    void hopPowerButton();  // "Here!"
    bool touchBegan(engine::Touch* touch);
    void touchMoved(engine::Touch* touch);
    void touchEnded(engine::Touch* touch);

    bool enabled_ = false;
    muvex::AtomicRef<engine::TouchListener*> touchListener_;
    Finger primary_;
    Finger secondary_;
    muvex::AtomicRef<engine::Node*> powerButton_;
};

}  // namespace vashtel
