#pragma once

#include "common/app/Mvc.h"

namespace simulation {

// The model, the controller and the layer of a small scene.
template <class Model, class Controller, class Layer>
struct Mvc : common::Mvc<Model, Controller, Layer> {
    // The layer is not in a scene yet.
    static void init() {
        Mvc::create();
        Mvc::model()->init();
        Mvc::layer()->init();
        Mvc::controller()->init(Mvc::layer(), Mvc::model());  // last: it asks the model for its world
    }
};

}  // namespace simulation
