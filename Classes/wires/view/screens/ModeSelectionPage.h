#pragma once

#include "engine/scene/Node.h"
#include "wires/model/LevelType.h"

namespace wires {

// A page of the menu: a picture of each world, to be ticked or not. Those that aren't open yet wear a lock.
class ModeSelectionPage {
public:
    static engine::Node* create(const engine::Size& size);

private:
    static void addLock(engine::Node* preview);
    static void addCheckBox(engine::Node* preview, LevelType type);
};

}  // namespace wires
