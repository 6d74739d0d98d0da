#pragma once

#include "engine/scene/Label.h"

namespace dreskel {

// The game's large cream letters.
namespace lettering {

engine::Label* plain(const std::string& text);
engine::Label* small(const std::string& text);
engine::Label* withShadow(const std::string& text);
void bounceTo(engine::Label* label, const std::string& text, int times = 1);  // drops in from twice its size

}  // namespace lettering

}  // namespace dreskel
