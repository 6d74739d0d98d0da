#pragma once

#include "engine/scene/Layer.h"
#include "muvex/view/widgets/Button.h"

#include <functional>

namespace dreskel {

// What the screens that lie over the race have in common.
namespace overlays {

constexpr int SCREEN_Z = 100;
constexpr int PANEL_Z = 200;
constexpr int WIPE_Z = 500;

// --- Screens that need a height of 320 units shrink where a long phone leaves less. ---

float shrinkage();                                                 // 1 at most
void fillScreen(engine::Layer*, float scale = shrinkage());        // over the safe area
engine::Vec2 placeIn(const engine::Node* node, float x, float y);  // fractions of its content
void dim(engine::Layer* screen);                                   // behind its children, up to the very edges

// The screen takes no more touches, fades, calls `then` and goes.
void fadeAway(
    engine::Layer* screen, std::function<void()> then = [] {});
void flash(engine::Node* parent);  // black, for half a second

// --- Panels ---

engine::Node* addPanelGround(engine::Layer* panel, const engine::Size& size);  // gives the panel that size, too

struct Entrance {
    engine::Vec2 side;      // {1, 0} from the right, {0, -1} from below
    float share = 1;        // of the panel that comes into view
    bool draggable = true;  // then a tap beside it closes it as well
    bool shrinks = true;    // on a long phone
};
constexpr float ENTRANCE_TIME = 0.5f;  // seconds until a panel stands still and answers
// The back key closes it.
void rollIn(engine::Layer* panel, engine::Node* scene, const Entrance& entrance);
void removePanels(engine::Node* scene);  // at once

// --- Buttons ---

engine::Node* addIcon(engine::Node* parent, const std::string& name, float width, const engine::Vec2& position);
void makeButton(engine::Node* node, std::function<void()> onClick);  // it pops; without a click it does only that
muvex::SimpleButton* createButton(const std::string& picture, const engine::Vec2& position,
                                  std::function<void()> onClick);
void playClick();

}  // namespace overlays

}  // namespace dreskel
