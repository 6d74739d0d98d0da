#pragma once

#include "engine/input/InputListener.h"

namespace shapes {

// How a level's board is played with. The board holds one.
class GridTouchListener : public engine::TouchListener {
public:
    virtual void setInputEnabled(bool enabled) = 0;
    virtual bool isInputEnabled() const = 0;

    // The board goes. The listener takes away what it has put on the screen, and leaves the board alone from now on.
    virtual void detach() = 0;
};

}  // namespace shapes
