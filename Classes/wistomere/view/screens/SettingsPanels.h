#pragma once

#include "engine/scene/Node.h"

namespace wistomere {

// Boxes of buttons that roll in from the bottom, and out again at a touch beside them.
void rollInSettingsPanel(engine::Node* stage);
void rollInLanguagePanel(engine::Node* stage);

}  // namespace wistomere
