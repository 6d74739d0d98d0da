#pragma once

#include "engine/scene/Label.h"
#include "muvex/utils/render/nodehelper.h"

#include <functional>

namespace wistomere {

// The plates that the game's buttons are made of. Colours are 0xRRGGBB.
constexpr int GO_GREEN = 0x84BE88;
constexpr int CAPTION_GREY = 0x6D6E71;

muvex::nodehelper* newPlate(const engine::Size& size, int color);
muvex::nodehelper* newGreyPlate(const engine::Size& size);  // light, with a dark rim
engine::Label* addCaption(engine::Node* plate, const std::string& text, int fontSize,
                          int color);  // in its middle; it fits
void setCaption(engine::Node* plate, const std::string& text);

// It pops out and ticks when tapped, and does nothing during a wipe.
void makeButton(engine::Node* node, const std::string& name, std::function<void()> onClick);
void makeRaisedButton(engine::Node* plate, const std::string& name,
                      std::function<void()> onClick);                              // sinks onto a base
engine::Node* addBackButton(engine::Node* screen, std::function<void()> onClick);  // in its lower left corner
void addMenuButton(engine::Node* stage, std::function<void()> onClick);            // in its upper left corner
void tick();

constexpr float RAISED_BY = 2.5f;

}  // namespace wistomere
