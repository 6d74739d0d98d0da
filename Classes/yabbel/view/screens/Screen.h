#pragma once

#include "engine/scene/Layer.h"

#include <functional>

namespace yabbel {

// What lies over the card table between two levels. It is as large as the part of the display that is free of notches.
class Screen : public engine::Layer {
public:
    using Action = std::function<void()>;

    void leave(const Action& then);  // with a wipe; not while a dialog or another wipe is up

protected:
    Screen();

    void leaveOnTouch(Action then);                    // anywhere off a button
    void showHint(engine::ColorRgb ink, float delay);  // that a tap leads on
};

}  // namespace yabbel
