#pragma once

namespace engine {

// Says how many updates are due in a window. The game always gets 60 a second, whatever the display does.
class FramePacer {
public:
    static constexpr double STEP = 1.0 / 60;  // seconds
    static constexpr int MOST = 4;            // updates for one picture; what is more is dropped

    explicit FramePacer(bool pacedByDisplay = false) : pacedByDisplay_(pacedByDisplay) {}

    // After this much time has passed since the last call.
    int due(double seconds);
    double untilNext() const { return (1 - waiting_) * STEP; }  // seconds

private:
    bool pacedByDisplay_;
    double waiting_ = 0;  // updates, a fraction below 1
    double mean_ = 1;     // updates for one picture that came in time, over about a second
};

}  // namespace engine
