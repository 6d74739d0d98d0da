#pragma once

#include "engine/scene/Node.h"

#include <functional>
#include <string>

namespace muvex {
class SimpleButton;
}

namespace quorvel {

// A dark strip on top of a sliding panel, for a few small buttons. Wherever a finger moves up or down, the panel goes
// with it, between its two resting places.
class BannerWidget : public engine::Node {
public:
    bool init() override;

    float getBannerHeight() const { return height_; }  // how far the panel comes down
    virtual muvex::SimpleButton* addButton(const std::string& file);
    virtual void hide();         // the panel slides up
    virtual void capPosition();  // after it was moved by somebody else
    virtual void moveTo(const engine::Vec2& touch);

    // For the banner, but not on it yet: one that sinks when pressed, and a pale one.
    static engine::Node* createButton(const std::string& image, const std::string& pressedImage,
                                      const std::string& icon, std::function<void()> onClick);
    static engine::Node* createButton(const std::string& image, const std::string& icon, std::function<void()> onClick);

private:
    void listenToDrags();

    float height_ = 0;
    engine::Vec2 lastTouch_;
};

}  // namespace quorvel
