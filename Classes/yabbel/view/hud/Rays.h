#pragma once

#include "engine/scene/Node.h"

namespace yabbel {

// Short strokes that fly apart around something that fits, as large as `size`.
void throwRays(engine::Node* layer, const engine::Vec2& middle, const engine::Size& size, int count,
               const engine::ColorRgb& color);

}  // namespace yabbel
