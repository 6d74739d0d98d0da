#pragma once

#include "engine/scene/Node.h"

namespace wistomere {

// Scraps of the paper that the people's clothes are cut from rain from the top of the screen, for some three seconds.
engine::Node* rainPaper(engine::Node* stage);

}  // namespace wistomere
