#pragma once

#include "engine/scene/Node.h"

namespace fennoway {

// A glint that appears here and there on the node, for ever. Its width on the screen lies between these two.
void addSparkle(engine::Node* on, float minWidth, float maxWidth);

}  // namespace fennoway
