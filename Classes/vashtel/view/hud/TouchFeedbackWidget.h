#pragma once

#include "engine/input/InputListener.h"
#include "engine/scene/Node.h"
#include "muvex/model/core/vars/AtomicRef.h"
#include "muvex/model/core/vars/Cancellable.h"

namespace vashtel {

// The ship's controls. The first finger is its power, a second one forces it onwards, and dragging widens or narrows
// its orbit. In the first levels a button shows where the finger belongs.
class TouchFeedbackWidget : public engine::Ref {
public:
    static constexpr int FIRST_LEVEL_WITHOUT_BUTTON = 5;

    ~TouchFeedbackWidget() override;
    virtual bool init();
    virtual void reset();  // for a new run, which first opens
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

    void hopPowerButton();                // "Here!"
    bool isAstray(engine::Touch* touch);  // beside the button; it is shown the way for as long as it is down
    void pointToButton();                 // in words, until a finger has found it
    bool touchBegan(engine::Touch* touch);
    void touchMoved(engine::Touch* touch);
    void touchEnded(engine::Touch* touch);

    bool enabled_ = false;
    muvex::AtomicRef<muvex::Cancellable*> opening_;  // done once the run is open
    muvex::AtomicRef<engine::TouchListener*> touchListener_;
    Finger primary_;
    Finger secondary_;
    muvex::AtomicRef<engine::Touch*> astray_;
    int64_t astraySince_ = 0;                       // milliseconds
    muvex::AtomicRef<muvex::Cancellable*> waking_;  // runs until the first press of a run
    bool pointsToButton_ = false;
    muvex::AtomicRef<engine::Node*> powerButton_;
};

}  // namespace vashtel
