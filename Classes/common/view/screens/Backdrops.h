#pragma once

#include "engine/math/Color.h"

namespace engine {
class Node;
}

// What covers the display up to its edges, notches included. The parent lies on the scene, unscaled, and is in its
// place.
namespace common {

engine::Node* coverDisplay(engine::Node* parent, engine::Node* sheet,
                           int zOrder = 0);  // sizes, places and gives the sheet
engine::Node* addBackdrop(engine::Node* parent, const engine::ColorRgba& color, int zOrder = 0);
engine::Node* flashBlack(engine::Node* parent, int zOrder);  // comes and goes in half a second
engine::Node* addFramedShade(engine::Node* parent,
                             int zOrder);  // half dark, with a white rim; this parent may be scaled

// Black below the safe area, where there is such a strip: an advertisement stands on it. It is named "unsafeBand".
void addUnsafeBand(engine::Node* parent);

}  // namespace common
