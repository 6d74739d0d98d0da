#pragma once

#include "muvex/view/Layer.h"

namespace wires {

// An empty menu scene. The game's own menu is a layer over the play.
class BRQMenuScene : public muvex::MenuScene {};

}  // namespace wires
