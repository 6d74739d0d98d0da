#pragma once

#include "muvex/model/core/ScreenObject.h"

#include <string>
#include <vector>

namespace common {
class EffectManager;
}

namespace wires {

// The bubbles in which players wait for a tap, and the signs beside them.
class Bubbles {
public:
    struct Sign {
        std::string text;
        engine::Size size{50, 20};
        engine::Rect textBox{0.2f, 0.2f, 0.6f, 0.6f};  // fractions of the sign
    };

    // Shows a bubble round the node and lets the two drift together. The caller ends it.
    static muvex::ScreenObject* enclose(engine::Node* node, int zOrder);

    void add(engine::Node* node, int zOrder);
    // Upright for somebody who falls along `normal`, and so many units further along it.
    void raise(const Sign& sign, const engine::Vec2& at, const engine::Vec2& normal, float distance);
    void raiseNameTag(const std::string& name, const engine::Vec2& at, const engine::Vec2& normal);
    bool hasSigns() const { return !signs_.empty(); }

    void pop(common::EffectManager& effects);  // the bubbles burst, the signs fold away
    void clear();                              // at once, and what is still popping

private:
    struct Bubble {
        engine::RefPtr<muvex::ScreenObject> skin;
        engine::RefPtr<engine::Node> inside;
    };

    void raise(engine::Node* label, const Sign& sign, const engine::Vec2& at, const engine::Vec2& normal);

    std::vector<Bubble> bubbles_;
    std::vector<engine::RefPtr<muvex::ScreenObject>> signs_;
    std::vector<engine::RefPtr<muvex::ScreenObject>> leaving_;  // since the last pop; most have gone
};

}  // namespace wires
