#pragma once

#include "engine/scene/Label.h"
#include "engine/scene/Layer.h"
#include "muvex/model/events/Event.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "vashtel/model/themes/Palette.h"

#include <functional>
#include <string>

namespace vashtel {

// Screens are written with these.
using engine::Node;
using engine::Size;
using engine::Vec2;
using muvex::actionhelper;
using muvex::buttonhelper;
using muvex::colorhelper;
using muvex::labelhelper;
using muvex::layerhelper;
using muvex::nodehelper;
using muvex::primitivehelper;
using muvex::spritehelper;

// What lies above what on the scene.
namespace level {
constexpr int BAR = 1;       // praise and reels lie over the clock
constexpr int BUBBLE = 2;    // over the bar
constexpr int SCREEN = 310;  // pause, menu, game over
constexpr int STRIP = 400;   // messages, prompts, the reward
constexpr int CANDY = 588;
constexpr int PANEL = 600;  // shop and help
constexpr int WARNING = 700;
constexpr int COINS = 900;
constexpr int MODAL = 1000;
}  // namespace level

// The look and the habits that all screens share.
namespace dress {

const Palette& palette();
engine::ColorRgb inkOn(const engine::ColorRgb& ground);  // white, unless that couldn't be read there
engine::Label* addRim(engine::Label* label);             // for white words over the world, which may be white too
void addRim(Node* sprite, const char* picture);          // the same for a white picture, which is named again

// Pages are laid out for this width, and shrunk by fit() on a screen that is narrower.
constexpr float PAGE_WIDTH = 320;
float fit();
Node* createPage();  // fills the safe area when it is placed at that area's corner

// --- Buttons. The caller adds and places them. ---
struct RoundButton {
    const char* name;
    std::string icon;
    float width;
    bool once = false;
    float reach = 1;  // of the field that answers, in widths
};
Node* createRoundButton(const RoundButton& look, std::function<void()> onTap);

struct BoxButton {
    const char* name;
    std::string text;
    Size size = {150, 25};
    int fontSize = 13;
    bool once = false;
    float reachDown = 0;  // from its middle, where there is room: on a long phone, pages are shrunk and thumbs are not
};
Node* createBox(const BoxButton& look);  // one that only looks like a button
Node* createBoxButton(const BoxButton& look, std::function<void()> onTap);

Vec2 lastTouch();  // where a finger last left a button

// --- Movements ---
void popIn(Node* node, float delay);
void hop(Node* node, float factor, float delay = 0);  // swells once
void popOut(Node* node, float delay, bool remove);
void wobble(Node* node);  // now and then, for ever
// A picture that fills clockwise at a button after a second's wait, and then calls.
Node* createCountdown(const char* picture, float width, float seconds, std::function<void()> onFull);
void stopCountdown(Node* countdown);  // for good

// A photo in its frame, tilted, in the middle of a screen.
void addPhoto(Node* photo, Node* screen, int z);

// The node hears the event for as long as it is on stage.
void listen(Node* node, int event, std::function<void(muvex::Event*)> onEvent);

// For what is shown of a run and might outlast it: it goes when the next one begins.
void endWithRun(Node* node);

}  // namespace dress

}  // namespace vashtel
