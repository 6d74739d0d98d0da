#pragma once

#include "engine/math/Rect.h"

namespace engine {

// What the screen measures. Set by the view, read by everybody who lays something out.
struct Screen {
    Size designSize;          // units; what layers cover
    Rect visible;             // the part of it that the window shows
    Rect safe;                // the part of that without notches and bars
    Size pixels;              // the window, as it was opened
    Rect viewport;            // pixels of the window as it is now that show the picture
    float pixelsPerUnit = 2;  // of the window, for sharp text
    float contentScale = 2;   // pixels of a picture for each unit

    static Screen& get();
};

}  // namespace engine
