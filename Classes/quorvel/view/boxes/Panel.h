#pragma once

#include "engine/math/Color.h"
#include "quorvel/view/boxes/ModalMessageRegistry.h"

#include <functional>
#include <string>

namespace quorvel {

// A message box that a screen fills with content of its own. Play stands still until it goes.
//
//     Panel panel("help");
//     if (!panel.mayOpen()) return;
//     panel.addContent({300, 180});
//     ...
//     panel.open("Help");
class Panel {
public:
    static constexpr float TALL_FRAME = 120;  // for setFrameHeight()

    explicit Panel(const char* id);  // one that the message registry knows

    static void closeAllThatHoldPlay();

    bool mayOpen() const;                         // false while another box doesn't allow it
    void keepPlayGoing() { holdsPlay_ = false; }  // also while it is open
    void makeModal();                             // it can't be swiped away, and keeps all touches to itself

    // A node whose origin is the middle of this room. Without content the box shows a text.
    engine::Node* addContent(const engine::Size& size);
    void setFrameHeight(float height) { frameHeight_ = height; }  // of title and buttons
    void open(const std::string& title, const std::string& text = "");

    engine::RefPtr<MessageRectangleLayer> box;
    engine::RefPtr<modal::DisplayBuilder> display;

private:
    const char* id_;
    bool holdsPlay_ = true;
    engine::RefPtr<engine::Node> content_;
    float frameHeight_ = 100;
};

// Buttons on a panel. Touches that slide off them go on to what is behind, so that the panel can be swiped away.
struct TextButton {
    engine::Size size;
    engine::ColorRgb color;
    std::string text;
    std::function<void()> onClick;  // reacts once
    float textShare = 0.85f;        // of its width, at most

    engine::Node* addTo(engine::Node* parent, const engine::Vec2& position) const;
};

struct RoundButton {
    std::string name;
    std::string icon;  // a picture
    std::function<void()> onClick;
    bool disableOnClick = false;

    engine::Node* addTo(engine::Node* parent, const engine::Vec2& position) const;
};

}  // namespace quorvel
