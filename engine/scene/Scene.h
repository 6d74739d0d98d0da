#pragma once

#include "engine/scene/Node.h"

namespace engine {

// The root of what the screen shows. As large as the screen, its lower-left corner at the position.
class Scene : public Node {
public:
    static Scene* create();
    Scene();
    bool init() override;

    // The whole picture, once for each camera. Those that draw into a target of their own come first, so that the
    // screen shows what they have just drawn; then the default one, then the others.
    void render(Renderer* renderer);
};

}  // namespace engine
