#pragma once

#include "engine/input/InputListener.h"
#include "muvex/model/core/vars/AtomicRef.h"

#include <vector>

namespace muvex {

// The listeners that an input handler has with the current session's scene. They stay alive here, and
// can be taken back also when the session has ended meanwhile.
class SceneListeners {
public:
    void add(engine::InputListener* listener, engine::Node* node = nullptr);
    void removeAll();

private:
    std::vector<AtomicRef<engine::InputListener*>> listeners_;
};

}  // namespace muvex
