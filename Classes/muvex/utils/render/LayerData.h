#pragma once

#include "engine/base/Ref.h"
#include "engine/math/Vec2.h"

#include <functional>
#include <vector>

namespace engine {
class InputListener;
class Node;
}  // namespace engine

namespace muvex {

// What makes a layer a roll-out panel. The layer keeps it as its user object while the panel is shown.
class LayerData : public engine::Ref {
public:
    static LayerData* of(engine::Node* layer);  // null for a layer that is no panel, or that is leaving

    virtual void hideLayer();  // tells the listeners, moves the panel home and removes it

    engine::Node* layer = nullptr;
    engine::Vec2 home;               // where the panel came from
    engine::Vec2 lastTouchLocation;  // in the world
    engine::Vec2 dragStartPosition;  // of the panel
    std::vector<std::function<void()>> hideListeners;
    engine::InputListener* dragListener = nullptr;
};

}  // namespace muvex
