#pragma once

#include "engine/base/Containers.h"
#include "engine/scene/Node.h"

#include <vector>

namespace vashtel {

class Planet;

// Each run begins under the ship: the first planet opens out of its middle, the way on grows from it, and what lies
// ahead follows. Only pictures grow; walls and bodies are there from the beginning.
class RunOpening : public engine::Ref {
public:
    static RunOpening* create();  // follows the restarts of the running game
    ~RunOpening() override;

private:
    // A picture, and how large it is in the end. That of a way is drawn in the world's own units, and grows from the
    // middle of a planet.
    struct Part {
        engine::RefPtr<engine::Node> node;
        float from, length;  // seconds
        engine::Vec2 origin;
        float scale = node->getScale();
    };

    void begin();
    void finish();
    void forget(Planet* planet);  // which may come back at once, somewhere else
    void show(float seconds);
    void lightArrows(float seconds);
    void uncover();  // what lies ahead

    std::vector<Part> parts_;
    engine::RefVector<engine::Node> covered_;
};

}  // namespace vashtel
