#pragma once

#include "common/scene/Scene.h"
#include "engine/scene/Node.h"

#include <string>
#include <vector>

namespace quorvel {

// Scene files are laid out for the whole screen: shown smaller, with its middle in the middle of the panel.
engine::Node* addStage(engine::Node* content, common::Scene* pictures);

}  // namespace quorvel
