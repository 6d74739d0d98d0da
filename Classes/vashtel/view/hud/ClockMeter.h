#pragma once

#include "engine/scene/ProgressTimer.h"
#include "muvex/model/core/ScreenObject.h"

namespace vashtel {

class Planet;

// The twenty seconds of the Timelapse mode. Hourglasses round the planets turn it back; when it runs out the ship is
// lost. In other modes it is off the scene and does nothing.
class ClockMeter : public muvex::ScreenObject {
public:
    ~ClockMeter() override;
    bool init() override;
    void update(float dt) override;
    virtual void reset();

    void setPaused(bool paused);
    void setRunning(bool running);
    float getElapsed() const { return elapsed_; }
    void addClocks(Planet* planet);  // to one planet in four

private:
    void updateProgress();
    void showHurryUp();

    engine::ProgressTimer* timer_ = nullptr;  // a child
    float elapsed_ = 0;                       // 0 to 1
    float previousElapsed_ = 0;
    float fullScale_ = 1;
    bool enabled_ = false;
    bool paused_ = false;
    bool running_ = false;
    bool hurryShown_ = false;
};

}  // namespace vashtel
