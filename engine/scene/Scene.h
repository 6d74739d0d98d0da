#pragma once

#include "engine/scene/Node.h"

namespace engine {

// The root of what the screen shows.
class Scene : public Node {
public:
    static Scene* create();
    Scene();
    bool init() override;
};

}  // namespace engine
