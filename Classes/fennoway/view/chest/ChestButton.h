#pragma once

#include "engine/scene/Node.h"

namespace fennoway {

// The sewing box with the night in it. It bobs and glints; the caller places it and makes it a button.
engine::Node* createChestButton();

}  // namespace fennoway
