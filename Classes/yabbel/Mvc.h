#pragma once

#include "common/app/Mvc.h"

namespace yabbel {

class Controller;
class GridLayer;
class Model;

// The game's model, controller and board. All are null until loading has ended.
struct Mvc : common::Mvc<Model, Controller, GridLayer> {
    static GridLayer* gridLayer() { return layer(); }
};

}  // namespace yabbel
