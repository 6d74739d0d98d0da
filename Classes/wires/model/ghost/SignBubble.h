#pragma once

#include "muvex/model/core/ScreenObject.h"

#include <functional>

namespace wires {

// A round arrow at the edge of the screen that points to something far away, with a small picture of it inside.
class SignBubble : public muvex::ScreenObject {
public:
    struct Settings {
        std::function<engine::Vec2()> source;  // where it points from, in its parent's space, as is the target
        float margin = 0;                      // how far it keeps from the target
        float hideDistance = 0;                // between source and target
        engine::Rect bounds;                   // on the screen
    };

    static SignBubble* create(Settings settings);

    void setSourcePositionSupplier(std::function<engine::Vec2()> source) { settings_.source = std::move(source); }
    void setSign(engine::Node* sign);  // it stays upright
    void setTarget(engine::Node* target);
    engine::Node* getTarget() const { return target_; }
    void setFadedOut(bool fadedOut);
    bool isFadedOut() const { return fadedOut_; }
    void setTargetPosition(const engine::Vec2& position);  // goes a tenth of the way

    void update(float dt) override;

private:
    engine::Vec2 placeOnScreen(const engine::Vec2& source, const engine::Vec2& target) const;

    Settings settings_;
    engine::Node* arrow_ = nullptr;  // children
    engine::Node* sign_ = nullptr;
    engine::RefPtr<engine::Node> target_;
    bool fadedOut_ = true;
};

}  // namespace wires
