#pragma once

#include "engine/scene/Label.h"

// Words across the board. `screen` is a node as large as the safe area.
namespace fennoway {

// "2 minutes left!", on a band whose lower edge is at `bottom`. In the last minute it comes with a sound.
void showReminder(engine::Node* screen, float bottom, int remainingSeconds, const engine::ColorRgb& color);

// The last words of a game come letter by letter, in the middle, and stay until they are hidden.
engine::Label* showGameOverMessage(engine::Node* screen, const std::string& text, const engine::ColorRgba& color,
                                   const engine::Vec2& offset);
void hideTimesUpMessage(engine::Label* label);

// A word of praise slides across the top: "Great" at 1, "Astonishing" from 7 on.
void showComboEffect(engine::Node* screen, int index);

}  // namespace fennoway
