#pragma once

#include "common/view/speech/SpeechLabel.h"

namespace yabbel {

// Pops up at that place, as far as the layer's edges allow, and is gone within a second.
common::SpeechLabel* showPraiseBubble(engine::Node* layer, const std::string& words, engine::Vec2 at);

}  // namespace yabbel
