#pragma once

#include "engine/base/Ref.h"
#include "engine/math/Vec2.h"

#include <functional>

namespace engine {
class Node;
}

namespace muvex {
class Particle;
}

namespace quorvel {

// What the screens after a level and after a chapter have in common.
class Celebration {
public:
    // Confetti in ever new block colours, thrown up from a place in the layer, given in fractions of it.
    static muvex::Particle* throwConfetti(engine::Node* layer, const engine::Vec2& from);
    // The large button that leads on. It stands where the layer's layout has it: move it afterwards.
    static engine::Node* createContinueButton(engine::Node* layer, std::function<void()> onClick);
};

}  // namespace quorvel
