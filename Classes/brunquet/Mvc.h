#pragma once

#include "brunquet/controller/Controller.h"
#include "brunquet/model/Model.h"
#include "brunquet/view/MainLayer.h"
#include "common/app/Mvc.h"

namespace brunquet {

struct Mvc : common::Mvc<model::Model, controller::Controller, view::MainLayer> {
    // Then add the layer to a scene, and let the model create its level.
    static void init() {
        create();
        controller()->init(model(), layer());
        layer()->init();
    }
};

}  // namespace brunquet
