#pragma once

#include "engine/base/Ref.h"
#include "engine/math/Vec2.h"

#include <functional>

namespace engine {
class InputListener;
class Node;
}  // namespace engine

namespace muvex {

// What makes a node a button. The node keeps it as its user object.
class ButtonData : public engine::Ref {
public:
    static ButtonData* of(engine::Node* node);  // null for a node that is no button

    engine::Vec2 pressPosition;                 // from the node's anchor
    engine::InputListener* listener = nullptr;  // lives as long as the node does
    std::function<void()> callback;
    bool pressed = false;
    engine::Vec2 areaScale{1.25f, 1.25f};
    engine::Vec2 areaAnchor{0.5f, 0.5f};
    int soundId = -1;
};

}  // namespace muvex
