#pragma once

#include "common/view/ScenePanel.h"
#include "shapes/view/Click.h"

namespace fennoway {

using shapes::playClickSound;

engine::Layer* addScreenLayer(int zOrder);  // empty, over the safe area of the running scene
void addTurningButtons(engine::Node* screen, int zOrder);

// What the screens over the game have in common. Each is made, filled and shown by its open().
class Screen : public common::ScenePanel {
protected:
    static constexpr Button POP_OUT{Press::PopOut};
    static constexpr Button ONE_SHOT{Press::PopOut, true};

    void load(const std::string& name, const Settings& settings);  // "scenes/NAME"; the screen takes that name

    void showOnceDimmed();  // it fades in when the game behind it is covered, not meanwhile

    // For pictures and places without which the screen is broken: null, with a line in the log, when one is missing.
    common::Image* require(const std::string& name) const { return getLayout()->require(name); }
    engine::Node* requireSprite(const std::string& name) const;
    // The button that leads on. When it is missing any tap does, so that nobody is locked in.
    engine::Node* wayOut(const std::string& name);

    static engine::Node* addHeading(engine::Node* parent, engine::Node* banner, const std::string& text, int zOrder);
};

}  // namespace fennoway
