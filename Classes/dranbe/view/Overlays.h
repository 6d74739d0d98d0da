#pragma once

#include "dranbe/model/Basics.h"
#include "dranbe/model/LevelMetaData.h"

#include <functional>
#include <string>

namespace dranbe::view {

// What the sheets that lie over a level have in common.
Node* addOverlay(int zOrder, const std::string& name);  // as large as the main layer
void fadeAway(Node* node, float seconds = 0.25f);       // deaf at once, and then removed
void catchSecondTap(Node* leaving);                     // for a moment, where it is: it would drop the sausage
bool isCovered(const Node* node);                       // by what came after a finger was put down on it
void removeWithLevel(std::function<void()> remove);     // runs when the loaded level goes

// Runs from `from` into the two colours.
Node* addGradient(Node* parent, const engine::ColorRgba& from, const engine::ColorRgba& bottom,
                  const engine::ColorRgba& top, float seconds = 0.25f);
void addBandTitle(Node* overlay, const std::string& text);  // sinks in near the lower edge
Node* addCross(Node* parent);                               // in the upper right corner

// A white wipe, behind which the level is loaded and the screen (which may be null) removed.
void wipeToLevel(Node* screen, const model::LevelMetaData& meta);

}  // namespace dranbe::view
