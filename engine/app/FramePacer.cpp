#include "engine/app/FramePacer.h"

#include <algorithm>
#include <cmath>

namespace engine {

int FramePacer::due(double seconds) {
    const double updates = seconds / STEP;
    // A display of about 60 Hz gets one update a picture: the small difference would show as a stutter. The window may
    // move to another display at any time. A picture that came late says nothing about that.
    const bool isAboutOne = std::abs(updates - 1) < 0.25;
    if (isAboutOne) mean_ += (updates - mean_) / 60;
    if (pacedByDisplay_ && isAboutOne && std::abs(mean_ - 1) < 0.03) return 1;
    waiting_ += updates;
    const double whole = std::floor(waiting_);
    waiting_ -= whole;
    return static_cast<int>(std::min<double>(whole, MOST));
}

}  // namespace engine
