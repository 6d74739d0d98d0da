#pragma once

#include "common/scene/Scene.h"
#include "engine/scene/Node.h"

namespace fennoway {

// Pale bars that race to the right inside the outline of a picture, which turns blue. It lies where the picture does.
engine::Node* createLineEffect(engine::Node* layer, common::Image* mask);

}  // namespace fennoway
