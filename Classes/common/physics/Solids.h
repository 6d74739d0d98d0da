#pragma once

#include "common/physics/Scale.h"

namespace common {

// As Scale::sync, for a solid thing that is modelled lying down. It keeps its tilt about x and y.
void sync3d(const Scale& scale, const b2Body* body, engine::Node* solid);

}  // namespace common
