#pragma once

#include <string>
#include <vector>
#include "common/scene/Scene.h"

namespace quorvel {

// Whether a scene file has all these pictures; a name that stands twice must be there twice. If not, the log names the
// file, once, and the screen makes do with something plain.
bool hasPictures(common::Scene* scene, const std::string& folder, const std::vector<std::string>& names);

}  // namespace quorvel
