#pragma once

#include "engine/input/InputListener.h"

namespace vashtel {

// Tells a beginner who drags the finger about to keep it still, with more patience each time.
class TouchMoveListener : public engine::Ref {
public:
    static TouchMoveListener* create();
    ~TouchMoveListener() override;

private:
    void init();
    void track(float distance);
    static void warn();

    engine::RefPtr<engine::TouchListener> listener_;
    float movedDistance_ = 0;
    float moveThreshold_ = 250;
    bool tracking_ = false;
};

}  // namespace vashtel
