/*
 * Gives out the one shared Screen, made at the first call.
 */
#include "engine/render/Screen.h"

namespace engine {

Screen& Screen::get() {
    static Screen screen;
    return screen;
}

}  // namespace engine
