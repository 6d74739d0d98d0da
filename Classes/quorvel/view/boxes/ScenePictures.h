#pragma once

#include <string>
#include <vector>
#include "common/scene/Scene.h"
#include "engine/scene/Node.h"

namespace quorvel {

// Whether a scene file has all these pictures; a name that stands twice must be there twice. If not, the log names the
// file, once, and the screen makes do with something plain.
bool hasPictures(common::Scene* scene, const std::string& folder, const std::vector<std::string>& names);

// Scene files are laid out for the whole screen: shown smaller, with its middle in the middle of the panel.
engine::Node* addStage(engine::Node* content, common::Scene* pictures);

}  // namespace quorvel
