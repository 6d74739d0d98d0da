#pragma once

#include "vashtel/view/Dress.h"

namespace vashtel {

// A card that rolls in over the scene from below. What it shows lies on its page, which is shrunk on a narrow screen.
class Panel : public engine::Layer {
public:
    // The distance is measured for the panel at its full size. One that can be swiped also goes with a tap beside it.
    void rollIn(float distance, float dragDistance, bool canBeSwiped);
    void hide();
    void whenHidden(std::function<void()> listener);  // after rollIn()

    // Dims the scene at that z-order and hides its displays until the panel goes, and adds a "Back" button, which it
    // returns. After rollIn().
    Node* takeOverScreen(int dimZ, const engine::ColorRgbaF& dimColor);

    static Node* createCloseButton(std::function<void()> onClose);  // in the corner of the scene
    static Node* createCloseRolloutButton(engine::Layer* layer);

protected:
    void initPanel(const char* name, const Size& size, const engine::ColorRgb& color);
    void addHeading(const char* text);  // hangs from the lower edge

    Node* page_ = nullptr;  // a child
};

}  // namespace vashtel
