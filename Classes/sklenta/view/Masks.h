#pragma once

#include "common/view/WorldLayer.h"
#include "engine/scene/Camera.h"

// Which camera draws a node. Nodes don't inherit a mask: each that is added gets its own.
namespace sklenta::view {

inline constexpr unsigned short FLAT_WORLD = engine::Camera::USER1;
inline constexpr unsigned short SOLID_WORLD = common::WorldLayer::get3dWorldCameraMask();
inline constexpr unsigned short INTERFACE = common::WorldLayer::getUiCameraMask();

}  // namespace sklenta::view
