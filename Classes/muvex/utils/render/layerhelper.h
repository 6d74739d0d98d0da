#pragma once

#include "muvex/utils/render/LayerData.h"
#include "muvex/utils/render/nodehelper.h"

namespace engine {
class Touch;
}

namespace muvex {

// Builds layers, and panels that roll in from a side of their parent. A panel can be dragged back, and leaves when it
// is dragged far enough, when a tap lands outside it, or by hiderollout():
//
//     layerhelper::set(menu)->addrolloutlistener([] { resume(); })->rollout({1, 0}, width, width, {0, 0});
class layerhelper : public nodehelper {
public:
    constexpr layerhelper() = default;

    static layerhelper instance;

    static layerhelper* helper() { return &instance; }
    static layerhelper* set(engine::Layer* layer);
    static layerhelper* newlayer();

    layerhelper* touch(bool enabled);

    // --- Panels ---
    // `side` is where the panel comes from: {1, 0} right, {-1, 0} left, {0, 1} top, {0, -1} bottom. It moves in by
    // `distance`. Players can drag it `dragDistance` from its start freely, and further against resistance.
    layerhelper* rollout(const engine::Vec2& side, float distance, float dragDistance, const engine::Vec2& offset);
    layerhelper* disablerollouttouch();                             // the next panel can't be dragged or tapped away
    layerhelper* addrolloutlistener(std::function<void()> onHide);  // for this panel, or for the next one
    layerhelper* hiderollout();
    layerhelper* cancelnextrollout();  // the panel that was being made won't come: tells those who wait for its end

    // Catches taps anywhere, once: until `onTap` returns true. It stands at local z-order z of the layer, behind the
    // other children there when `below` is set.
    layerhelper* addbegintaplistener(std::function<bool(engine::Touch*)> onTap, int z, bool below);

    engine::Node* getNode() override;
    void clearNode() override { layer_ = nullptr; }

private:
    engine::Layer* layer_ = nullptr;
    bool withoutTouch_ = false;
    std::vector<std::function<void()>> nextHideListeners_;
};

}  // namespace muvex
