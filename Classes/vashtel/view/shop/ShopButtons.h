#pragma once

#include "vashtel/view/Dress.h"

namespace vashtel {

// The ways into the shop, which tell how much the player can afford, and the purse. The caller places them.
namespace shop {

Node* createStoreButton();  // a tap unfolds the two below beside it, in its parent
Node* createCharacterSelectionButton();
Node* createThemeSelectionButton();

Node* createDialWithCount(int event, std::function<int()> count);
// A red number at that share of the node's size. It is counted anew after the event, and absent at 0.
void addCountBubble(Node* node, int event, std::function<int()> count, const Vec2& place, bool wiggle);

Node* addCoinWidget(Node* layer);  // in the top right corner of the screen

}  // namespace shop

}  // namespace vashtel
