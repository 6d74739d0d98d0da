#pragma once

#include "engine/math/Ease.h"

namespace engine {
class Node;
}

// How a button asks to be pressed. Give it its size and colour first: the movements start from those, and go on for
// ever.
namespace common {

void beckon(engine::Node* button);  // it fades in, bobs and breathes
void beat(engine::Node* button, float pause, float swell = 1.08f);
void breathe(engine::Node* button, float in = 0.5f, float out = 0.5f);  // seconds

// How many of what it offers are left, on a red disc at its shoulder; nothing at 0. `width` is the button's on screen.
void showStock(engine::Node* button, float width, int count);

// The face swells and flashes white after each pause. Stripes, a child of it, sweep across at the same pace.
void flashNowAndThen(engine::Node* face, float pause, engine::EaseType swell);
void sweepNowAndThen(engine::Node* stripes, float pause);

}  // namespace common
