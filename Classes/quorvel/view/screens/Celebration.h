#pragma once

#include "engine/base/Containers.h"
#include "engine/math/Vec2.h"

#include <functional>
#include <vector>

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
    // From both lower corners, and less of it. It goes on until each is ended.
    static std::vector<engine::RefPtr<muvex::Particle>> throwConfettiFromCorners(engine::Node* layer);
    static void throwConfettiOver(engine::Node* scene, float seconds);  // from there, over the whole screen
    static void cheer();
    // The large button that leads on. It stands where the layer's layout has it: move it afterwards.
    static engine::Node* createContinueButton(engine::Node* layer, std::function<void()> onClick);
};

}  // namespace quorvel
