#include "engine/app/FramePacer.h"

#include <algorithm>
#include <cmath>

namespace engine {

int FramePacer::due(double seconds) {
    const double updates = seconds / STEP;
    mean_ += (std::min<double>(updates, MOST) - mean_) / 60;
    // A display of about 60 Hz gets one update a picture: the small difference would show as a stutter. The window may
    // move to another display at any time.
    if (pacedByDisplay_ && std::abs(updates - 1) < 0.25 && std::abs(mean_ - 1) < 0.03) return 1;
    waiting_ += updates;
    const double whole = std::floor(waiting_);
    waiting_ -= whole;
    return static_cast<int>(std::min<double>(whole, MOST));
}

}  // namespace engine
