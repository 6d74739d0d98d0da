#pragma once

#include "common/app/Mvc.h"
#include "sklenta/controller/Controller.h"
#include "sklenta/model/Model.h"
#include "sklenta/view/MainLayer.h"

namespace sklenta {

struct Mvc : common::Mvc<model::Model, controller::Controller, view::MainLayer> {
    // Starts the race. The layer is not in a scene yet.
    static void init() {
        create();
        model()->init(controller());
        layer()->init();
        controller()->init(model(), layer());
    }
};

}  // namespace sklenta
