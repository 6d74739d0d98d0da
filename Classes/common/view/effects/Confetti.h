#pragma once

#include "engine/math/Color.h"
#include "engine/math/Vec2.h"

#include <functional>

namespace engine {
class Node;
}

namespace muvex {
class Particle;
}

namespace common {

// A handful of pastel pieces, thrown up from the middle of the layer's lower edge. All are gone within two seconds.
void throwConfetti(engine::Node* layer);

struct ConfettiFountain {
    std::function<engine::ColorRgb()> nextColor;  // asked in every frame
    engine::Vec2 place{0.5f, 0};                  // in fractions of the layer
    int zOrder = 0;
    float seconds = 0;  // 0: without end
};

// Confetti in ever new colours, until its time is over, it is ended, or it leaves with its layer.
muvex::Particle* confettiFountain(engine::Node* layer, const ConfettiFountain& settings);

}  // namespace common
