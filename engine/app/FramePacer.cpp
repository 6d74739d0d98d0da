#include "engine/app/FramePacer.h"

#include <algorithm>
#include <cmath>

namespace engine {

int FramePacer::due(double seconds) {
    const double updates = seconds / STEP;
    // A display of about 60 Hz gets one update a picture: the small difference would show as a stutter.
    if (pacedByDisplay_ && std::abs(updates - 1) < 0.25) return 1;
    waiting_ += updates;
    const double whole = std::floor(waiting_);
    waiting_ -= whole;
    return static_cast<int>(std::min<double>(whole, MOST));
}

}  // namespace engine
