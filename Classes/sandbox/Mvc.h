#pragma once

#include "common/app/Mvc.h"
#include "sandbox/controller/Controller.h"
#include "sandbox/model/Model.h"
#include "sandbox/view/MainLayer.h"

namespace pelkin {

struct Mvc : common::Mvc<model::Model, controller::Controller, view::MainLayer> {
    // The layer is not in a scene yet, and the model has no level.
    static void init() {
        create();
        controller()->init(model(), layer());
        layer()->init();
    }
};

}  // namespace pelkin
